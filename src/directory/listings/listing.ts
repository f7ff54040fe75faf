import { clean, cleanLine } from '../../platform/cleaning';
import { elementsIn, textIn } from '../../platform/definition';
import type { Content } from '../../platform/markup';

/**
 * One `record` of a reply. A reply holds up to 3,000 of them and few are ever looked at, so each value is read when it
 * is asked for.
 */
export class Listing {
  /** Distances, pins and buttons all ask for it. */
  private place: Place | undefined;

  constructor(
    readonly record: Element,
    /** The listing's position among the reply's records. */
    readonly row: number,
  ) {}

  field(name: Field): string {
    // Not `textIn`, whose live collection for every value is too dear for thousands of records.
    return this.record.querySelector(name)?.textContent ?? '';
  }

  /** One value of each of the repeated elements. */
  each<Group extends keyof Repeated>(group: Group, name: Repeated[Group]): string[] {
    return elementsIn(this.record, group).map((element) => textIn(element, name));
  }

  get id(): string {
    return this.field('listId');
  }

  /** The header on one line. */
  get name(): string {
    return singleBlanks(this.field('header'));
  }

  /** As the service writes them; a half of a position is none. */
  get position(): Place {
    this.place ??= [this.field('serlatitude'), this.field('serlongitude')];
    return this.place.some((half) => half.trim() === '') ? ['0', '0'] : this.place;
  }

  get hasPosition(): boolean {
    return Number(this.position[0]) !== 0;
  }

  /** The whole stars. */
  get rating(): number {
    return Number.parseInt(this.field('dirRating'), 10) || 0;
  }

  get phones(): string[] {
    return this.each('call', 'callLink');
  }

  get links(): string[] {
    return this.each('url', 'externalLink');
  }

  /** "1" when its map opens in the host's map browser. */
  get mapBrowser(): string {
    return this.field('mapThirdParty') || '0';
  }

  get hasCoupon(): boolean {
    return this.field('dirCoupon') !== 'NO';
  }
}

type Place = readonly [latitude: string, longitude: string];

export const listingsIn = (reply: Document): Listing[] =>
  elementsIn(reply, 'record').map((record, row) => new Listing(record, row));

/** The service pads empty lists with empty elements. */
export const isFilled = (element: Element): boolean => element.textContent.trim() !== '';

export const hasFilled = (reply: Document, name: 'record' | 'subCatrecord'): boolean =>
  elementsIn(reply, name).some(isFilled);

export const singleBlanks = (text: string): string => text.replace(/\s+/g, ' ');

/** A summary or detail: other users' markup. Most are plain text, which needs no cleaning. */
export const formatted = (markup: string): Content => (isMarkup(markup) ? clean(markup) : markup);

/** The same for a listing's name, which stands in a line. */
export const formattedName = (markup: string): Content => (isMarkup(markup) ? cleanLine(markup) : markup);

const isMarkup = (text: string): boolean => /[<&]/.test(text);

interface Repeated {
  call: 'callLink' | 'callText' | 'callIcon';
  email: 'serEmailFull' | 'serEmailDataLabel' | 'serEmailIcon';
  url: 'externalLink' | 'externalDataLabel' | 'externalIcon';
  directoryDocs: 'doclabel' | 'docPath';
}

type Field =
  | 'listId'
  | 'header'
  | 'summary'
  | 'detail'
  | 'catId'
  | 'catName'
  | 'parentCatId'
  | 'parentCatName'
  | 'image'
  | 'mediaImage'
  | 'mediaImageUrl'
  | 'bodyImage'
  | 'youtubeUrl'
  | `${'customTrackUrl' | 'radioPlsUrl' | 'rssFeedUrl'}${'' | 'Image'}`
  | 'customPlayListName'
  | 'customTrackName'
  | 'customTrackDescription'
  | 'openTableId'
  | 'openTableLabel'
  | 'serAddressText'
  | 'serAddressFull'
  | 'serAddressIcon'
  | 'serlatitude'
  | 'serlongitude'
  | 'mapThirdParty'
  | 'dirRating'
  | 'totalReview'
  | 'dirCoupon'
  | 'dirCouponLabel'
  | 'formType'
  | 'formBuilderForm'
  | 'formBuilderPageId'
  | 'bookmarkStatus';
