/** The screen name and the picture on a wall, and the agreement that a device accepts once. */

import { text } from '../../catalogue/quorvel_language';
import { byId, fieldValue } from '../../platform/elements';
import { upload } from '../../platform/files';
import { on, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { askService, serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { errorFn } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { sendOnce } from '../../shell/sendOnce';
import { screen, showSaved } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { agreement, showAgreement } from '../screenName/agreement';
import { freshSuffix, profileForm, showFormPicture } from '../screenName/profileForm';
import { SERVICE, tell, uploadFields, wall, warnOfError } from './identity';
import { openWall } from './list';
import { PICTURE } from './profilePicture';

declare module '../../platform/operations' {
  interface Operations extends OwnOperations {}
}

type OwnOperations = typeof operations;

/** 1 from a tap on the profile box until the screen is drawn. */
export const profileScreen: { flagforeditprofile: 0 | 1 } = { flagforeditprofile: 0 };

/**
 * The field's id, which the form, the blur handler and the saving all have to share.
 */
const NAME = 'userName_wallpost';

/** `known`: with the picture and the name that the service has. */
export function editProfilePicture_wallpost(known: boolean): void {
  const form = profileForm({
    picture: { id: PICTURE, caption: text.uploadpic_wallpost, tap: tap('selectPhoto_wallpost') },
    name: {
      id: NAME,
      label: text.screenname_wallpost,
      placeholder: text.screenname_wallpost,
      value: known ? wall.userName_wallpost : '',
      attributes: on('blur', 'myFunctionblur', NAME),
    },
    save: { label: text.next_wallpost, tap: tap('updateInfo_wallpost') },
  });
  const terms = agreement({
    title: text.enduserlicenseagreement_wallpost,
    wording: (name) => text[name],
    accept: tap('AcceptLicenceWall'),
  });
  // The mark outlasts a tap that led nowhere; then there are no posts to lie above.
  const isAbovePosts = profileScreen.flagforeditprofile === 1 && activePage()?.querySelector('.wall-list');
  // Read above before it is reset here, so that one tap on the profile box counts for one drawing
  // only.
  profileScreen.flagforeditprofile = 0;
  // Above the posts the form takes the level of a detail, 18 and 2. Otherwise it takes the list's
  // own level, 17 and 1.
  appendHtml(screen({ classes: 'wall' }, [form, terms]), isAbovePosts ? 18 : 17, isAbovePosts ? 2 : 1);
  if (!known) return;
  // An empty address stays empty, so the suffix alone can never pass for a picture.
  wall.Image_url_wallpost &&= wall.Image_url_wallpost + freshSuffix();
  showFormPicture(PICTURE, wall.Image_url_wallpost);
  // Counts the service's picture as a chosen one. Otherwise `updateInfo_wallpost` would refuse to
  // save a changed name until a picture was picked again.
  persistent.set('Image_selection', 'Done');
}

/** No warning when the screen is left, nor before a tap on the picture or on "Next", which it would swallow. */
function myFunctionblur(fieldId: string): void {
  const box = byId<HTMLInputElement>(fieldId);
  // While a blur is handled the focus is not yet on the next element, so the check waits 10 ms and
  // then looks where it went.
  laterHere(() => {
    const goesOn = document.activeElement?.closest('.screen-name, dialog');
    if (!goesOn && box?.value === '') tell(text.namefieldcannotbeleftblank_wallpost);
  }, 10);
}

async function updateInfo_wallpost(): Promise<void> {
  const name = fieldValue(NAME).trim();
  if (!name) return tell(text.namefieldcannot_wallpost, text.alert_wallpost);
  // The mark is tested and not the path, because a picture known to the service has no local file.
  if (!keptText('Image_selection')) return tell(text.selectimagetoupload_wallpost, text.alert_wallpost);
  // Kept for each wall under its page id, which is where the list's profile box reads the name.
  persistent.set(`globalusername${wall.indexvalwall}`, name);
  await sendOnce('wall profile', {
    async send(isHere) {
      // An empty path is a valid case here: it makes `saveProfile` send the name alone.
      const response = await saveProfile(name, keptText('local_imageURI_wallpost').trim());
      if (isHere()) await successFn_profile_WallPost({ response });
    },
    failed: tellLost,
  });
}

/** Without a file the service keeps the picture that it has. */
function saveProfile(name: string, file: string): Promise<string> {
  const sender = uploadFields();
  if (file) {
    // The outer `name` is that of the file; the screen name travels inside `fields`.
    const form = { file, name: '23456.jpg', type: 'text/plain', fields: { ...sender, name } };
    return upload(serviceAddress('/socialwall/set-user'), form);
  }
  // Asked directly and not through `askWall`, which would put the device before the app and the
  // page before all other fields.
  return askService({
    service: SERVICE,
    method: 'setUser',
    namespace: serviceAddress(`/${SERVICE}#setUser`),
    fields: [
      ['appId', sender.appId],
      ['deviceId', sender.deviceId],
      ['image', ''],
      ['pageId', sender.pageId],
      ['name', name],
    ],
  });
}

/**
 * Only the exact reply "Updated" goes on. A device that accepted the agreement on any wall is set
 * up at once; otherwise the agreement opens, and its button leads to `AcceptLicenceWall`.
 */
async function successFn_profile_WallPost({ response }: { response: string }): Promise<void> {
  if (response !== 'Updated') warnOfError();
  else if (keptText('EulaAccept')) await setUp('Done2');
  else showAgreement();
}

const AcceptLicenceWall = (): Promise<void> => setUp('Done1');

function setUp(mark: 'Done1' | 'Done2'): Promise<void> {
  // The page id itself is the key, so each wall has its own mark, while the agreement below holds
  // for all of them. Both are stored before the wall opens.
  persistent.set(wall.indexvalwall, mark);
  persistent.set('EulaAccept', 'Done');
  return showSaved(openWall);
}

/**
 * The form's taps and its blur handler name these operations as text, so renaming one means
 * changing that text too.
 */
const operations = {
  editProfilePicture_wallpost,
  myFunctionblur,
  updateInfo_wallpost,
  successFn_profile_WallPost,
  errorFn_profile_WallPost: errorFn,
  AcceptLicenceWall,
};

expose(operations);
