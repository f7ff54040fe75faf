import { html, type Markup, tap } from '../../platform/markup';
import { call, type OperationArguments, type OperationName } from '../../platform/operations';
import { session } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { appendHtml } from '../appendHtml';
import { returnImageHtml } from '../look/iconMarkup';

/** What a tap does: an exposed operation and its arguments. */
export type Action = {
  [Name in OperationName]: readonly [name: Name, ...args: OperationArguments<Name>];
}[OperationName];

export interface Link {
  /** An image address when it has a dot, else a class of the icon font. */
  icon: string;
  label: string;
  open: () => Action;
}

export interface LinkListSettings {
  /** The class of each tile. */
  tile?: string;
  /** How long the only link waits before it opens, and the list before it shows (ms). */
  singleAfter?: number;
  listAfter?: number;
  /** Marks a page of one link by the session key `singlePage`. */
  marksSingle?: boolean;
}

/** Shows links as tiles on the page's first screen; a single one opens at once in their place. */
export function showLinks(links: readonly Link[], settings: LinkListSettings = {}): void {
  const { tile = 'quorvel-list', singleAfter = 0, listAfter = 0, marksSingle } = settings;
  const [only] = links;
  if (only && links.length === 1) {
    if (marksSingle) session.set('singlePage', 'true');
    after(singleAfter, () => run(only.open()));
  } else after(listAfter, () => appendHtml(linkTiles(links, tile), '', 1));
}

/** The tiles alone, for a list that shows also when it has one link. */
export const linkTiles = (links: readonly Link[], tile: string): Markup =>
  html`<div class="page-text tiles">${links.map(
    ({ icon, label, open }) =>
      html`<a class="${tile} card ui-tappable" href="#" ${tapOf(open())}>${returnImageHtml(icon)} <span>${label}</span></a>`,
  )}</div>`;

// The arguments fit the name by the type of `Action`, which is lost when they are taken apart.
const tapOf = ([name, ...args]: Action) => tap(name, ...(args as never));
const run = ([name, ...args]: Action) => call(name, ...(args as never));

function after(delay: number, step: () => void): void {
  if (delay) laterHere(step, delay);
  else step();
}

/** A link whose tap is always the same operation. */
export const linkTo = (icon: string, label: string, ...action: Action): Link => ({
  icon,
  label,
  open: () => action,
});
