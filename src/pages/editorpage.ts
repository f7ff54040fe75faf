import { isWebAddress, wholeAddress } from '../platform/addresses';
import { textIn } from '../platform/definition';
import { html, type Markup, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { serviceAddress } from '../platform/service';
import { keptText, persistent } from '../platform/stores';
import { checkNetworkConnection } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { looseYoutubeId, youtubeThumbnail } from '../ui/youtube';
import { openSoon } from './codepage';
import { openWebPage } from './openWebPage';

declare module '../platform/operations' {
  interface Operations {
    yourFunction: typeof yourFunction;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The addresses behind the links of the editor page shown last. */
    [link: `editorPageLink${number}`]: string;
    /** The video of its frame. */
    iframeVideoId: string;
  }
}

/** The editor page: a page written in the builder. The service has a copy of it; without a connection the app's own shows. */
export function geteditorpage(index: number): void {
  restoreLanguage();
  const section = pageSection('editorpage', index);
  if (!section) return;
  if (!checkNetworkConnection()) return showOwnCopy(section);
  const folder = serviceAddress(`/media/user_space/${persistent.get('applicationID')}/editor_page/`);
  openSoon(folder + textIn(section, 'editorPageBodyHtml'));
}

function showOwnCopy(section: Element): void {
  const written = textIn(section, 'editorPageBody');
  const body = document.createElement('div');
  body.innerHTML = written;
  body.querySelectorAll('a').forEach(reroute);
  const frame = body.querySelector('iframe');
  if (frame) fitFrame(frame);
  appendHtml(
    html`<article class="editor-page"><h1>${raw(textIn(section, 'editorPageHeading'))}</h1>${raw(body.innerHTML || written)}</article>`,
    '',
    1,
  );
}

/** A link to a website opens in the website view: it would take the place of the app. */
function reroute(link: HTMLAnchorElement, i: number): void {
  const written = link.getAttribute('href') ?? '#';
  if (written.startsWith('#')) return;
  link.href = wholeAddress(written);
  // The phone's own programs open the others, as in the texts of other pages (`contentLinks.ts`).
  if (!isWebAddress(link.href)) return;
  const address = link.href;
  persistent.set(`editorPageLink${i}`, address);
  link.href = '#';
  link.setAttribute('onclick', `event.preventDefault();window.yourFunction(${i},${JSON.stringify(address)})`);
}

/** Follows a link of the page; without an address, of the one drawn last. */
function yourFunction(i: number, address = keptText(`editorPageLink${i}`)): void {
  openWebPage(address);
}

/** A YouTube video gives way to a picture that opens it. */
function fitFrame(frame: HTMLIFrameElement): void {
  const [width = '', height = ''] = ['width', 'height'].map((side) => frame.getAttribute(side) || '300px');
  const source = frame.getAttribute('src') ?? '';
  if (/^(https?:)?\/\/(www\.youtube|youtu\.be)/i.test(source)) {
    persistent.set('iframeVideoId', looseYoutubeId(source));
    frame.outerHTML = videoLink(source, width, height).toString();
  } else Object.assign(frame, { width, height });
}

const videoLink = (source: string, width: string, height: string): Markup =>
  html`<a class="film" href="#" aria-label="YouTube" style="width:${inPixels(width)};height:${inPixels(height)};background-image:${youtubeThumbnail(source, 'default')}" ${tap('openWebPage', source.replace(/^\/\//, 'https://'))}></a>`;

const inPixels = (length: string): string => (/^\d+$/.test(length) ? `${length}px` : length);

expose({ geteditorpage, yourFunction });
