/*
 * Turns categories, subcategories and listings into the markup of their list rows. A subcategory's
 * fields are read from its XML element and handed on to the category row, while a listing becomes
 * a plain line or a picture tile. That choice is read from the session on every call, so the page
 * settings must have been copied there before a list is drawn.
 */
import { tokens } from '../../catalogue/tokens';
import { firstLines } from '../../platform/cleaning';
import { textIn } from '../../platform/definition';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { attributesOf, card, picture, row } from '../../ui';
import { actionButtons } from '../listings/actionButtons';
import { formattedName, singleBlanks } from '../listings/listing';
import { isLeftOut, pictureFor } from '../listings/pictures';
import { hasListLook } from '../pageSettings';
import type { Measured } from './listFilter';

/**
 * The shown-list record is filed under the first element with the class directory-list, so without
 * that class a list could not be entered again.
 */
export const listSection = (content: Content, classes = ''): Markup =>
  html`<section ${attributesOf({ classes }, 'directory-list', hasListLook() && tokens.old_add_class_services)}>${content}</section>`;

interface CategoryRow {
  name: string;
  icon: string;
  count: string | number;
  tap: Markup;
}

export const categoryRow = ({ name, icon, count, tap }: CategoryRow): Markup =>
  row({
    ...smallPicture(icon),
    title: html`${name} <span class="quiet directory-count">${count}</span>`,
    tap,
  });

/** A filtered list tells its own count. */
export function subcategoryRow(subcategory: Element, count?: number): Markup {
  const field = (name: string) => textIn(subcategory, name);
  const name = field('categoryName');
  // A filtered count of 0 is shown as 0, because the total of the service steps in only when no
  // count was passed.
  return categoryRow({
    name,
    icon: pictureFor('subcategory', field('catIcon')),
    count: count ?? field('totalList'),
    tap: tap(
      'createDirSubDetailService',
      field('sortByDirName') || 'alphabet',
      field('catId'),
      '3',
      '',
      '',
      name,
    ),
  });
}

interface RowLook {
  unit: string;
  isFiltered: boolean;
}

/** A tile with the distance and the buttons, or a plain line with the summary. `place` counts the listed rows before it. */
export function listingRow({ listing, distance }: Measured, place: number, look: RowLook): Markup {
  const { name, position } = listing;
  const image = pictureFor(look.isFiltered ? 'filteredRow' : 'row', listing.field('image'));
  // Only this exact escaped spelling becomes a real line break; other escaped tags stay as text.
  const description = singleBlanks(listing.field('summary')).replaceAll('&lt;br&gt;', '<br>');
  const open = tap('createServiceDetail', 1, listing.row, listing.row, place);
  const title = html`<div class="directory-text ui-clamp directory-title" dir="auto">${formattedName(name)}</div>`;
  if (hasListLook()) {
    const detail = html`<div class="directory-text ui-clamp">${firstLines(description)}</div>`;
    return row({ ...smallPicture(image), title, detail, tap: open });
  }

  // NaN stands for a listing without a usable position and leaves the distance out, while 0 still
  // shows as 0.00. The unit follows without a blank: 3.456 with "km" gives "3.46km".
  const away = !Number.isNaN(distance) && `${distance.toFixed(2)}${look.unit}`;
  // The map call ends before its mapBrowser argument, which so stays empty and leads to the host's
  // own map, not to its map browser.
  const buttons = actionButtons(listing, {
    title: name,
    address: singleBlanks(listing.field('serAddressFull')),
    description,
    picture: image,
    openMap: tap(
      'showServicePageMapNew',
      ...position,
      listing.row,
      name,
      name,
      '1',
      tokens.isfrom_drictory_services,
    ),
    coupon: look.isFiltered ? undefined : 'First',
  });
  return card(
    html`${picture(image, { shape: 'banner' })}<div class="ui-line"><b class="ui-grow">${title}</b>
${away && html`<bdi class="quiet directory-distance">${away}</bdi>`}</div>${buttons}`,
    { classes: 'directory-listing', tap: open },
  );
}

/**
 * The result is spread into a row, so a left-out picture adds a class and no picture key at all.
 */
const smallPicture = (address: string) =>
  isLeftOut(address) ? { classes: 'no-image' } : { picture: address };
