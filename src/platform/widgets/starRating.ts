import { html, type Markup } from '../markup';

const STARS = [1, 2, 3, 4, 5];

/** Fills an element with five stars to choose from; `chosen` hears of each choice. */
export function startStarRating(element: HTMLElement, chosen: (stars: number) => void = () => {}): void {
  element.classList.add('star-rating');
  element.innerHTML = html`${STARS.map(
    (star) => html`<button type="button" aria-label="${star} / 5"></button>`,
  )}`.toString();
  element.querySelectorAll('button').forEach((button, i) => {
    button.onclick = () => {
      chooseStars(element, i + 1);
      chosen(i + 1);
    };
  });
  chooseStars(element, 0);
}

export function chooseStars(element: HTMLElement, stars: number): void {
  element.dataset.score = String(stars);
  element.querySelectorAll('button').forEach((button, i) => {
    button.classList.toggle('on', i < stars);
    button.ariaPressed = String(i + 1 === stars);
  });
}

/** The chosen number of stars; 0 before the first tap. */
export const chosenStars = (element: HTMLElement | null | undefined): number =>
  Number(element?.dataset.score) || 0;

/** Five small stars, filled as far as a rating goes. */
export const starBar = (rating: number): Markup =>
  html`<span class="star-bar" role="img" aria-label="${rating} / 5"><span style="width:${rating * 20}%"></span></span>`;
