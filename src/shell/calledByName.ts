/**
 * Operations of the rooms above the shell that the shell and the start pages call by name. The room that
 * builds one exposes it with this signature; until then the call does nothing.
 */
import type { Markup } from '../platform/markup';
import type { EntryFunction } from './pageTypes';

type EntryFunctions = Record<EntryFunction, (indexval: number) => void>;

declare module '../platform/operations' {
  interface Operations extends EntryFunctions {
    // Home screen
    getIndexData: () => void;
    openIndexPage: () => void;
    createHomeHeader: () => void;
    handleOrientationForViews: () => void;
    handleOrientation: () => void;
    callOnOrientation: () => void;

    // Accounts
    getLoginPage: () => Markup;
    loginPageDetails: () => void;
    checkRegisterOption: () => void;
    loginInnerPages: () => void;
    logoutFromApp: () => void;
    Sign: () => void;
    showLoginPage: () => void;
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
    home: (fromlogout?: string) => void;
    homeecom: () => void;
    resetEcomHeader: (pageNo?: number) => void;
    paymentSuccess: () => void;

    // Directory and news
    HomeDirectory: () => void;
    resetDirectoryHeader: () => void;
    getLocalCords: () => void;
    homeNews: () => void;
    resetNewsHeader: () => void;
    readUnread_news: (id: string) => void;

    // Notes and e-books
    saveNotes: () => void;
    editNotes: (ref: string) => void;
    bookmark: () => void;
  }
}
