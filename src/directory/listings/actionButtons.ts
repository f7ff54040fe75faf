import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../platform/markup';
import { session } from '../../platform/stores';
import { levelInView } from '../../shell/navigation/way';
import { iconButton } from '../../ui';
import { isOn } from '../pageSettings';
import type { Listing } from './listing';

/** What a row and a detail hand to the buttons that they share, each in the form that the host knows from it. */
interface ListingActions {
  title: string;
  address: string;
  description: string;
  picture: string;
  openMap: Markup;
  /** The pop-up that shows its coupon; without one there is no such button. */
  coupon?: 'First' | 'Second';
}

/** Check-in, map, call, share, rating and coupon, as far as the page and the listing have them. */
export function actionButtons(listing: Listing, actions: ListingActions): Markup {
  const { coupon } = actions;
  const { id, phones } = listing;
  return html`<div class="directory-actions">${[
    hasMap(listing) && isOn('checkonEnable') && checkInButton(listing, actions),
    hasMap(listing) && iconButton({ icon: 'icon-map', label: text.address_dir, tap: actions.openMap }),
    phones.some(Boolean) &&
      iconButton({ icon: 'icon-phone', label: text.call_dir, tap: tap('MakeCall', phones.join()) }),
    isOn('listingShare') && shareButton(listing, actions),
    isOn('reviewSetting') &&
      iconButton({
        icon: 'icon-star',
        label: `${text.rating_dir} ${listing.rating}`,
        text: listing.rating,
        tap: tap('showDataReview', levelInView(), id),
      }),
    coupon &&
      listing.hasCoupon &&
      iconButton({
        icon: 'icon-gift',
        label: text.coupon_code_dir,
        tap: tap('showDataCoupon', levelInView(), id, coupon),
      }),
  ]}</div>`;
}

export const hasMap = (listing: Listing): boolean => isOn('dirMapDisplay') && listing.hasPosition;

/** The category and the directory page, as requests about a listing name them. */
export const listingPlace = (): [category: string, page: string] => [
  String(session.get('dirCatId')),
  String(session.get('dirPageId')),
];

const checkInButton = (listing: Listing, { address, title }: ListingActions): Markup =>
  iconButton({
    icon: 'icon-ok-circled',
    label: text.Check_In_Dir,
    tap: tap(
      'checkinPage',
      listing.id,
      ...listingPlace(),
      ...listing.position,
      address,
      title,
      listing.mapBrowser,
    ),
  });

const shareButton = (listing: Listing, { picture, title, description }: ListingActions): Markup =>
  iconButton({
    icon: 'icon-share',
    label: text.share_event,
    tap: tap(
      'shareDirectory',
      picture,
      title,
      description,
      listing.field('summary').replace(/[\r\n]/g, ''),
      escape(listing.field('detail')),
      listing.links.join('@@'),
      listing.phones.join(),
    ),
  });
