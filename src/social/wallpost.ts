/** The community wall: its entry, and the check of who is at the door. */
import { text } from '../catalogue/quorvel_language';
import { textIn } from '../platform/definition';
import { hostRequest } from '../platform/host';
import { expose } from '../platform/operations';
import { askService } from '../platform/service';
import { keptText, persistent } from '../platform/stores';
import { checkNetworkConnection } from '../shell/alerts';
import { restoreLanguage } from '../shell/language';
import { loadScreen } from '../shell/loadScreen';
import { pageSection } from '../shell/pageTypes';
import './wall/detail';
import { type Identity, identityAt, SERVICE, takeOver, tell, wall, warnOfError } from './wall/identity';
import './wall/likes';
import { showFirstPage } from './wall/list';
import './wall/posting';
import { editProfilePicture_wallpost, profileScreen } from './wall/profile';
import { type WallUser, wallUserIn } from './wall/records';
import './wall/reports';

declare module '../platform/operations' {
  interface Operations {
    devicetokenwall: typeof devicetokenwall;
    editprofile_from_wall: typeof editprofile_from_wall;
  }
}

/** The wall that was asked for last. */
let entering: Identity = wall;

export async function getWallPost(indexval: number | string): Promise<void> {
  restoreLanguage();
  entering = identityAt(indexval, textIn(pageSection('socialwall', indexval), 'socialPageId'));
  if (checkNetworkConnection()) await devicetokenwall(keptText('deviceUUID'));
}

/** Leads to the posts, or to the profile screen when this device is not set up for the wall. */
async function devicetokenwall(deviceId: string): Promise<void> {
  if (!deviceId) return warnOfError();
  setTimeout(() => hostRequest('iad:', 'hide'), 1000);
  const who = { ...entering, device_Token: deviceId };
  const isSetUp = keptText(who.indexvalwall) !== '';
  await loadScreen({
    load: () => askUser(who),
    failed: warnOfError,
    draw({ msg, image, name }) {
      if (msg === 'Blocked User') return tell(`${text.youhavebeenblocked_wallpost}!`);
      const known = msg === null;
      const user = known ? { ...who, Image_url_wallpost: image, userName_wallpost: name } : who;
      if (isSetUp) return showFirstPage(user);
      takeOver(user);
      editProfilePicture_wallpost(known);
    },
  });
}

const askUser = (who: Identity): Promise<WallUser> =>
  askService({
    service: SERVICE,
    method: 'getUser',
    fields: [
      ['appId', keptText('applicationID')],
      ['pageId', who.indexvalwall],
      ['deviceId', who.device_Token],
    ],
  }).then(wallUserIn);

/** The tap on the profile box. The device is not set up for this wall until the profile is saved again. */
function editprofile_from_wall(): Promise<void> {
  profileScreen.flagforeditprofile = 1;
  persistent.remove(wall.indexvalwall);
  return getWallPost(wall.indexval);
}

expose({ getWallPost, devicetokenwall, editprofile_from_wall });
