/*
 * Lists the videos that the owner has put into one "custom" element of a video page. The page's
 * section is looked up and stored, its `gallery` entries are read, and each becomes a row whose
 * tap goes to `openRssVideo`, which picks the player. A single entry goes there directly, without
 * a list.
 */
import { elementsIn, sectionIn, textIn } from '../../platform/definition';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { returnIconImageHtmlforslid } from '../../shell/look/iconMarkup';
import { pageSection } from '../../shell/pageTypes';
import { showList } from '../screens';
import { isApp, openRssVideo } from './addresses';
import { videoList, videoRow } from './videoRow';
import { videoState } from './videoState';

declare module '../../platform/operations' {
  interface Operations {
    customVideosPage: typeof customVideosPage;
    returnImageHtmlCustomVideo: typeof returnImageHtmlCustomVideo;
  }
}

/** Lists the owner's own videos; an only one plays at once. */
function customVideosPage(customIndex: number | string, indexval: number): void {
  videoState.section = pageSection('video', indexval);
  const videos = elementsIn(sectionIn(videoState.section, 'custom', customIndex), 'gallery');
  if (videos.length === 1) return openRssVideo(textIn(videos[0], 'customUrl'));
  // With no entries this still draws the page, and `videoList` puts its notice of no data there.
  showList(videoList(videos.map(uploadRow)));
}

/**
 * One address serves for both playing and sharing. Passing undefined as `shared` drops the share
 * icon altogether, whereas `showShareIcon` merely hides it by style.
 */
function uploadRow(video: Element): Markup {
  const address = textIn(video, 'customUrl');
  return videoRow({
    picture: html`<span class="still playable custom-video">${returnImageHtmlCustomVideo(textIn(video, 'customInnerImage'))}</span>`,
    title: textIn(video, 'customCustomName'),
    date: textIn(video, 'customPublishDate'),
    play: tap('openRssVideo', address),
    shared: isApp(settings.customVideoNoShareAppId) ? undefined : address,
  });
}

const returnImageHtmlCustomVideo = (value: string): Markup => returnIconImageHtmlforslid(value, 'black');

expose({ customVideosPage, returnImageHtmlCustomVideo });
