/**
 * Operations that are called by name from a room which may not import theirs, and the entry functions of all page
 * types. The room that owns one exposes it with this signature.
 */
import type { Markup } from '../platform/markup';
import type { EntryFunction } from './pageTypes';

type EntryFunctions = Record<Exclude<EntryFunction, 'getsocialapp'>, (indexval: number) => void>;

declare module '../platform/operations' {
  interface Operations extends EntryFunctions {
    // Home screen
    getIndexData: () => void;
    openIndexPage: () => void;
    /** Opens or shuts the slide menu. */
    checkSliderPosition: () => void;
    createHomeHeader: () => void;
    handleOrientationForViews: () => void;
    handleOrientation: () => void;
    callOnOrientation: () => void;

    /** The social network has no section of its own: a return to it passes the empty text. */
    getsocialapp: (indexval: number | '') => void;
    /** Follows every change of `userid`. */
    forgetMember: () => void;

    // Accounts
    getLoginPage: () => Markup;
    loginPageDetails: () => void;
    checkRegisterOption: () => void;
    loginInnerPages: () => void;
    logoutFromApp: () => void;
    forgetUser: () => void;
    Sign: () => void;
    showLoginPage: () => void;
    fblogin: () => void;
    freeSignup: () => void;
    resetpass: () => void;
    signup: () => void;
    resendEmail: () => void;
    ConfirmVerfication: () => void;
    removeFocusall: (field: HTMLElement) => void;

    // Pages
    openWebPage: (link: string, pageLevel?: number | string) => void;
    openInnerWebsite: (
      link: string,
      authenticationCheck?: string,
      navigationCheck?: string,
      flagForBrowserOpen?: string,
    ) => void;

    // Food ordering, shop and payments
    home: (fromlogout?: string | number) => void;
    homeecom: () => void;
    /** Leads from the login page back to the screen of food ordering or the shop that opened it; false on any other page. */
    leaveCustomerSignIn: () => void;
    /** Follows every logout. */
    forgetCustomer: () => void;
    resetEcomHeader: (pageNo?: number) => void;
    paymentSuccess: () => void;

    // Directory and news
    HomeDirectory: () => void;
    resetDirectoryHeader: () => void;
    getLocalCords: () => void;
    /** A listing names a coupon of the app's coupon pages. */
    coupon_view: (index: number, dataIndex: number) => void;
    homeNews: () => void;
    resetNewsHeader: () => void;
    readUnread_news: (id: string) => void;

    // Notes and e-books
    saveNotes: () => void;
    editNotes: (ref: string) => void;
    bookmark: () => void;
  }
}
