/** The website view of the stand-in phone: what the host draws over the page when the app asks for an address. */
import { html } from '../../src/platform/markup';

/** The requests that show an address, with what the view covers: the page between the bars, or the whole screen. */
const AREAS = {
  fullscreenwesitesinglePageIdforheaderbottom: 'page',
  fullscreenwesitesinglePageId: 'screen',
  fullscreenwesite: 'screen',
  bottom: 'page',
  show: 'page',
} as const;
const CLOSING = /^removewebsite(withoutads)?:/i;

/** Follows a request of the app; whatever isn't about websites changes nothing. */
export function followWebsiteRequest(request: string): void {
  if (CLOSING.test(request)) return closeWebsite();
  if (/^show(tel|mailto):/.test(request)) return;
  for (const [prefix, area] of Object.entries(AREAS)) {
    if (request.startsWith(prefix)) return openWebsite(request.slice(prefix.length), area);
  }
}

function openWebsite(link: string, area: 'page' | 'screen'): void {
  coverPage(websiteFrame(link), area);
}

/** Lays a view over the page until the app asks for its end. */
export function coverPage(view: HTMLElement, area: 'page' | 'screen'): void {
  closeWebsite();
  view.id = 'websiteView';
  view.style.cssText += `position:absolute;z-index:20;inset-inline:0;top:0;width:100%;height:100%;border:0;${
    area === 'page'
      ? `--top:${document.querySelector('.page.shown.own-header') ? '48px' : 'var(--header)'};top:var(--top);height:calc(100% - var(--top) - var(--footer))`
      : ''
  }`;
  (document.getElementById('pgbody') ?? document.body).append(view);
}

function closeWebsite(): void {
  document.getElementById('websiteView')?.remove();
}

/** Pages of this phone's service load as they are; for all others a small page stands in, as there is no network. */
export function websiteFrame(link: string): HTMLIFrameElement {
  const [address = ''] = link.split('@@@@@');
  const frame = document.createElement('iframe');
  frame.title = address;
  frame.style.background = '#fff';
  if (URL.canParse?.(address) && new URL(address).host === location.host) frame.src = address;
  else frame.srcdoc = standInPage(address);
  return frame;
}

function standInPage(address: string): string {
  const [host = '', ...path] = address.replace(/^\w+:\/\/|[?#].*/g, '').split('/');
  const words = (path.filter(Boolean).at(-1) ?? host).replace(/\.\w+$/, '').replaceAll('-', ' ');
  const note =
    document.dir === 'rtl'
      ? html`لا شبكة في المعاينة. على الهاتف يُفتح هنا <bdi>${address}</bdi>`
      : `The preview has no network. On a phone, ${address} opens here.`;
  return html`<!doctype html><meta name="viewport" content="width=device-width"><style>
body{margin:0;font:16px/1.5 system-ui,sans-serif;color:#24202c;background:#fff;overflow-wrap:anywhere}
header{padding:56px 24px 40px;background:#e6eef0}
h1{margin:0;font-size:28px;line-height:1.2;text-wrap:balance}
main{padding:24px}p{margin:0 0 12px}
</style><header><h1>${words.charAt(0).toUpperCase()}${words.slice(1)}</h1></header>
<main><p><b>${host}</b></p><p dir="auto">${note}</p></main>`.toString();
}
