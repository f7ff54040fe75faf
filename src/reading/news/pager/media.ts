/** The pictures and films above a story. */
import { playYoutubeSong } from '../../../media/video/playback';
import { elementsIn, textIn } from '../../../platform/definition';
import { all } from '../../../platform/elements';
import { type Content, html, type Markup, raw, tap, thisElement } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { startCarousel } from '../../../platform/widgets/carousel';
import { iconButton, picture } from '../../../ui';
import { looseYoutubeId, youtubeStill } from '../../../ui/youtube';
import '../../../media/photo/openLargeImage';

declare module '../../../platform/operations' {
  interface Operations {
    newsBanner: typeof newsBanner;
    play_youtube_news: typeof play_youtube_news;
    playYouTube: typeof playYouTube;
  }
}

export function bannerOf(article: Element, id: string, isFirstPage: boolean): Markup {
  // Media of an unknown type yield no slide, and a custom film yields two, so the number of slides
  // can differ from the number of media.
  const slides = elementsIn(article, 'newsMedia').flatMap((medium) => mediaSlides(medium, isFirstPage));
  // The holder for the dots must directly follow the banner: newsBanner finds it as the next
  // sibling.
  return html`<div class="news-banner">${slides}</div><div class="news-dots news-banner-${id}"></div>`;
}

function mediaSlides(medium: Element, isFirstPage: boolean): Markup[] {
  const [type, image, film] = [
    textIn(medium, 'type'),
    textIn(medium, 'imageUrl'),
    textIn(medium, 'videoUrl'),
  ];
  const caption = html`<figcaption>${contained(textIn(medium, 'summary'))}</figcaption>`;
  const slide = (...content: Content[]) => html`<figure>${content}</figure>`;
  const still = picture(image, { tap: tap('openLargeImage', image) });
  if (type === 'image') return [slide(still, caption)];
  if (type !== 'video') return [];
  if (textIn(medium, 'videoType') === 'custom') {
    // The still and the film are separate slides, so one such medium is enough to make the banner
    // swipeable. The caption stands under the film only.
    return [
      slide(still),
      slide(html`<video controls preload="none" src="${film}" poster="${image}"></video>`, caption),
    ];
  }
  const key = looseYoutubeId(film.trim());
  // On the first page the key travels in data-key and is read from the button; on later pages it
  // is passed in the tap itself. The two operations differ in the second value they hand to the
  // player: the key again, or a single space.
  const play = iconButton({
    classes: 'video-icon',
    icon: 'icon-play',
    label: 'YouTube',
    attributes: html`data-key="${key}"`,
    tap: isFirstPage ? tap('play_youtube_news', thisElement) : tap('playYouTube', key),
  });
  const thumbnail = picture(youtubeStill(key, 'hqdefault'));
  return [slide(html`<div class="news-film">${thumbnail}${play}</div>`, caption)];
}

/** The owner's markup with its tags closed: a stray one would swallow the articles behind it. */
export function contained(markup: string): Markup {
  const template = document.createElement('template');
  // Parsing and writing out again balances the tags: an unclosed bold tag comes back closed, and a
  // closing tag that matches nothing is dropped. In a template the markup stays inert, so no
  // script runs and no picture loads while this is done.
  template.innerHTML = markup;
  return raw(template.innerHTML);
}

/** Lets a banner of several media be swiped. */
export function newsBanner(slide: Element, _articleId: string): void {
  const [banner] = all('.news-page > .news-banner', slide);
  // Feed articles have no banner, and a single slide needs no swiping; both stay as they are.
  if (!banner || banner.childElementCount < 2) return;
  // Marked as nested because the pager around it is a carousel as well.
  startCarousel(banner, { speed: 250, dots: 250, nested: true });
  // The dots are moved out of the banner into the holder below it. This has to follow
  // startCarousel, which makes them.
  banner.nextElementSibling?.append(...all('.carousel-dots', banner));
}

function play_youtube_news(button: HTMLElement): void {
  const key = button.dataset.key ?? '';
  playYoutubeSong(key, key);
}

const playYouTube = (key: string): void => playYoutubeSong(key, ' ');

expose({ newsBanner, play_youtube_news, playYouTube });
