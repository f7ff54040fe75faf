/** The sign-ins of a user of the app for whom no member id is stored. */
import { keepMember } from '../../../accounts/sessionKeys';
import { text } from '../../../catalogue/quorvel_language';
import { call, expose } from '../../../platform/operations';
import { secrets } from '../../../platform/protectedStore';
import { appIdField, type ServiceField } from '../../../platform/service';
import { keptText } from '../../../platform/stores';
import { askSignIn } from '../../../shell/navigation/loginGate';
import { currentUser, isOfFacebook } from '../../../shell/start/userCheck';
import { tell, tellRefused, warn } from '../frame/alerts';
import { openSocial } from '../frame/screens';
import { askJson, textsIn } from '../frame/service';

const operations = { getsociallogin, loginsocial, callAccessSocial, sociallogin_fb_twitter };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

/**
 * The order matters: a user of Facebook may still have someone's `socialemail` stored, and must be
 * signed in by the Facebook address all the same. With neither kind of credentials the user is
 * asked to sign in.
 */
export async function getsociallogin(): Promise<void> {
  if (isOfFacebook()) return callAccessSocial(keptText('fbUserName'), currentUser());
  if (hasOwnCredentials()) return loginsocial();
  askSignIn();
  call('headerLoginFood');
}

/** The stored ones may be those of whoever had the phone before the present user. */
function hasOwnCredentials(): boolean {
  const login = keptText('socialemail');
  return !['', 'undefined'].includes(login) && ['', login].includes(currentUser());
}

const BLOCKED = 'This user has been blocked. Please contact to Administrator';
const WRONG = [
  'Invalid User name or password',
  'Invalid Credential',
  'Please enter correct Email or Password',
];

function loginsocial(): Promise<void> {
  const fields: ServiceField[] = [
    ['email', keptText('socialemail')],
    ['password', secrets.get('socialpassword') ?? ''],
  ];
  // The refusal hands back the alert instead of showing it, so that `signIn` can tell a refusal
  // from a message such as "Welcome", where it goes on to the id.
  return signIn(fields, (message) => {
    if (message === BLOCKED) return () => tell(message, text.alert_warning_socialapp);
    return WRONG.includes(message) && (() => warn(text.invalid_nameandpass_socialapp));
  });
}

/**
 * Set by `callAccessSocial` and read when `sociallogin_fb_twitter` builds its fields, so it has to
 * be set first.
 */
let nameofuser = '';

/** The host hands over a user of Facebook. */
function callAccessSocial(name: string, email: string): Promise<void> {
  nameofuser = name;
  return sociallogin_fb_twitter(email);
}

function sociallogin_fb_twitter(email: string): Promise<void> {
  const fields: ServiceField[] = [
    ['email', email],
    ['password', ''],
    ['type', 'social'],
    ['name', nameofuser],
  ];
  return signIn(
    fields,
    (message) => message !== '' && (() => warn(text.social_login_fb_twitter_msg_socialapp)),
  );
}

/** `refusal` gives the alert for a message that refuses the member. */
const signIn = (fields: ServiceField[], refusal: (message: string) => false | (() => void)): Promise<void> =>
  openSocial({
    // Missing values come out as empty text, so the checks below need no case for null.
    load: async () => textsIn(await askJson('signInJson', [appIdField(), ...fields]), ['msg', 'id', 'name']),
    draw({ msg, id, name }) {
      // Looked at before the id, because a blocked user's reply may carry an id as well.
      const refuse = refusal(msg);
      if (refuse) return refuse();
      if (id === '') return tellRefused();
      // The member is stored before `indexsocial` is called, so the network opens with its member
      // known.
      keepMember(id, name);
      return call('indexsocial');
    },
  });

expose(operations);
