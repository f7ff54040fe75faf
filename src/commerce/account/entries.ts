/** The customer's operations that menus and checkouts call by name, until they are built. */
import type { ShownForm } from '../addresses/shownForm';

/**
 * The type-only import above makes this file a module, so the block merges into the existing
 * `Operations` interface instead of declaring a new module in its place. Nothing here exists at
 * run time: a signature lets a call by name compile, but the function behind it still has to be
 * exposed elsewhere.
 */
declare module '../../platform/operations' {
  interface Operations {
    showBillingShippingedit: (value: string, form?: ShownForm) => void;
    showContactInfoedit: () => void;
    loginFood: () => void;
    /**
     * Declared as `void`, so the types give a caller no promise to wait for.
     */
    checklogin: (emailid: string, pass: string) => void;
    logout: () => void;
    goToHomePageFood: () => void;
    goHome: () => void;
    foodSetting: () => void;
    createFoodNewPasswordPage: () => void;
    myOrders: () => void;
    termsFood: () => void;
    policyFood: () => void;
    showReviewListfood: (productId: string) => void;
    showMorefood: () => void;
    loginEcommerce: () => void;
    /** Draws the shop home however it ends. */
    checkEcomlogin: (email: string, password: string) => void;
    ecomLogout: () => void;
    mcomSetting: () => void;
    mcomNotifications: () => void;
    createEcomNewPasswordPage: () => void;
    image_uploadFromDevice: () => void;
    myOrdersEcom: () => void;
    termsEcommerce: () => void;
    PolicyEcommerce: () => void;
    showReviewList: (productId: string) => void;
    addLikes: (productId: string, heart: HTMLElement) => void;
    showWishListProducts: () => void;
  }
}
