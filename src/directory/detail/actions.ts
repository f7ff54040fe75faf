/** What a listing's rows and buttons hand to the host and to other modules. */
import { playAudio } from '../../media/audio/player';
import { webAddress, withoutFlag } from '../../platform/addresses';
import { elementsIn, sectionIn, textIn } from '../../platform/definition';
import { phoneNumberIn } from '../../platform/digits';
import { hostRequest, joinFields, toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { coverScreen } from '../../shell/navigation/way';
import { state } from '../../shell/state';
import { directoryHome } from '../frame/wayHome';

declare module '../../platform/operations' {
  interface Operations {
    MakeCall: typeof MakeCall;
    showServicePageEmail: typeof showServicePageEmail;
    showServicePage: typeof showServicePage;
    playAudioFromService: typeof playAudioFromService;
    shareDirectory: typeof shareDirectory;
    callFormBuilder: typeof callFormBuilder;
    openCouponCode: typeof openCouponCode;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    shareDirectory(title: string, links: string, body: string, call: string, picture: string): void;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The name that the player shows for a listing's own track. */
    customPlayListName: string;
  }
}

/** Of several numbers it dials the first that there is. */
function MakeCall(number: string): void {
  toaster.makeCall(number.split(',').map(phoneNumberIn).find(Boolean) ?? '');
}

function showServicePageEmail(address: string): void {
  hostRequest('showmailto:', withoutFlag(address));
}

/** The host's website view lies over the detail, whose header stays in sight. */
export function showServicePage(link: string): void {
  const address = encodeURI(joinFields([webAddress(link), false], '@@@@@'));
  // The phone's browser is another app: the back key has nothing to close here.
  if (address.includes('.pdf')) return toaster.openWebUrl(address);
  coverScreen();
  hostRequest('show', address);
}

/** A stream plays as it is. For a track and a feed the audio pages then give the player their list. */
function playAudioFromService(
  kind: 'custom' | 'soundrss' | 'rssfeed',
  address: string,
  playlistName = '',
): void {
  session.set('customPlayListName', playlistName);
  session.set('serviceAudioUrl', address);
  if (!checkNetworkConnection()) return;
  session.set('fromServicePage', 'true');
  playAudio({ url: address, type: 'customRadio', plsTypeValue: state.plsType });
  if (kind !== 'soundrss') call(kind, 0);
}

/** `detail` comes as `escape` writes it. */
function shareDirectory(
  image: string,
  header: string,
  description: string,
  _summary: string,
  detail: string,
  links: string,
  numbers: string,
): void {
  toaster.shareDirectory(
    `Directory Title : ${header}\n\nDirectory Description :  ${description}\n`,
    `Datasheet Url:${links}\n`,
    `Body: ${unescape(detail)}\n`,
    `Call now :${numbers}\n`,
    image,
  );
}

function callFormBuilder(
  formType: string,
  formId: string,
  formPageId: string,
  listId: string,
  _detailLevel: number,
): void {
  directoryHome(1);
  call('getFormIndexForService', formType, formId, formPageId, listId);
}

/** Shows the coupon of that code on the app's first coupon page, if there is one; of several the last. */
function openCouponCode(code: string): void {
  const coupons = elementsIn(sectionIn(state.masterData, 'coupon', 0), 'couponRecord');
  const position = coupons.map((coupon) => textIn(coupon, 'couponCode')).lastIndexOf(code);
  if (position < 0) return;
  directoryHome(1);
  call('coupon_view', 0, position);
}

expose({
  MakeCall,
  showServicePageEmail,
  showServicePage,
  playAudioFromService,
  shareDirectory,
  callFormBuilder,
  openCouponCode,
});
