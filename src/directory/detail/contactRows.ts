/** The ways to reach a listing, each as a row of its detail. */
import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../platform/markup';
import { row } from '../../ui';
import type { Listing } from '../listings/listing';

/** A picture, or one class of the icon font: a listing's text must not bring any other class into the page. */
export const rowIcon = (value: string, otherwise: string): string =>
  /\.|^iconz?-[\w-]+$/.test(value.trim()) ? value.trim() : otherwise;

/** Numbers and addresses read from left to right in every language. */
const literal = (value: string): Markup => html`<bdi dir="ltr">${value}</bdi>`;

const hasText = (...values: string[][]): boolean => values.flat().some((value) => value.trim() !== '');

export function phoneRows(listing: Listing): Markup[] {
  const [names, icons] = [listing.each('call', 'callText'), listing.each('call', 'callIcon')];
  if (!hasText(listing.phones, names, icons)) return [];
  // So few signs are only the commas between empty names.
  const areNamed = names.join().length > 3;
  return listing.phones.map((number, at) =>
    row({
      icon: rowIcon(icons[at] ?? '', 'icon-phone'),
      title: (areNamed && names[at]) || text.call_dir,
      detail: literal(number),
      tap: number ? tap('MakeCall', number) : undefined,
    }),
  );
}

export function emailRows(listing: Listing): Markup[] {
  const addresses = listing.each('email', 'serEmailFull');
  const [labels, icons] = [listing.each('email', 'serEmailDataLabel'), listing.each('email', 'serEmailIcon')];
  if (!hasText(addresses, labels, icons)) return [];
  return addresses.map((address, at) =>
    row({
      icon: rowIcon(icons[at] ?? '', 'icon-mail'),
      title: labels[at],
      detail: literal(address),
      tap: tap('showServicePageEmail', address),
    }),
  );
}

export function linkRows(listing: Listing): Markup[] {
  const [labels, icons] = [listing.each('url', 'externalDataLabel'), listing.each('url', 'externalIcon')];
  if (!hasText(listing.links, labels, icons)) return [];
  return listing.links.map((link, at) =>
    row({
      icon: rowIcon(icons[at] ?? '', 'icon-globe'),
      title: labels[at] || literal(link),
      tap: tap('showServicePage', link),
    }),
  );
}

export function bookingRow(listing: Listing): Markup[] {
  const id = listing.field('openTableId');
  return id
    ? [row({ icon: 'icon-booking', title: listing.field('openTableLabel'), tap: tap('OpenTable', id) })]
    : [];
}
