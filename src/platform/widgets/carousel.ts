import Swiper from 'swiper';
import { Autoplay, FreeMode } from 'swiper/modules';
import { IGNORE_DRAG } from '../drawer';

interface CarouselSettings {
  /** How long a move from item to item takes (ms). */
  speed: number;
  /** Shows a dot for each item; a tap on one moves there in this time (ms). */
  dots?: number;
  /** Buttons at both sides that move to the neighbouring item. */
  arrows?: boolean;
  /** A single item has its dot too. */
  loneDot?: boolean;
  /** The items keep their own widths, side by side; otherwise one item fills the carousel. */
  strip?: boolean;
  /** After the last item comes the first one again. */
  loop?: boolean;
  /** Moves on by itself after this time (ms). */
  advance?: number;
  /** The items stand in reverse order, the first one at the right end, where the carousel starts. */
  rightToLeft?: boolean;
  /** The carousel stands in an item of another one, which its swipes leave where it is. */
  nested?: boolean;
  /** The position of the item to begin with. */
  start?: number;
  /** Another item has become the present one. */
  moved?: (position: number) => void;
}

const running = new Map<Element, Swiper>();

/** Makes the children of an element the items of a swipe carousel. */
export function startCarousel(element: HTMLElement, settings: CarouselSettings): void {
  const {
    speed,
    dots,
    loneDot = false,
    strip = false,
    loop = false,
    advance,
    rightToLeft = false,
    start = 0,
    moved,
  } = settings;
  const items = Array.from(element.children) as HTMLElement[];
  const place = (position: number) => (rightToLeft ? items.length - 1 - position : position);
  const track = document.createElement('div');
  track.className = 'carousel-track';
  for (const item of items) item.classList.add('carousel-item');
  if (rightToLeft) {
    // The carousel itself counts from the left in both directions; what an item holds keeps its own direction.
    element.dir = 'ltr';
    for (const item of items.reverse()) item.dir = 'rtl';
  }
  track.append(...items);
  element.append(track);
  element.classList.add('carousel');
  const carousel = new Swiper(element, {
    modules: [Autoplay, FreeMode],
    wrapperClass: 'carousel-track',
    slideClass: 'carousel-item',
    speed,
    slidesPerView: strip ? 'auto' : 1,
    freeMode: strip,
    nested: settings.nested ?? false,
    loop: loop && items.length > 1,
    initialSlide: place(start),
    ...(advance && {
      autoplay: { delay: advance, disableOnInteraction: false, reverseDirection: rightToLeft },
    }),
  });
  keepCarousel(element, carousel);
  if (moved) carousel.on('realIndexChange', () => moved(place(carousel.realIndex)));
  if (dots !== undefined && (loneDot || items.length > 1)) addDots(carousel, items.length, dots);
  if (settings.arrows && items.length > 1) addArrows(carousel);
}

/** A carousel listens to the whole document, also when its screen has been drawn over: the next one ends those. */
export function keepCarousel(element: HTMLElement, carousel: Swiper): void {
  for (const earlier of running.keys()) if (!earlier.isConnected) endCarousel(earlier);
  element.setAttribute(IGNORE_DRAG, 'true');
  running.set(element, carousel);
}

/** Moves to the item at that place of the track. */
export function moveCarousel(element: Element, place: number): void {
  running.get(element)?.slideTo(place);
}

/** Puts more items behind the last one, in a carousel without dots or a loop. */
export function extendCarousel(element: Element, items: readonly Element[]): void {
  for (const item of items) item.classList.add('carousel-item');
  const carousel = running.get(element);
  carousel?.wrapperEl.append(...items);
  carousel?.update();
}

/** Ends the carousel of an element, if it has one; its items stay where they are. */
export function endCarousel(element: Element | null): void {
  if (!element) return;
  running.get(element)?.destroy(true, false);
  running.delete(element);
}

function addArrows(carousel: Swiper): void {
  for (const step of [-1, 1]) {
    const arrow = document.createElement('button');
    arrow.type = 'button';
    arrow.className = `carousel-arrow ${step < 0 ? 'prev' : 'next'}`;
    arrow.onclick = () => carousel.slideTo(carousel.activeIndex + step);
    const mark = () => {
      const neighbour = carousel.activeIndex + step;
      arrow.hidden = !carousel.slides[neighbour];
      arrow.ariaLabel = `${neighbour + 1} / ${carousel.slides.length}`;
    };
    carousel.el.append(arrow);
    carousel.on('activeIndexChange', mark);
    mark();
  }
}

function addDots(carousel: Swiper, count: number, speed: number): void {
  const row = document.createElement('div');
  row.className = 'carousel-dots';
  const dots = Array.from({ length: count }, (_, i) => {
    const dot = document.createElement('button');
    dot.type = 'button';
    dot.ariaLabel = `${i + 1} / ${count}`;
    dot.onclick = () => carousel.slideToLoop(i, speed);
    return dot;
  });
  const mark = () => {
    dots.forEach((dot, i) => {
      dot.classList.toggle('active', i === carousel.realIndex);
    });
  };
  row.append(...dots);
  carousel.el.append(row);
  carousel.on('realIndexChange', mark);
  mark();
}
