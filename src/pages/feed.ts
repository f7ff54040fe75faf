import { type Content, html, type Markup } from '../platform/markup';
import { serviceAddress } from '../platform/service';
import { fetchText } from '../platform/web';

/** What the pages of social profiles share: the head, the entries, and the service's proxies to other services. */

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

/** A post or a comment, beside the picture of its author. */
export const feedEntry = (picture: string | undefined, name: Content, body: Content): Markup =>
  html`<div class="card feed-entry"><img src="${picture}" alt=""><h3 dir="auto">${name}</h3><div>${body}</div></div>`;

/** A proxy of the service, with its query. */
export const proxyAddress = (name: string, query: string): string =>
  serviceAddress(`/mobile_api/${name}.php?${query}`);

/** The proxy's whole reply, empty on a failure. */
export const askProxy = (address: string): Promise<string> =>
  fetchText(address, { within: 30_000 }).catch(() => '');

/** Stands between the documents of one reply. */
const SEPARATOR = 'like$$$@$$$&&';

/** The JSON documents of a proxy's reply; none when one of them can't be read. */
export function documentsIn(reply: string): unknown[] {
  try {
    return reply.split(SEPARATOR).map((text) => JSON.parse(text));
  } catch {
    return [];
  }
}
