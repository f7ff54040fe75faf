import { type Content, html, type Markup } from '../../platform/markup';

/** What the pages of social profiles look like: a head, and entries below it. */

interface Profile {
  picture: string | undefined;
  name: Content;
  about?: Content;
  follow?: Markup;
  /** Each figure with the word under it. */
  figures?: readonly (readonly [count: number, word: string])[];
}

export const profileHead = ({ picture, name, about, follow, figures }: Profile): Markup =>
  html`<div class="card profile"><img src="${picture}" alt=""><div><h2 dir="auto">${name}</h2>${
    about && html`<p dir="auto">${about}</p>`
  }</div>${follow}${
    figures &&
    html`<div class="figures">${figures.map(([count, word]) => html`<p><b>${count}</b> ${word}</p>`)}</div>`
  }</div>`;

/** The name by which a network knows an account; in a text of the other direction the "@" stays before it. */
export const handle = (name: string): Markup => html`<bdi>@${name}</bdi>`;

/** A post or a comment, beside the picture of its author. */
export const feedEntry = (picture: string | undefined, name: Content, body: Content): Markup =>
  html`<div class="card feed-entry"><img src="${picture}" alt=""><h3 dir="auto">${name}</h3><div>${body}</div></div>`;
