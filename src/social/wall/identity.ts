/** Who the user is on which wall, and how the wall's service is asked. Nobody signs in: the device is the user. */
import { text } from '../../catalogue/quorvel_language';
import { nativeAlert } from '../../platform/dialogs';
import { askService, type ServiceField } from '../../platform/service';
import { keptText, persistent, session } from '../../platform/stores';
import { alertDismissed } from '../../shell/alerts';

/** The id of a wall at the service. As it stands, it is also the key that says that this device is set up for it. */
type PageId = string & { readonly of: 'wall' };

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "Done1" after the agreement, "Done2" after a profile that was saved later. */
    [setUp: PageId]: string;
    [screenName: `globalusername${string}`]: string;
    /** "Done" once the agreement is accepted, for every wall of the app. */
    EulaAccept: string;
    /** The picture that was picked on the profile screen. */
    local_imageURI_wallpost: string;
    /** "Done" while the profile screen holds a picture. */
    Image_selection: string;
  }
  interface SessionKeys {
    /** The `indexval` of the open wall's section. */
    indexValue: string;
  }
}

export interface Identity {
  /** Of the wall's section. */
  indexval: number | string;
  /** The page id, whatever its name says. */
  indexvalwall: PageId;
  /** The device id, not the push token. */
  device_Token: string;
  /** As the service knows the user; empty again once a picture is picked. */
  Image_url_wallpost: string;
  userName_wallpost: string;
}

export const identityAt = (indexval: number | string, pageId: string): Identity => ({
  indexval,
  indexvalwall: pageId as PageId,
  device_Token: '',
  Image_url_wallpost: '',
  userName_wallpost: '',
});

/** That of the wall whose screens are drawn. */
export const wall: Identity = identityAt(0, '');

/** Only as a wall's own screen is drawn: after a refused entry the former wall is still seen, and takes the posts. */
export function takeOver(entered: Identity): void {
  if (entered === wall) return;
  Object.assign(wall, entered);
  session.set('indexValue', String(entered.indexval));
  persistent.set('local_imageURI_wallpost', '');
  persistent.set('Image_selection', '');
}

export const SERVICE = 'socialwall-soap';

/** For everything but the user's own record, whose fields come in other orders. */
export const askWall = (method: string, fields: readonly ServiceField[], who = wall): Promise<string> =>
  askService({
    service: SERVICE,
    method,
    fields: [
      ['deviceId', who.device_Token],
      ['appId', keptText('applicationID')],
      ['pageId', who.indexvalwall],
      ...fields,
    ],
  });

/** What both uploads begin with. */
export const uploadFields = () => ({
  appId: keptText('applicationID'),
  deviceId: wall.device_Token,
  pageId: wall.indexvalwall,
});

export const tell = (message: string, title = text.message_wallpost): void =>
  nativeAlert(message, title, text.ok_wallpost, alertDismissed);

export const warnOfError = (): void => tell(text.messagesome_wallpost, text.warning_wallpost);
