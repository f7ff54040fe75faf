import { html, type Markup } from '../platform/markup';
import { exposeValues } from '../platform/operations';
import { keptText } from '../platform/stores';

type Display = 'block' | 'none';

/** What food ordering and the shop remember as long as the page lives. */
const initial = () => ({
  appid: '',
  /** "GMT" and the phone's offset, such as "GMT+0530". */
  localtimezone: '',
  appName: keptText('AppName'),
  primaryButtonBgColor: '',
  /** The service's address. Nothing here reads it. */
  CONSTANTIMAGEURL: '',

  // The customer
  /** Whether the menus show the account's entries, and the entry that signs in. */
  accountDispl: 'block' as Display,
  loginDispl: 'block' as Display,
  /** "1" once the sign-in to food ordering was sent or has succeeded. */
  loginstatusfood: '0' as '0' | '1',
  /** The same for the shop. */
  alreadyLoggedIn: false,
  /** The `autoLogin` texts of the food page and of the whole app. */
  foodautologin: '',
  mainautologin: '',

  // The header bars
  foodHeader: html`` as Markup,
  ecomHeader: html`` as Markup,
  /** The level of the screen that each was drawn for last. */
  foodpagelable: '' as number | '',
  foodpagelableecom: '' as number | '',

  // The product that is shown: one position for each of its options
  option_id: [] as string[],
  option_title: [] as string[],
  option_req: [] as string[],
  /** "1" when the customer has the product on his wish list. */
  saveWishList: '',
  /** Ids and pictures of the shop's featured products. */
  fProductID: [] as string[],
  fProductImage: [] as string[],

  // Cart and checkout
  /** The slot numbers of the lines that the cart has drawn last. */
  cartItemsArray: [] as number[],
  /** The subtotal of the food cart. */
  grandTotal: 0,
  /** Counts the drawings of the food checkout. */
  first: 1,
  /** The stores of food ordering. */
  storeaddressList: [] as string[],
  storeaddressLat: [] as string[],
  storeaddressLong: [] as string[],
  /** From the delivery address to the store, in a straight line. */
  finaldistance: '',
  /** When the stores open, and for how long; then the same for their customer service. */
  storeOpenTimearryview: [] as string[],
  storeWorkingTimearryview: [] as string[],
  storeOperactiontOpenTimearryview: [] as string[],
  storeOperactiontWorkingTionimearryview: [] as string[],

  // Payment
  /** Whether the payment that the host has in hand is PayU's, and not PayPal's. */
  isFromPayUPayment: false,
  /** Whether Stripe's tab is open on the payment screen, of food ordering and of the shop. */
  stripeCheckfood: false,
  stripeCheck: false,
});

export const commerce = initial();
exposeValues(commerce);

/** Back to the values of a freshly loaded page. */
export const resetCommerce = (): void => void Object.assign(commerce, initial());

/** Sets the menus to a customer who is signed in, or to a guest. */
export function setMenuEntries(signedIn: boolean): void {
  commerce.accountDispl = signedIn ? 'block' : 'none';
  commerce.loginDispl = signedIn ? 'none' : 'block';
}
