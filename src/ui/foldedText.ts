import { type Content, html, type Markup } from '../platform/markup';
import { attributesOf, type Own } from './element';

/**
 * What somebody has written, for a list: it takes eight lines at most, and a tap shows the rest. `head` is his name before
 * it.
 */
export const foldedText = (text: string, { head, ...own }: Own & { head?: Content } = {}): Markup =>
  folded(html`${head}${text}`, 'ui-words', own);

/** A name or a title, for a list: it takes two lines at most. Within something that can be tapped, the tap is that one's. */
export const foldedName = (name: string, own: Own = {}): Markup => folded(name, 'ui-name', own);

const folded = (words: Content, kind: string, own: Own): Markup =>
  html`<p is="folded-text" ${attributesOf(own, 'ui-folded ui-clamp', kind)} dir="auto">${words}</p>`;

/** Only the phone knows what it cuts: that depends on its width and on the size of its letters. */
const sizes = new ResizeObserver((changes) => {
  const texts = changes.map(({ target }) => target).filter((text) => text.matches('.ui-clamp'));
  const cut = new Set(texts.filter((text) => text.scrollHeight > text.clientHeight));
  for (const text of texts) setButton(text, cut.has(text) && !text.parentElement?.closest('.ui-tappable'));
});

customElements.define(
  'folded-text',
  class extends HTMLParagraphElement {
    connectedCallback(): void {
      sizes.observe(this);
    }
  },
  { extends: 'p' },
);

function setButton(text: Element, isButton: boolean): void {
  text.classList.toggle('ui-tappable', isButton);
  for (const [name, value] of BUTTON) {
    if (isButton) text.setAttribute(name, value);
    else text.removeAttribute(name);
  }
}

const BUTTON = Object.entries({ role: 'button', tabindex: '0', 'aria-expanded': 'false' });

document.addEventListener('click', ({ target }) => {
  const text = target instanceof Element && target.closest('.ui-folded[aria-expanded]');
  if (text) text.setAttribute('aria-expanded', String(!text.classList.toggle('ui-clamp')));
});
