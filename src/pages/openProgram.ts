import { phoneNumberIn } from '../platform/digits';
import { hostRequest, toaster } from '../platform/host';
import '../shell/links/deeplink';
import { openCall } from '../shell/pageHelpers';

/** Opens an address in the phone's program for it: mail, telephone or another app. False for that of a website. */
export function openProgram(address: string): boolean {
  const [, scheme = '', rest = ''] = SCHEME.exec(address) ?? [];
  if (/^(?:|https?|javascript|data|file)$/i.test(scheme)) return false;
  if (/^mailto$/i.test(scheme)) hostRequest('showmailto:', rest.replace(/^\/\//, ''));
  else if (/^tel$/i.test(scheme)) openCall(phoneNumberIn(rest.replaceAll('%20', ' ')));
  else toaster.openDeepLinkURL(address.trim());
  return true;
}

/** A host with its port, such as "shop.example:8080", has none. */
const SCHEME = /^\s*([a-z][a-z\d+-]*):(.*)$/is;
