import { html, type Markup, prepared } from '../platform/markup';

/** What every piece takes from its caller. */
export interface Own {
  id?: string;
  /** Added to the piece's own classes. */
  classes?: string;
  /** Any other attributes, such as html`data-item="${id}" hidden`. */
  attributes?: Markup;
}

export interface Tappable extends Own {
  /** `tap('openPage', 3)` */
  tap?: Markup;
  /** Of a button that is on or off, such as a like. `turn` changes it. */
  on?: boolean;
}

/** The attributes of a piece: its own classes, and all that its caller gave it. */
export function attributesOf(own: Tappable, ...classes: (string | false | undefined)[]): Markup {
  const list = [...classes, own.on && 'on', own.classes].filter(Boolean).join(' ');
  return html`${own.id && html`id="${own.id}" `}${list && html`class="${list}"`} ${own.on !== undefined && html`aria-pressed="${String(own.on)}"`} ${own.tap} ${own.attributes}`;
}

/**
 * A block that may be tapped. It is no link, so that it can hold links and buttons, and a tap on one of those is not
 * the block's.
 */
export const block = (own: Tappable, classes: string, content: Markup): Markup =>
  html`<div ${attributesOf(own, classes, own.tap && 'ui-tappable')} ${own.tap && html`role="button" tabindex="0"`}>${content}</div>`;

/** The attributes that make a picture which can be tapped a button for screen readers. */
export const namedButton = (label: string): Markup => html`role="button" aria-label="${label}"`;

/** An icon class (`tools/icons.js`), or a small picture when the name has a dot. It has the colour of the text. */
export const icon = (name: string): Markup =>
  name.includes('.')
    ? html`<img class="ui-icon" src="${prepared(name)}" alt="">`
    : html`<i class="${name}" aria-hidden="true"></i>`;

const CONTROLS = 'a, button, input, select, textarea, label, [onclick]';

/** Runs before the handlers of the markup: the control within a block gets a stop behind its own handler. */
function keepTapInControl({ target }: Event): void {
  const control = target instanceof Element ? target.closest(CONTROLS) : null;
  if (control?.parentElement?.closest('.ui-tappable')) control.addEventListener('click', stop);
}

const stop = (event: Event): void => event.stopPropagation();

document.addEventListener('click', keepTapInControl, true);
document.addEventListener('keydown', (event) => {
  const { key, target } = event;
  if (!['Enter', ' '].includes(key) || !(target instanceof HTMLElement && target.matches('.ui-tappable')))
    return;
  // The space bar would scroll as well.
  event.preventDefault();
  target.click();
});
