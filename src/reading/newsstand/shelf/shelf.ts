/** What the catalogue and the collection are both made of. */
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { card, picture, screen, subheading, tabs } from '../../../ui';
import type { EditionRecord } from '../section';

/** A screen below the two tabs, one of which is the open one. */
export function shelf(
  index: number | string,
  open: 0 | 1,
  labels: [string, string],
  content: Content,
): Markup {
  // Only the tab whose position equals `open` gets the extra class: with `open` 1, the second
  // becomes "tabmyCollection active" and the first stays "tabViewall".
  const classes = (name: string, at: number) => (at === open ? `${name} active` : name);
  // The order of this list has to match `open`: the catalogue is 0, the collection 1. `index` may
  // come as either type, so each tap converts it: "3" goes out as the number 3 to the first
  // operation and as the text "3" to the second.
  const both = [
    { label: labels[0], classes: classes('tabViewall', 0), tap: tap('newsstandPage', Number(index)) },
    {
      label: labels[1],
      classes: classes('tabmyCollection', 1),
      tap: tap('newsstandPagePaid', String(index)),
    },
  ];
  return screen({ classes: 'newsstand' }, [
    tabs(both, { classes: 'newsTand-MobileTab', segmented: true, selected: open }),
    content,
  ]);
}

export const shelfTitle = (title: string): Markup =>
  subheading(title, { classes: 'newstand-mobile-botTitle' });

/**
 * `own` is spread last but its type leaves out the shape and the fallback, so callers can't change
 * these two.
 */
export const cover = (image: string, own: { classes?: string; tap?: Markup; label?: string }): Markup =>
  picture(image, { shape: 'tall', fallback: 'icon-book', ...own });

/**
 * The cover gets no tap here, so what a user can do with an edition has to come in through
 * `buttons`. The date is ready text, apart from the record.
 */
export const editionRow = (
  { image, title, summary }: Pick<EditionRecord, 'image' | 'title' | 'summary'>,
  date: string,
  buttons: Content,
): Markup =>
  card(
    html`<div>${cover(image, { classes: 'newstand-mobile-botPic' })}</div><div class="ui-grow">
<div class="newstand-mobile-monthTtle quiet" dir="auto">${date}</div><h3 class="newstand-mobile-botTile">${title}</h3>
<p class="newstand-mobile-description quiet">${summary}</p><div class="newsstand-buttons">${buttons}</div></div>`,
    { classes: 'newstand-mobile-botView' },
  );
