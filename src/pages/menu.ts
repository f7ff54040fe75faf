import { elementsIn, sectionIn, textIn } from '../platform/definition';
import { html, prepared, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';

declare module '../platform/operations' {
  interface Operations {
    menuDetailPage: typeof menuDetailPage;
  }
}

/** The menu page: dishes with their prices, for reading. */
export function getmenu(indexval: number): void {
  restoreLanguage();
  const items = elementsIn(menuAt(indexval), 'MenuItems').map((item, position) => {
    const image = textIn(item, 'itemImage').trim();
    return html`<a class="dish card ui-tappable" href="#" ${tap('menuDetailPage', indexval, position)}><h2>${part(item, 'itemHeader')}</h2>
${image && html`<img loading="lazy" src="${prepared(image)}" alt="">`}
<div class="price" dir="auto">${part(item, 'itemPrice')}</div><div class="description" dir="auto">${part(item, 'itemDescription')}</div></a>`;
  });
  appendHtml(html`${items}`, '', 1);
}

/** A dish by itself. */
function menuDetailPage(indexval: number, position: number): void {
  const item = sectionIn(menuAt(indexval), 'MenuItems', position);
  appendHtml(
    html`${
      item &&
      html`<article class="dish-detail card"><h1>${part(item, 'itemHeader')}</h1>
<div dir="auto">${part(item, 'itemDescription')}</div><div class="price" dir="auto">${part(item, 'itemPrice')}</div></article>`
    }`,
    2,
    2,
  );
}

const menuAt = (indexval: number): Element | null => pageSection('menu', indexval);
const part = (item: Element | null, name: string) => raw(textIn(item, name));

expose({ getmenu, menuDetailPage });
