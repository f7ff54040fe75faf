/*
 * Lets the reader choose the text size of the articles in a pager. The choice is held nowhere but
 * in the class of the pages themselves: a tap in the popup sets it on the pages present, and
 * chosenSize reads it back so that pages added later can match. A new pager therefore starts
 * without a chosen size.
 */
import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { html } from '../../../platform/markup';
import { pagesBody } from '../../../platform/pages';
import { whenLeft } from '../../../platform/visits';

/**
 * The order must match that of the labels in the popup, since a tap on the entry at 2 sets the
 * class at 2.
 */
const SIZES = ['news-small', 'news-normal', 'news-large'];
const FADE = 600;

/** Builds the choice of sizes for a pager, with the entry at that position marked. The answer opens it. */
export function buildFontPopup(carousel: HTMLElement, marked: number): () => void {
  // The popup is appended to the body of the pages, not to its carousel, so one left by an earlier
  // pager has to be removed here.
  for (const earlier of all('.font-popup')) earlier.remove();
  const popup = document.createElement('div');
  popup.className = 'font-popup';
  popup.hidden = true;
  const entries = [text.small_news, text.normal_news, text.large_news].map(
    (label, at) => html`<a href="#" ${at === marked && html`class="active"`}><span></span>${label}</a>`,
  );
  popup.innerHTML = html`<div class="popup">${entries}</div>`.toString();
  pagesBody().append(popup);

  const close = () => {
    popup.hidden = true;
  };
  const links = all('a', popup);
  links.forEach((link, at) => {
    link.onclick = (event) => {
      event.preventDefault();
      for (const other of links) other.classList.toggle('active', other === link);
      for (const page of all('.news-page', carousel)) {
        // Sets one class and clears the other two, so a page never carries two sizes.
        for (const size of SIZES) page.classList.toggle(size, size === SIZES[at]);
      }
      // Hidden only once the fade has ended; hiding it at once would cut the fade off.
      popup.animate({ opacity: [1, 0] }, FADE).onfinish = close;
    };
  });
  return () => {
    popup.hidden = false;
    popup.animate({ opacity: [0, 1] }, FADE);
    // Registered at each opening, so that leaving the screen does not leave the popup standing
    // over the next one.
    whenLeft(close);
  };
}

export const chosenSize = (carousel: Element): string =>
  SIZES.find((size) => carousel.querySelector(`.news-page.${size}`)) ?? 'news-normal';
