/*
 * Builds the banner from the stored, comma-separated picture list and hands it to the carousel.
 */
import { html } from '../platform/markup';
import { expose } from '../platform/operations';
import { persistent } from '../platform/stores';
import { startCarousel } from '../platform/widgets/carousel';
import { isRightToLeft } from '../shell/language';
import { pictureAt } from '../shell/look/screenValue';
import { style } from './look/entryLook';

/** Puts a slide show of the app owner's pictures above the home entries, once. */
export function createHomeHeader(): void {
  // Blank parts are dropped: "a.png,,b.png" gives two slides.
  const pictures = persistent
    .get('navigationSlider')
    ?.split(',')
    .filter((address) => address.trim());
  const entries = document.getElementById('app_navigation_matrix');
  // The banner survives a rebuild of the home page, so finding one here means that there is
  // nothing left to do.
  if (!pictures || !entries || document.getElementById('matrixHeader')) return;
  document
    .querySelector('link[href="css/quorvel_headerhide_bottom.css"]')
    ?.setAttribute('href', 'css/header-carousel.css');
  // The placeholder gives a slide its shape before its picture is loaded.
  const slides = pictures.map(
    (address) =>
      html`<div class="item" ${style({ 'background-image': pictureAt(address) })}><img src="images/banner-image.png" alt=""></div>`,
  );
  // It goes before the entries' container, not into it, so that drawing the entries again leaves
  // it alone.
  entries.insertAdjacentHTML('beforebegin', html`<div id="matrixHeader">${slides}</div>`.toString());
  document.getElementById('iconDiv')?.remove();
  // The carousel is given the element from the page, so the markup has to be inserted first.
  startCarousel(document.getElementById('matrixHeader') as HTMLElement, {
    speed: 300,
    dots: 200,
    advance: 5000,
    rightToLeft: isRightToLeft(),
  });
}

expose({ createHomeHeader });
