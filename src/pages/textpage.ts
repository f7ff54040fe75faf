import { text } from '../catalogue/quorvel_language';
import { lastSegment } from '../platform/addresses';
import { elementsIn, joinedTextIn, textIn } from '../platform/definition';
import { hostRequest } from '../platform/host';
import { html, type Markup, prepared, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { plugins } from '../shell/host/plugins';
import { pageSection } from '../shell/pageTypes';
import { state } from '../shell/state';
import { youtubeThumbnail } from '../ui/youtube';
import { alignment } from './lookSettings';
import { openWebPage } from './openWebPage';

declare module '../platform/operations' {
  interface Operations {
    openImageFromNative: typeof openImageFromNative;
    play_youtube: typeof play_youtube;
    TextPageVimeo: typeof TextPageVimeo;
  }
}

/** The text page: a title and paragraphs, each with a picture or a video if the owner wants one. */
export function gettextpage(indexval: number): void {
  const section = pageSection('textpage', indexval);
  const textFirst = textIn(section, 'pageStyle') === 'bottom';
  showTextPage(section, (kind) => ({ kind, textFirst }));
}

/** Shows the paragraphs of a section; `mediumOf` tells by a paragraph's kind what it shows, and whether below its text. */
export function showTextPage(
  section: Element | null,
  mediumOf: (kind: string) => { kind: string; textFirst: boolean },
): void {
  const [kinds, pictures, files, pages] = ['fileType', 'image', 'video', 'videoUrl'].map((name) =>
    listIn(section, name),
  ) as [string[], string[], string[], string[]];
  const blocks = listIn(section, 'summary').map((summary, n) => {
    const { kind, textFirst } = mediumOf(kinds[n] ?? 'none');
    const address = (kind === 'image' ? pictures : kind === 'video' ? files : pages)[n]?.trim();
    const medium = address && draw[kind]?.(address, n, textFirst);
    const text = html`<div class="prose">${raw(summary)}</div>`;
    const title = n === 0 && titleOf(section, draw[kind] !== undefined);
    return html`<section>${title}${textFirst ? [text, medium] : [medium, text]}</section>`;
  });
  appendHtml(html`<div class="text-page">${blocks}</div>`, '', 1);
}

/** Each part of the paragraphs stands in a list of its own; "@#" parts two entries. */
const listIn = (section: Element | null, name: string): string[] =>
  elementsIn(section, name)
    .map((element) => element.textContent)
    .join('@#')
    .split('@#');

function titleOf(section: Element | null, hasMedium: boolean): Markup {
  const title = joinedTextIn(section, 'header');
  const size = hasMedium && session.get('appPageHsize');
  const align = alignment(session.get('pageIndentation'));
  return html`<h1 class="${size}" style="text-align:${align}">${raw(title)}</h1>`;
}

/** What a paragraph shows beside its text, by its kind. */
const draw: Record<string, ((address: string, n: number, textFirst: boolean) => Markup) | undefined> = {
  image(address, n) {
    state.imageSavedUrl[n] = address;
    return html`<a class="medium" href="#" ${tap('openImageFromNative', n, address)}><img loading="lazy" src="${prepared(address)}" alt="${text.photo_insta}"></a>`;
  },
  video: (address) =>
    html`<video class="medium" controls playsinline preload="metadata" src="${prepared(address)}"></video>`,
  youtube: (address) =>
    html`<a class="medium film" href="#" aria-label="YouTube" style="background-image:${youtubeThumbnail(address, 'hqdefault')}" ${tap('play_youtube', address)}></a>`,
  vimeo(address, n, textFirst) {
    const play = n === 0 && !textFirst ? 'TextPageVimeo' : 'playVimeoVideo';
    return html`<a class="medium" href="#" aria-label="Vimeo" ${tap(play, address)}><img src="images/vimeo_Pic.png" alt=""></a>`;
  },
};

/** Shows a paragraph's picture in the host's photo viewer; without an address, that of the page drawn last. */
function openImageFromNative(position: number, address = state.imageSavedUrl[position] ?? ''): void {
  plugins.photo.show({ videoid: position, videoInfo: address });
}

function play_youtube(link: string): void {
  openWebPage(link);
}

function TextPageVimeo(link: string): void {
  hostRequest('playvimeo:', lastSegment(link));
}

expose({
  gettextpage,
  openImageFromNative,
  play_youtube,
  TextPageVimeo,
});
