/** The screen name and the picture of the chat rooms: the first time with the agreement, later in an editor. */

import { englishText, text } from '../../catalogue/quorvel_language';
import { nativeAlert } from '../../platform/dialogs';
import { byId, fieldValue } from '../../platform/elements';
import { type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { alertDismissed } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { headerButtons } from '../../shell/header/headerButtons';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { returnToScreenBelow } from '../../shell/navigation/way';
import { sendOnce } from '../../shell/sendOnce';
import { type Button, type Field, screen } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { agreement, DeclineLicence, showAgreement } from '../screenName/agreement';
import { freshSuffix, profileForm, showFormPicture } from '../screenName/profileForm';
import { pendingPicture, show_image_on_box, storedPicture, uploadPending } from './picture';
import { openChosenRoom, roomLevel } from './rooms';
import { DEFAULT_USER, isSingleEntry, keepScreenName, ownPicture, screenName } from './state';

declare module '../../platform/operations' {
  interface Operations {
    editProfilePicture: typeof editProfilePicture;
    openRoomsList: typeof openRoomsList;
    AcceptLicence: typeof AcceptLicence;
    UpdateProfilePic: typeof UpdateProfilePic;
  }
}

/** The chat's agreement is English in every app. */
const End_User_License_Agreement = englishText('enduserlicenseagreement_wallpost');

function editProfilePicture(firstTime: boolean): void {
  if (firstTime) showFirstProfile();
  else showEditor();
}

/**
 * The first profile and the agreement are one page. "Next" runs openRoomsList(true), which uploads
 * a waiting picture and then shows the agreement; accepting it stores the name and opens the room.
 */
function showFirstProfile(): void {
  const next = { label: text.next_chat, tap: tap('openRoomsList', true) };
  const terms = agreement({
    title: End_User_License_Agreement,
    wording: englishText,
    accept: tap('AcceptLicence'),
    dir: 'ltr',
  });
  appendHtml(profileScreen({ placeholder: text.screen_chat }, next, terms), 14, isSingleEntry() ? 1 : 2);
  headerButtons({ reload: true, bookmark: false });
  // A picture of earlier is sent again, so it has to be seen.
  show_image_on_box();
}

function showEditor(): void {
  // Both profile screens use the ids userName and set_chat_pic, so a leftover first screen could
  // be found in place of the editor.
  document.getElementById('contentHolder14')?.replaceChildren();
  const update = { label: text.update_chat, tap: tap('UpdateProfilePic') };
  // One level above the room, so that going back from the editor leads to it.
  appendHtml(profileScreen({ value: screenName() }, update), 16, roomLevel() + 1);
  // The kept picture goes in first; a waiting one then replaces it, and without one
  // show_image_on_box changes nothing.
  showFormPicture('set_chat_pic', ownPicture());
  // The next update sends a picture that was picked and left: it must not go out unseen.
  show_image_on_box();
}

const profileScreen = (name: Partial<Field>, save: Button, terms?: Markup): Markup =>
  screen({ classes: 'chat-screen' }, [
    profileForm({
      picture: { id: 'set_chat_pic', caption: text.uploadpic_chat, tap: tap('selectPhoto') },
      name: { id: 'userName', label: text.screen_chat, ...name },
      save,
    }),
    terms,
  ]);

/** With false the chosen room opens; true is the "Next" of the first profile, which leads to the agreement. */
async function openRoomsList(firstTime: boolean): Promise<void> {
  if (!firstTime) return openChosenRoom();
  if (!hasName()) return;
  if (!pendingPicture()) {
    keepPicture('NoImage');
    return showAgreement();
  }
  await sendOnce('chat picture', {
    async send(isHere) {
      await uploadPending();
      // The name is built from the device id instead of the answer: "mine" becomes
      // /media/chatroom/mine.jpg. The editor adds a fresh suffix, so a replaced picture gets a new
      // address and isn't taken from the browser's cache.
      keepPicture(storedPicture(`${keptText('deviceUUID')}.jpg`));
      if (isHere()) showAgreement();
    },
    // The agreement isn't shown after a failure. The picture stays pending, so another "Next"
    // sends it again.
    failed(error) {
      keepPicture('NoImage');
      tellLost(error);
    },
  });
}

function AcceptLicence(): void {
  DeclineLicence();
  // Name and consent are stored before the room opens. The element is held here because the box is
  // emptied only after the room has been drawn.
  const box = byId<HTMLInputElement>('userName');
  keepScreenName(box?.value ?? '');
  persistent.set('EulaAcceptChat', 'Done');
  openChosenRoom();
  if (box) box.value = '';
}

async function UpdateProfilePic(): Promise<void> {
  if (!hasName()) return;
  // Kept before the upload, so a failed picture doesn't cost the user the new name.
  keepScreenName(fieldValue('userName'));
  if (pendingPicture()) return sendNewPicture();
  // Without a waiting picture the address becomes "NoImage", even if another was kept before.
  keepPicture('NoImage');
  onBackKeyDown();
}

async function sendNewPicture(): Promise<void> {
  // Taken before the upload starts, so that afterwards it tells whether the user is still on the
  // editor. If not, the address is kept but no screen changes.
  const isHere = stayingHere();
  const isSent = await sendOnce('chat picture', {
    send: async () => keepPicture(storedPicture(`${await uploadPending()}${freshSuffix()}`)),
    failed(error) {
      // The old address remains after a failure, and the user returns to the room below.
      if (isHere()) returnToScreenBelow();
      tellLost(error);
    },
  });
  if (isSent && isHere()) openChosenRoom();
}

function hasName(): boolean {
  const isGiven = fieldValue('userName') !== '';
  if (!isGiven) nativeAlert(text.namefiled_chat, text.alert_chat, text.ok_chat, alertDismissed);
  return isGiven;
}

function keepPicture(address: string): void {
  persistent.set('Image_url', address);
  // The element exists only with a room's footer. Own bubbles read their picture from its src, so
  // later ones show the new picture.
  byId('updatepic')?.setAttribute('src', ownPicture() || DEFAULT_USER);
}

expose({ editProfilePicture, openRoomsList, AcceptLicence, UpdateProfilePic });
