/*
 * Sends a new or changed listing through the host, and deletes one through the directory service.
 * A tap on a form button reads the form, checks it and hands the host one flat row of values. The
 * host answers later by calling one of two exposed functions, which get no arguments. The success
 * function therefore depends on `sent`, which has to be filled before the host is called. A
 * deletion passes by the form and `sent`, and tells its own result.
 */
import { text } from '../../catalogue/quorvel_language';
import { markField } from '../../forms/fields/fieldMarks';
import { byId, fieldValue } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { keptText, persistent, session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { hostHasAnswered } from '../../shell/host/hostAnswers';
import { sendOnce } from '../../shell/sendOnce';
import { userOrSignIn } from '../account/user';
import { tell } from '../alerts';
import { directoryState } from '../directoryState';
import { sendByHost } from '../hostSending';
import { askDirectory } from '../requests';
import { EMAILS, PHONES, URLS, valuesOf } from './contactLists';
import { awaitDraft, draftToSend } from './listingDraft';
import { type Draft, pictureLists, refusalOf, type SentDraft } from './listingRules';
import { listingChanged } from './ownListings';

declare module '../../platform/operations' {
  interface Operations {
    addListingClick: typeof addListingClick;
    successFormSubmitDir: typeof successFormSubmitDir;
    errorFormSubmitDir: typeof errorFormSubmitDir;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Sends a listing with its pictures, then calls one of its two callbacks. HOST.md names the 34 values. */
    uploadMultipleFilesDirectory(...values: Value[]): void;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "true" when the listing form's button tapped last was the one that updates. */
    isfromUpdate: string;
  }
}

type Value = string | number | null;

/** What the host is sending. */
let sent: { form: HTMLElement | null; id: string; version: SentDraft } | undefined;

/** The buttons of the listing form. */
async function addListingClick(type: 'add' | 'update' | 'delete', listId = ''): Promise<void> {
  // Stored before the sign-in check, so the flag follows the last tap even when nothing is sent.
  // Adding and deleting both store "false".
  session.set('isfromUpdate', String(type === 'update'));
  const user = userOrSignIn();
  if (!user) return;
  // A deletion needs only the id, so it leaves before the form is read and could be refused.
  if (type === 'delete') return deleteListing(listId);
  const draft = readForm();
  const refusal = refusalOf(draft);
  if (refusal) {
    // A refusal need not name a field, and a named field may be absent from the page. The message
    // appears in either case.
    const field = refusal.field && byId(refusal.field);
    if (field) markField(field);
    return alertPopUp(text.alert_dir, text[refusal.message]);
  }
  sendByHost('listing', () => {
    // Kept before the host is called, since its callbacks bring neither form nor id. An empty id
    // stands for a new listing.
    sent = { form: byId('directoryListingForm'), id: listId, version: draftToSend(draft) };
    // The host knows the values by position alone: 21 of the listing, 7 of the sender and 6 of the
    // files make its 34. A value added or dropped in one list shifts all that follow.
    toaster.uploadMultipleFilesDirectory(
      ...listingValues(draft),
      ...senderValues(user),
      ...fileValues(draft.pictures, listId),
    );
  });
}

/**
 * Category and pictures come from the shared directory state, the rest from the page. Empty
 * picture slots are dropped, and a missing checkbox counts as not ticked.
 */
const readForm = (): Draft => ({
  category: directoryState.catIdSelected,
  heading: fieldValue('hedingSL'),
  summary: fieldValue('summarySL'),
  body: fieldValue('bodySL'),
  address: fieldValue('addSL'),
  mapInApp: Boolean(byId<HTMLInputElement>('chkSL')?.checked),
  video: fieldValue('youtubeUrl'),
  feed: fieldValue('soundrssData'),
  radio: fieldValue('rssradioData'),
  track: fieldValue('customlistData'),
  trackName: fieldValue('customTrackNameData'),
  trackDescription: fieldValue('customTrackDescriptionData'),
  urls: valuesOf(URLS),
  emails: valuesOf(EMAILS),
  phones: valuesOf(PHONES),
  pictures: directoryState.imageArraySubmitList.filter(Boolean),
});

/**
 * Makes two parallel comma lists: "Email" with a and b gives "Email,Email" and "a,b". No values
 * give two empty strings, so the positions after them hold.
 */
const labelled = (label: string, values: string[]): string[] => [
  values.map(() => label).join(),
  values.join(),
];

const listingValues = (draft: Draft): Value[] => [
  draft.category,
  draft.heading,
  draft.summary,
  draft.body,
  ...labelled('Email', draft.emails),
  ...labelled('Url', draft.urls),
  ...labelled('Call', draft.phones),
  ...labelled('Address', [draft.address]),
  ...labelled('Open Table', ['']),
  draft.video,
  draft.feed,
  draft.radio,
  draft.track,
  draft.trackName,
  draft.trackDescription,
  draft.mapInApp ? 1 : 0,
];

const senderValues = (user: string): Value[] => [
  ...(['applicationID', 'AppName', 'owneremail', 'ownerName'] as const).map((key) => persistent.get(key)),
  user,
  persistent.get('userName'),
  directoryState.serviceHeaderName,
];

function fileValues(pictures: string[], listId: string): Value[] {
  // Splits the pictures by comparing them with the body images in the directory state. The two
  // parts travel apart, as first and fourth value.
  const { kept, added } = pictureLists(pictures, directoryState.bodyImageUpdateListing);
  return [kept, keptText('resellerId') || 0, listId, added, persistent.get('lat'), persistent.get('longi')];
}

/**
 * The host has sent a listing. The message names it, because another form may be open by then. After a new listing the form
 * is empty for the next one, unless the user has left it.
 */
function successFormSubmitDir(): void {
  hostHasAnswered('listing');
  // `sent` may still be undefined; the empty object then leaves all three names undefined and only
  // the general message is told.
  const { form, id, version } = sent ?? {};
  // Only an update has an id to wait for; a new listing was sent with an empty one.
  if (id && version) awaitDraft(id, version);
  const message = text.alert_listing_submit_success_review_services;
  tell([version?.draft.heading.trim(), message].filter(Boolean).join('\n'), text.alert_success_services);
  // Asks about the very form that was sent, so a form opened since then does not count as this
  // one.
  const isOpen = Boolean(form?.closest('.page.shown'));
  if (isOpen && !id) call('submitListing', directoryState.catIdArray, directoryState.catNameArray);
  listingChanged(isOpen ? id : undefined);
}

/**
 * Leaves the form and `sent` as they are, so what the user entered is still there for another try.
 */
function errorFormSubmitDir(): void {
  hostHasAnswered('listing');
  tell(text.alert_error_submitting_listing_services, text.alert_error_services);
}

/** Only "fail" is a refusal: the service's other replies tell nothing. */
async function deleteListing(listId: string): Promise<void> {
  // The id is part of the key, so deletions of different listings have different keys.
  await sendOnce(`delete listing ${listId}`, {
    quiet: true,
    async send(isHere) {
      const reply = await askDirectory('directoryPageDeleteMobile', appIdField(), ['pageId', listId]);
      if (reply.trim() === 'fail') return tell(text.ppleasetryagain_code, text.alert_error_services);
      // The success message depends on `isHere`, but the refresh after it does not: the list has
      // changed wherever the user is now.
      if (isHere()) tell(text.Successfully_Deleted, text.alert_services, text.alert_ok_services);
      listingChanged();
    },
  });
}

expose({ addListingClick, successFormSubmitDir, errorFormSubmitDir });
