import { text } from '../../../catalogue/quorvel_language';
import { type Content, html, type Markup } from '../../../platform/markup';

/** Every page of a list by its number; nothing for a single one. `go` is the tap that leads to a page. */
export function pager(pages: number, current: number, go: (page: string) => Markup): Content {
  const number = (page: number) =>
    page === current
      ? html`<b aria-current="page">${page}</b>`
      : html`<a href="#" ${go(String(page))}>${page}</a>`;
  return (
    pages > 1 &&
    html`<nav class="social-pager"><span class="quiet">${text.social_post_socialapp}</span>
${Array.from({ length: pages }, (_, i) => number(i + 1))}</nav>`
  );
}
