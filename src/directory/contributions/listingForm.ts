/*
 * Draws the form for writing a new listing or changing one that exists, and takes in the position
 * that the host's picker tells for it. Opening it first resets the shared state that an earlier
 * form may have left, then turns the listing, if there is one, into a draft from which the parts
 * of the form are filled. The form's buttons name the operation `addListingClick` with the kind of
 * change, so sending is not done here. The picker works in two steps: one call opens it, and a
 * later one from the host writes its answer into the fields and the persistent store.
 */
import { text } from '../../catalogue/quorvel_language';
import { byId } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { type Content, html, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { button, choice, field, heading, iconButton, screen } from '../../ui';
import { directoryState } from '../directoryState';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import type { Listing } from '../listings/listing';
import { type CategoryOption, categoryPickers, fixedCategory } from './categoryPickers';
import { contactLists } from './contactLists';
import { draftOf } from './listingDraft';
import type { Draft } from './listingRules';
import { mediaTabs } from './mediaTabs';

declare module '../../platform/operations' {
  interface Operations {
    getMap: typeof getMap;
    setLatLongService: typeof setLatLongService;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Opens the host's address picker, which answers through `setLatLongService`. */
    openMapForAddress(): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The position that the address picker has told for the open form. */
    lat: string;
    longi: string;
  }
}

/** A new listing needs the categories to choose from; one that exists keeps its category and its heading. */
export function showListingForm({
  listing,
  categories = [],
}: {
  listing?: Listing;
  categories?: CategoryOption[];
}): void {
  // This state outlives the form, so both values are set at each opening: a new listing puts an
  // empty string where a changed one left its own.
  directoryState.catIdSelected = listing?.field('catId') ?? '';
  directoryState.bodyImageUpdateListing = listing?.field('bodyImage') ?? '';
  // A position picked for an earlier form would otherwise still be stored while this one is filled
  // in.
  persistent.remove('lat');
  persistent.remove('longi');
  // For a new listing this stays undefined, and the parts below then draw empty fields.
  const draft = listing && draftOf(listing);
  const title = listing ? text.add_update_listing_dir : text.add_your_listing_dir;
  // Building the parts also changes state: `mediaTabs` draws the picture slots, which replaces
  // `imageArraySubmitList` with the draft's pictures.
  const form = screen(
    { id: 'directoryListingForm', classes: 'directory-form', bottom: sendButton(listing) },
    [
      heading(title),
      listing ? fixedCategory(listing) : categoryPickers(categories),
      descriptionFields(draft),
      mediaTabs(draft),
      contactLists(draft),
      addressFields(draft),
      listing && deleteButton(listing),
    ],
  );
  drawDirectoryScreen(html`${directoryHeader({ title })}${form}`, { inPlaceOf: '#directoryListingForm' });
}

/**
 * An `attributes` given after the spread replaces this one whole, so the read-only heading has to
 * repeat the direction.
 */
const MUST = { required: true, attributes: html`dir="auto"` };

const descriptionFields = (draft?: Draft): Content => [
  field({
    ...MUST,
    id: 'hedingSL',
    label: text.heading_dir,
    value: draft?.heading,
    ...(draft && { attributes: html`dir="auto" readonly` }),
  }),
  field({
    ...MUST,
    id: 'summarySL',
    type: 'textarea',
    label: text.summary_dir,
    value: draft?.summary,
  }),
  field({ ...MUST, id: 'bodySL', type: 'textarea', label: text.body_dir, value: draft?.body }),
];

/** The service finds the position from the address, so the picker stays out of sight. */
const addressFields = (draft?: Draft): Content => [
  field({
    ...MUST,
    id: 'addSL',
    type: 'textarea',
    label: text.address_dir,
    value: draft?.address,
  }),
  html`<div class="ui-line" hidden><input id="addSLLatLong" type="text" placeholder="Latitude, Longitude ">
${iconButton({ icon: 'icon-location', label: text.address_dir, tap: tap('getMap') })}</div>`,
  choice({
    id: 'chkSL',
    label: text.Launch_map_in_application,
    checked: draft?.mapInApp,
  }),
];

/**
 * An existing listing hands its id along with the word for the change; a new one has no id to
 * give.
 */
const sendButton = (listing?: Listing): Content =>
  listing
    ? button({ label: text.add_update_listing_dir, tap: tap('addListingClick', 'update', listing.id) })
    : button({ label: text.add_listing, tap: tap('addListingClick', 'add') });

/** The deletion asks nothing, so its button stands at the form's end, away from the one that is always under the thumb. */
const deleteButton = ({ id }: Listing): Content =>
  button({
    label: text.delete_listing,
    icon: 'icon-trash',
    plain: true,
    tap: tap('addListingClick', 'delete', id),
  });

function getMap(): void {
  toaster.openMapForAddress();
}

/**
 * For '53.3', '-6.2' and 'Main Street' the fields get ' Main Street' and ' 53.3, -6.2', each with
 * a leading space, while the store gets the two numbers without one.
 */
function setLatLongService(lat: string, longi: string, address: string): void {
  const write = (id: string, value: string) => {
    // A field that is no longer on the page is passed over; the position is stored nonetheless.
    const control = byId<HTMLInputElement>(id);
    if (control) control.value = ` ${value}`;
  };
  // An empty address leaves what the user has typed.
  if (address) write('addSL', address);
  write('addSLLatLong', `${lat}, ${longi}`);
  persistent.set('lat', lat);
  persistent.set('longi', longi);
}

expose({ getMap, setLatLongService });
