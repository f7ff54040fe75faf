/** Places as the host's map reads them, and its way of naming one again. */
import { text } from '../../catalogue/quorvel_language';
import { decoded } from '../../platform/addresses';
import { joinFields } from '../../platform/host';
import { persistent, session } from '../../platform/stores';
import { type Listing, singleBlanks } from '../listings/listing';

type Value = string | number;

interface Pins {
  /** Each holds a value for every pin, joined by commas. */
  latitudes: Value;
  longitudes: Value;
  rows: Value;
  labels: Value;
}

/** The map of one place ends in a word for what it is to start from. */
export function mapString(
  { latitudes, longitudes, rows, labels }: Pins,
  page: Value,
  place?: string,
): string {
  const device = [session.get('localLatitude'), session.get('localLongitude')];
  const fields = [latitudes, longitudes, rows, labels, persistent.get('AppName'), page, ...device];
  return `maplocationdir:${joinFields(place === undefined ? fields : [...fields, place], '%%%')}`;
}

/** The map of all listings that have a position. */
export function pinsOf(listings: readonly Listing[]): string {
  const pinned = listings.filter(({ hasPosition }) => hasPosition);
  const list = (value: (listing: Listing) => Value) => joinFields(pinned.map(value), ',');
  const pins = {
    latitudes: list((listing) => listing.position[0]),
    longitudes: list((listing) => listing.position[1]),
    rows: list(({ row }) => row),
    labels: list(labelOf),
  };
  return mapString(pins, '1');
}

const labelOf = (listing: Listing): string =>
  singleBlanks(listing.field('serAddressFull')).length > 2
    ? encodeURIComponent(listing.name)
    : text.address_name_not_avail_services;

/** The listing whose pin has that title: by its header, else by its address. Of several the last one counts. */
export function listingOfPin(listings: readonly Listing[], title: string): Listing | undefined {
  const wanted = [title, decoded(title)].map(plain);
  const last = (field: 'header' | 'serAddressFull') =>
    listings.filter((listing) => wanted.includes(plain(listing.field(field)))).pop();
  return last('header') ?? last('serAddressFull');
}

/** Hosts differ in what they keep of a label, and an address goes to them without its first apostrophe. */
const plain = (label: string): string => label.replace(/%26|[:,&'\s]/g, '');
