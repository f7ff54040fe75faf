/** What the café has put on the photo, video and audio services. */
import { demoPicture } from '../../demoPicture';

const PHOTOS =
  `flat-white croissant shop-front breakfast goods/cinnamon-bun sourdough goods/espresso carrot-cake person-1
goods/bagel iced-tea goods/soup banner-1 goods/filter-coffee goods/granola person-2 goods/lemonade`
    .split(/\s/)
    .map(demoPicture);

/** As many things as are asked for, by their numbers. */
export const numbered = <Item>(from: number, to: number, make: (n: number) => Item): Item[] =>
  Array.from({ length: Math.max(0, to - from) }, (_, i) => make(from + i));

/** There is a photo and a film for every number; they come round again. */
export const photoAt = (n: number): string => PHOTOS[n % PHOTOS.length] as string;

const FILMS = [
  ['flat-white', 'Pouring a heart', 'Mara shows it slowly, then at her own speed.'],
  ['sourdough', 'A night in the bakery', 'From three in the morning to the first loaf.'],
  ['croissant', 'Twenty-seven layers', 'How butter and dough become a croissant.'],
  ['shop-front', 'Friday on the terrace', 'The neighbours play until the lamps go out.'],
  ['carrot-cake', 'The family cake', 'The recipe that we were never meant to tell.'],
  ['iced-tea', 'Tea for hot days', 'Three things from the window sill.'],
] as const;

export function filmAt(n: number) {
  const [still, title, about] = FILMS[n % FILMS.length] as (typeof FILMS)[number];
  const day = new Date(Date.UTC(2024, 5, 28 - n * 7)).toISOString();
  return { id: `film${n}`, still, picture: demoPicture(still), title, about, day, date: day.slice(0, 10) };
}

/** The film that an id or an address names by its last number. */
export const filmNamed = (name: string) =>
  filmAt(Number(/(\d+)\D*$/.exec(name.replace(/\.\w+$/, ''))?.[1] ?? 0));

export const TUNES = ['Morning tide', 'Gulls on the roof', 'Slow ferry', 'Lamps along the quay'];

export const tune = (n: number): string => `outside/sounds/${n}.wav`;
