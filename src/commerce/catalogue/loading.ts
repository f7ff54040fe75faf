import { text } from '../../catalogue/quorvel_language';
import { EmptyAnswer } from '../../platform/emptyAnswer';
import { stayingLatest } from '../../platform/latest';
import { type Content, html, type Markup } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { appIdField, type ServiceField } from '../../platform/service';
import { loadScreen } from '../../shell/loadScreen';
import { emptyState, fillByAndBy, grid } from '../../ui';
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
  /** Loads it all anew after a failure, where that takes more than the step that has asked first. */
  again?(): unknown;
  /** Told of a failure that leaves a list as it was, which is silent else. */
  kept?(error: unknown): void;
  /** `into` is a field of a form, which has no place for an empty state: a notice tells the failure. */
  isForm?: boolean;
}

export type Request = readonly [service: CommerceService, method: string, ...fields: ServiceField[]];

/** Calls a method that takes the app's id first. The overlay stays until `next` has ended. */
export function askThen(
  request: Request,
  next: (reply: string) => unknown,
  target: Target = {},
): Promise<boolean> {
  const [service, method, ...fields] = request;
  const place = target.blank ?? target.into;
  if (place) loads.set(place, target.again ?? (() => askThen(request, next, { ...target, quiet: false })));
  return loadStep(() => ask(service, method, [appIdField(), ...fields]), next, target);
}

/** How a place was loaded last, from the first step on: by a second try, the document of the first may be gone. */
const loads = new WeakMap<Element, () => unknown>();

export const drawDocument = (address: string, draw: (document: Document) => unknown, target?: Target) =>
  loadStep(() => documentAt(address), draw, target);

export function loadStep<Data>(
  load: () => Promise<Data>,
  draw: (data: Data) => unknown,
  target: Target = {},
): Promise<boolean> {
  const { into, blank = into, quiet, kept, isForm } = target;
  const isLast = into ? stayingLatest(into) : () => true;
  return loadScreen({
    load,
    draw: (data) => isLast() && whileFilling(into, () => draw(data)),
    failed(error) {
      if (isForm) return into?.closest('.page.shown') && tellLost(error);
      if (blank && !hasContent(blank)) {
        const again =
          target.again ?? loads.get(blank) ?? (() => loadStep(load, draw, { ...target, quiet: false }));
        return isLast() && tellIn(blank, error, again);
      }
      if (into) return isLast() && kept?.(error);
      if (!quiet) tellLost(error);
    },
    into: into ?? undefined,
    quiet,
  });
}

/** The list, or the page, that a reply is being drawn into. */
let filled: Element | null | undefined;

function whileFilling<Result>(place: typeof filled, draw: () => Result): Result {
  filled = place;
  try {
    return draw();
  } finally {
    filled = undefined;
  }
}

/** An element of the page in view, or of the one that a reply is just filling: it may lie below that. */
export const partOfPage = <Part extends HTMLElement>(selector: string): Part | null =>
  (filled?.closest('.page') ?? activePage())?.querySelector<Part>(selector) ?? null;

export const hasContent = (place: Element): boolean =>
  place.querySelector(':scope > :not(.placeholders, .no-answer, [hidden])') !== null;

/** Only after a lost connection does the notice offer to load the place again. */
export function tellIn(place: Element, error: unknown, again: () => unknown): void {
  const isThere = error instanceof EmptyAnswer;
  const notice = isThere
    ? emptyState({ classes: 'no-answer', text: text.datanotfound_blog })
    : emptyState({
        classes: 'no-answer',
        icon: 'icon-wifi',
        text: text.ccheckyournternetonnectioagain_code,
        button: { label: text.tryagain_ui },
      });
  fill(place, notice);
  const button = place.querySelector<HTMLElement>('.no-answer button');
  if (button) button.onclick = again;
}

const drawn = new WeakMap<Element, { from: string; first: Element | null }>();

/** Lists are asked for at every visit. One that has not changed stays as it is, with its pictures and its scrolling. */
export function fill(place: Element | null, content: Content): void {
  const markup = html`${content}`.toString();
  if (place && hasChanged(place, markup)) draw(place, markup, markup);
}

interface LongList {
  records: readonly Element[];
  boxOf(record: Element): Markup;
  /** Above the boxes. */
  head?: Content;
  /** In place of a list without records. */
  empty?: Markup;
}

/** As `fill`, for lists of any length: they are drawn as the user scrolls to them. */
export function fillLongList(place: Element | null, { records, boxOf, head, empty }: LongList): void {
  const from = [html`${head}${empty}`, ...records.map((record) => record.textContent)].join('\n');
  if (!place || !hasChanged(place, from)) return;
  const before = place.querySelector(':scope > .ui-grid')?.childElementCount;
  draw(place, html`${head}${records.length === 0 && empty ? empty : grid('')}`.toString(), from);
  fillByAndBy(place.lastElementChild, records, boxOf, before);
}

function hasChanged(place: Element, from: string): boolean {
  const before = drawn.get(place);
  return before?.from !== from || before.first !== place.firstElementChild;
}

function draw(place: Element, markup: string, from: string): void {
  place.innerHTML = markup;
  drawn.set(place, { from, first: place.firstElementChild });
}
