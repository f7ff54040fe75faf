/*
 * Shows the user's profile, lets him pick another picture, and has the host save it.
 * `settingProfile` has to run first: it sets the picture on screen and keeps a copy to return to.
 * A picked picture replaces the one on screen and in storage at once, and `setPic` puts the copy
 * back when the profile is left unsaved. A save notes in `sent` what went to the host, and
 * `successFormSaveProfile` stores those values when the answer comes.
 */
import { photoFrom, profilePicture, uprightPhoto } from '../../accounts/profilePicture';
import { text } from '../../catalogue/quorvel_language';
import { fieldValue } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { html, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { stayingHere, whenLeft } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';
import { hostHasAnswered } from '../../shell/host/hostAnswers';
import {
  avatar,
  backButton,
  button,
  field,
  heading,
  hideStatusBarSoon,
  icon,
  screen,
  setPicture,
} from '../../ui';
import { directoryState } from '../directoryState';
import { menuHide } from '../frame/menu';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { sendByHost } from '../hostSending';
import { askPhotoSource, CAMERA } from '../photoQuestion';
import { getService } from '../services';
import { DEFAULT_PICTURE, directoryUser, userOrSignIn } from './user';

declare module '../../platform/operations' {
  interface Operations {
    settingProfile: typeof settingProfile;
    selectPhoto_Directory: typeof selectPhoto_Directory;
    fail_directory: () => void;
    saveSettingProfile: typeof saveSettingProfile;
    successFormSaveProfile: typeof successFormSaveProfile;
    setPic: typeof setPic;
    leaveDirectoryProfile: typeof leaveDirectoryProfile;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Stores a profile at the service, then calls `successFormSaveProfile`. */
    SaveSettingProfileDirecotory(
      app: string | null,
      name: string,
      location: string,
      user: string,
      picture: string,
    ): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The picture that the profile has without the one that was picked and not saved. */
    local_imageURI_CurrentPic: string;
    /** "Done" after a picture was picked. */
    Image_selection: string;
  }
}

/**
 * Stands in while no name is stored or the stored picture is empty.
 */
const NAMELESS_PICTURE = 'images/hyper-local/directory-user.png';

/** The picture on the profile screen, which a save sends. */
let shownPicture = '';
/**
 * What the last save handed over. The host answers with no more than a status and a picture, so
 * name, place and user have to be remembered here.
 */
let sent: { user: string; name: string; location: string; isHere: () => boolean } | undefined;

function settingProfile(): void {
  menuHide();
  if (!userOrSignIn()) return;
  // A missing name may be null or the text "null". An empty name still counts as one.
  const hasName = ![null, 'null'].includes(persistent.get('userName'));
  shownPicture = (hasName && keptText('local_imageURI')) || NAMELESS_PICTURE;
  // The copy that `setPic` returns to. It has to be taken before a picture can be picked, since
  // picking overwrites `local_imageURI`.
  persistent.set('local_imageURI_CurrentPic', shownPicture);

  const title = text.Settings_Dir;
  const header = directoryHeader({ title, start: backButton({ tap: tap('leaveDirectoryProfile') }) });
  const page = screen({ bottom: button({ label: text.save_dir, tap: tap('saveSettingProfile') }) }, [
    heading(title),
    html`<button type="button" class="directory-portrait" aria-label="${text.images_dir}" ${tap('selectPhoto_Directory')}>
${avatar(profilePicture(shownPicture), { id: 'profilePicSetting', size: 'large' })}${icon('icon-pencil')}</button>`,
    field({ id: 'settingName', label: text.name_Dir, value: keptText('userName') }),
    field({ id: 'settingLoc', label: text.address_dir, value: keptText('userLocation') }),
  ]);
  drawDirectoryScreen(html`${header}${page}`);
}

function leaveDirectoryProfile(): void {
  call('onBackKeyDown');
  setPic();
}

/** Drops a picture that was picked and not saved. */
function setPic(): void {
  // Running this twice does no harm, because the copy itself stays as it is.
  persistent.set('local_imageURI', persistent.get('local_imageURI_CurrentPic'));
}

function selectPhoto_Directory(): void {
  askPhotoSource(text.alert_gallery_camera_cancel_services, async (source) => {
    const path = await photoFrom(source);
    // Pictures from the camera alone are turned upright. Without a path nothing was picked, and
    // the profile stays as it was.
    if (path) showPicked(source === CAMERA ? uprightPhoto(path) : path);
    else hideStatusBarSoon();
  });
}

function showPicked(path: string): void {
  // Storage, the variable and both portraits change together: a save sends the variable, while
  // other screens read the stored key.
  shownPicture = path;
  persistent.set('local_imageURI', path);
  persistent.set('Image_selection', 'Done');
  for (const id of ['profilePicSetting', 'profilePic'])
    setPicture(document.getElementById(id), profilePicture(path));
  // The phone's key leaves the profile too. A save has put another picture there by then.
  whenLeft(() => keptText('local_imageURI') === path && setPic());
}

function saveSettingProfile(): void {
  const user = userOrSignIn();
  if (!user) return;
  const handOver = () => {
    // The values are fixed when the host gets them, so what is stored after the answer is what was
    // sent, whatever the fields hold by then.
    sent = {
      user,
      name: fieldValue('settingName'),
      location: fieldValue('settingLoc'),
      isHere: stayingHere(),
    };
    const picture = new URL(shownPicture, document.baseURI).href;
    toaster.SaveSettingProfileDirecotory(
      persistent.get('applicationID'),
      sent.name,
      sent.location,
      user,
      picture,
    );
  };
  // The overlay keeps changes out that would be lost with the screen.
  sendByHost('profile', handOver);
}

/** The host's answer. The directory opens again with it, unless the user has left the profile. */
function successFormSaveProfile(status: string, picture = ''): void {
  // Comes first and for any status, so that a failed save ends the waiting too.
  hostHasAnswered('profile');
  const isSaved = status === 'success' || status === 'local_imageURI_exist';
  // The answer may come after a sign-out or for another user. Then nothing is stored, though the
  // alert below still tells how the save went.
  if (isSaved && sent?.user === directoryUser()) {
    persistent.set('userName', sent.name);
    persistent.set('userLocation', sent.location);
    // With "local_imageURI_exist" the host names no picture, so the default one is stored.
    persistent.set('local_imageURI', status === 'success' ? picture : DEFAULT_PICTURE);
    // The copy moves along with the saved picture. Otherwise leaving the profile would bring the
    // former one back.
    if (status === 'success') persistent.set('local_imageURI_CurrentPic', picture);
  }
  alertPopUp(
    text.alert_sign_alert_services,
    isSaved ? text.Profile_Updated_Successfully : text.Fail_to_update_profile,
  );
  // Depends on where the user is and not on the status. Opening the directory again also starts a
  // new confirmation of the user.
  if (sent?.isHere()) getService(directoryState.mainServiceIndex);
}

expose({
  settingProfile,
  selectPhoto_Directory,
  fail_directory: hideStatusBarSoon,
  saveSettingProfile,
  successFormSaveProfile,
  setPic,
  leaveDirectoryProfile,
});
