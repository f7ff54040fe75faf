import Swiper from 'swiper';
import { Virtual } from 'swiper/modules';
import { keepCarousel } from './carousel';

interface LongCarousel {
  count: number;
  start: number;
  /** The classes of an item. */
  classes: string;
  /** Another item has become the present one; it may still be on its way. */
  moved(position: number): void;
  /** The present item has come to rest. */
  arrived(position: number): void;
}

export interface RunningCarousel {
  /** The element of an item, while it is the present one or its neighbour. It begins empty. */
  item(position: number): HTMLElement | null;
  allowSwipes(): void;
}

/**
 * A carousel of any length, of which only the present item and its neighbours exist. It stands still until swipes are
 * allowed. A carousel within an item keeps its swipes for itself.
 */
export function startLongCarousel(element: HTMLElement, settings: LongCarousel): RunningCarousel {
  element.classList.add('carousel');
  element.innerHTML = '<div class="carousel-track"></div>';
  const carousel = new Swiper(element, {
    modules: [Virtual],
    wrapperClass: 'carousel-track',
    slideClass: 'carousel-item',
    speed: 250,
    initialSlide: settings.start,
    allowTouchMove: false,
    noSwipingSelector: '.carousel .carousel',
    virtual: {
      slides: Array.from({ length: settings.count }, (_, position) => position),
      cache: false,
      // The library moves an item to its place only under its own class.
      renderSlide: () =>
        `<div class="carousel-item swiper-slide ${settings.classes}" style="position:relative"></div>`,
    },
  });
  keepCarousel(element, carousel);
  carousel.on('activeIndexChange', () => settings.moved(carousel.activeIndex));
  carousel.on('transitionEnd', () => settings.arrived(carousel.activeIndex));
  return {
    item: (position) => element.querySelector(`:scope > * > [data-swiper-slide-index="${position}"]`),
    allowSwipes() {
      carousel.allowTouchMove = true;
    },
  };
}
