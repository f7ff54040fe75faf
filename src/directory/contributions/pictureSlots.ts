import { photoFrom, profilePicture, uprightPhoto } from '../../accounts/profilePicture';
import { text } from '../../catalogue/quorvel_language';
import { byId } from '../../platform/elements';
import { removeDirectory } from '../../platform/files';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { isWithHost } from '../../shell/host/hostAnswers';
import { isRightToLeft } from '../../shell/language';
import { button, hideStatusBarSoon, iconButton, picture, row, setPicture } from '../../ui';
import { directoryState } from '../directoryState';
import type { Listing } from '../listings/listing';
import { EMPTY_SLOT, pictureFor } from '../listings/pictures';
import { askPhotoSource, CAMERA } from '../photoQuestion';
import { draftOf, isAwaiting } from './listingDraft';

declare module '../../platform/operations' {
  interface Operations {
    addMoreClick: typeof addMoreClick;
    removeImageData: typeof removeImageData;
    selectPhotoDir: typeof selectPhotoDir;
    onConfirmDir: typeof onConfirmDir;
    librarySuccessDir: typeof librarySuccessDir;
    captureSuccessDirectory: typeof captureSuccessDirectory;
    libraryErrorDir: () => void;
    captureErrorDirectory: () => void;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The id of the picture in the slot that one is being picked for. */
    imgId: string;
  }
}

/** Where the picked pictures wait among the phone's files, because the host sends them by their paths. */
const DIRECTORY = 'listingPictures';

/** The slots of a form that is about to open: one for each of the listing's pictures, and at least one. */
export function pictureSlots(pictures: string[] = []): Markup {
  directoryState.imageArraySubmitList = [...pictures];
  if (!isWithHost('listing') && !isAwaiting()) removeDirectory(DIRECTORY).catch(() => {});
  const [first = '', ...others] = pictures;
  return html`<div id="pictureSlots">${[pictureFor('firstSlot', first), ...others].map(slot)}${moreBlock(others.length)}</div>`;
}

/** Draws the slots of the open form again, after its pictures have arrived at the service. */
export function showStoredPictures(listing: Listing): void {
  const slots = byId('pictureSlots');
  directoryState.bodyImageUpdateListing = listing.field('bodyImage');
  if (slots) slots.outerHTML = pictureSlots(draftOf(listing).pictures).toString();
}

const slot = (address: string, number: number): Markup =>
  row({
    id: `ulSL${number}`,
    lead: picture(profilePicture(address || EMPTY_SLOT), { id: `imageSL${number}`, shape: 'thumb' }),
    title: text.click_to_upload_image_dir,
    tap: tap('selectPhotoDir', number),
    end: iconButton({ icon: 'icon-cancel', label: text.close_ui, tap: tap('removeImageData', number) }),
  });

const moreBlock = (last: number): Markup =>
  html`<div id="imgId11" class="ui-line"><small class="ui-grow">${text.instruction_recommended_image_dir}</small>
${button({ label: text.add_more_dir, icon: 'icon-plus', plain: true, compact: true, tap: tap('addMoreClick', last) })}</div>`;

function addMoreClick(last: number): void {
  const block = byId('imgId11');
  if (block) block.outerHTML = html`${slot('', last + 1)}${moreBlock(last + 1)}`.toString();
}

/** The first slot stays, empty; the others keep their numbers. */
function removeImageData(number: number): void {
  directoryState.imageArraySubmitList[number] = '';
  if (number === 0) setPicture(byId('imageSL0'), EMPTY_SLOT);
  else byId(`ulSL${number}`)?.remove();
}

function selectPhotoDir(number: number): void {
  directoryState.imgIndexSl = number;
  session.set('imgId', `imageSL${number}`);
  askPhotoSource(isRightToLeft() ? 'الة تصوير,صالة عرض,إلغاء' : 'Camera,Gallery,Cancel', onConfirmDir);
}

async function onConfirmDir(source: number): Promise<void> {
  // A directory holds one photo at a time.
  const path = await photoFrom(source, `${DIRECTORY}/${Date.now()}`);
  if (!path) hideStatusBarSoon();
  else if (source === CAMERA) captureSuccessDirectory([{ fullPath: path }]);
  else librarySuccessDir(path);
}

function librarySuccessDir(fileAddress: string): void {
  fillSlot(fileAddress);
  hideStatusBarSoon();
}

function captureSuccessDirectory([captured]: { fullPath: string }[]): void {
  if (captured) fillSlot(uprightPhoto(captured.fullPath));
}

/** A slot that was taken away meanwhile gets nothing, or its picture would be sent unseen. */
function fillSlot(path: string): void {
  const place = byId(session.get('imgId') ?? 'imageSL0');
  if (!place) return;
  directoryState.imageArraySubmitList[directoryState.imgIndexSl] = path;
  setPicture(place, profilePicture(path));
}

expose({
  addMoreClick,
  removeImageData,
  selectPhotoDir,
  onConfirmDir,
  librarySuccessDir,
  captureSuccessDirectory,
  libraryErrorDir: hideStatusBarSoon,
  captureErrorDirectory: hideStatusBarSoon,
});
