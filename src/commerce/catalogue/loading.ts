import { text } from '../../catalogue/quorvel_language';
import { stayingLatest } from '../../platform/latest';
import { type Content, html } from '../../platform/markup';
import { appIdField, type ServiceField } from '../../platform/service';
import { loadScreen } from '../../shell/loadScreen';
import { emptyState } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { ask, type CommerceService, documentAt } from '../service';

/**
 * The catalogue loads in two steps, each an operation of its own: a call whose reply names a document, and the
 * document. A failure raises no alert; a place that would stay blank says what went wrong, and a notice
 * does where a screen fails to open.
 */
export interface Target {
  /** The list that is loaded. It takes only the load that began last. Without it, the load belongs to the visit. */
  into?: Element | null;
  /** Where a failure is told, if not in `into`. */
  blank?: Element | null;
  quiet?: boolean;
  /** `into` is a field of a form, which has no place for an empty state: a notice tells the failure. */
  isForm?: boolean;
}

export type Request = readonly [service: CommerceService, method: string, ...fields: ServiceField[]];

/** Calls a method that takes the app's id first. The overlay stays until `next` has ended. */
export const askThen = (
  [service, method, ...fields]: Request,
  next: (reply: string) => unknown,
  target?: Target,
) => loadStep(() => ask(service, method, [appIdField(), ...fields]), next, target);

export const drawDocument = (address: string, draw: (document: Document) => unknown, target?: Target) =>
  loadStep(() => documentAt(address), draw, target);

export function loadStep<Data>(
  load: () => Promise<Data>,
  draw: (data: Data) => unknown,
  { into, blank = into, quiet, isForm }: Target = {},
): Promise<boolean> {
  const isLast = into ? stayingLatest(into) : () => true;
  return loadScreen({
    load,
    draw: (data) => isLast() && draw(data),
    failed(error) {
      if (isForm) return into?.closest('.page.shown') && tellLost(error);
      if (blank && !hasContent(blank)) return isLast() && fill(blank, noAnswer());
      if (!into && !quiet) tellLost(error);
    },
    into: into ?? undefined,
    quiet,
  });
}

export const hasContent = (place: Element): boolean =>
  place.querySelector(':scope > :not(.placeholders, .no-answer, [hidden])') !== null;

const noAnswer = () =>
  emptyState({ classes: 'no-answer', icon: 'icon-wifi', text: text.ccheckyournternetonnectioagain_code });

const drawn = new WeakMap<Element, { markup: string; first: Element | null }>();

/** Lists are asked for at every visit. One that has not changed stays as it is, with its pictures and its scrolling. */
export function fill(place: Element | null, content: Content): void {
  if (!place) return;
  const [markup, before] = [html`${content}`.toString(), drawn.get(place)];
  if (before?.markup === markup && before.first === place.firstElementChild) return;
  place.innerHTML = markup;
  drawn.set(place, { markup, first: place.firstElementChild });
}
