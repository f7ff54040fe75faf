import { call } from '../platform/operations';
import { keptText, persistent } from '../platform/stores';
import { isSameUser } from '../shell/start/userCheck';

/**
 * The stored keys of the signed-in user. `fooduserid`, the user himself, is declared with the user check of the start,
 * which also tells `currentUser()`. Passwords stand in the protected stores only.
 */
declare module '../platform/stores' {
  interface PersistentKeys {
    /** The user's number at the user service. */
    userid: string;
    /** The same, for a change of the password; absent for a user who came in without one. */
    userIdForAdvanceLogin: string;
    /** The phone number of the account. */
    signUpcontact: string;
    /** The user's name, as the sign-in gave it. */
    sNUserName: string;
    LOGINUSERNAME: string;
    /** The e-mail address for the social network's own sign-in. */
    socialemail: string;
    /** Whose points card is shown. The address is all that the card asks for, so a refused sign-in never writes it. */
    loyalityCardUserEmail: string;

    // The sign-ins of the modules
    /** The shop's, food ordering's and the directory's: the address, or "1"; the text "null" after a sign-out. */
    isLogin: string;
    userName: string;
    ecomuserid: string;
    /** The customer's number at the shop or at food ordering. */
    foodEcomUserId: string;
    /** Where a user of the directory lives. */
    userLocation: string;
    newsuserid: string;
    /** The reader's number at the news service. */
    user_id: string;
    /** The address of the user's picture; empty for none. */
    uProfilePic: string;

    // Facebook
    /** The user's id at Facebook, from its last answer until the next sign-out. */
    fbId: string;
    /** Name and address of a sign-in through Facebook that is under way. */
    fbuserName: string;
    fbemailId: string;
    /** "FB" from the start of a sign-up through Facebook until the next sign-out. */
    SignUp: string;
  }
  interface SessionKeys {
    /** "true" once a page has asked for a sign-in: from then on every sign-in returns to `pageIndex`. */
    fromInnerPages: string;
    /** The address of the registration just sent, for the sign-in that follows it. */
    emailforautologin: string;
  }
}

declare module '../platform/protectedStore' {
  interface ProtectedKeys {
    /** The password for the social network's own sign-in. */
    socialpassword: string;
    /** The password of the registration just sent; lives until the app is closed. */
    passwordforautologin: string;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** The address that the host keeps for the loyalty card and the newsstand. Left there, it would sign its user in again. */
    getloyalityEmail(): string;
    setloyalityEmail(email: string): void;
  }
}

/**
 * The only place that writes `userid`. The name goes with the number, because the social network lets whoever bears a
 * post's name delete it; and what it holds of the member before is forgotten.
 */
export function keepMember(id: string, name = ''): void {
  const isAnother = id !== persistent.get('userid');
  persistent.set('userid', id);
  persistent.set('sNUserName', name);
  if (isAnother) call('forgetMember');
}

/** The points card enrols who is signed in without a tap, by the kept name and number: those of the user before must go. */
export function keepCardHolder(email: string): void {
  const isOwn = (key: 'loyalityCardUserEmail' | 'profileEmail') => isSameUser(keptText(key), email);
  if (keptText('loyalityCardUserEmail') && !isOwn('loyalityCardUserEmail')) {
    persistent.remove('profilePhoneNo');
    // A sign-up has just written the new user's name.
    if (!isOwn('profileEmail')) persistent.remove('profileName');
  }
  persistent.set('loyalityCardUserEmail', email);
}
