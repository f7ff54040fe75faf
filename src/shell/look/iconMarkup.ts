import { html, type Markup, prepared } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    returnImageHtml: typeof returnImageHtml;
    returnIconImageHtml: typeof returnIconImageHtml;
    returnIconImageHtmlforslid: typeof returnIconImageHtmlforslid;
  }
}

/**
 * The icon or image that a value of the app definition names: one with a dot is an image, any other a class of the icon
 * font. Icons have the theme's colour unless the page gives them another.
 */
export function returnImageHtml(value: string, colour = session.get('pageIconColor')): Markup {
  const border = session.get('iconborderdisplayval') === 'none' ? 'innerhideBorder' : '';
  return value.includes('.')
    ? html`<img class="${border}" src="${prepared(value)}" alt="">`
    : html`<i class="${prepared(value)} ${border}" style="color:${colour} !important"></i>`;
}

/** An icon in the colour of the navigation. */
const returnIconImageHtml = (value: string): Markup =>
  returnIconImageHtmlforslid(value, session.get('navIconColor'));

/** An icon in a given colour. */
export function returnIconImageHtmlforslid(value: string, colour: string | null): Markup {
  return value.includes('.')
    ? html`<img src="${prepared(value)}" alt="">`
    : html`<i class="${prepared(value)}" style="color:${colour} !important"></i>`;
}

expose({ returnImageHtml, returnIconImageHtml, returnIconImageHtmlforslid });
