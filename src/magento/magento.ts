/** The client of a Magento store: an extra script, which a host may load after the runtime. */
import { exposer } from '../platform/operations';
import { PAGE_SHOWN } from '../platform/pages';
import {
  address_bookMagento,
  updateMagentoDefaultBilling,
  updateMagentoDefaultShipping,
} from './account/addressBook';
import { showBillingShippinginfoMagento } from './account/addressList';
import { setCustomerAddress } from './account/addressRecords';
import { createCountryList, getCountry, loadCountryList } from './account/countries';
import {
  conatct_infoMagento,
  logoutMagento,
  MyaccountMagento,
  showContactInfoMagento,
  updateMagentoPesonalInformation,
} from './account/dashboard';
import { addToCartMagento, cart_addMagento, failAddToCart, successAddToCart } from './cart/adding';
import {
  bindeditCartMagento,
  cart_viewMagento,
  deleteFromCartMagento,
  getCartList,
  hideeditOnCartMagento,
  leaveCartMagento,
  showeditOnCartmagento,
} from './cart/cartScreen';
import { addOrderMagento, checkout_viewMagento, PayNowMagento } from './cart/checkout';
import { coupon_Magento, getMagentoDiscountCoupon } from './cart/coupon';
import { setLineMagento, sliderMinusButton, sliderPlusButton, typedLineMagento } from './cart/lines';
import { getecomDiscount, getecomtax } from './cart/lookUps';
import { getMagentoDeliveryCharges, getTotalCartPrice } from './cart/totals';
import {
  detailDropDownLabelChange,
  openDetailPageMagento,
  product_detailsMagento,
  showProductdetailsmagento,
} from './catalogue/detail';
import {
  ecomHomePageMagento,
  listNewProductsMagento,
  mainPageMagento,
  openListPageMagento,
  toggleCategoriesMagento,
  viewAllCategoriesMagento,
  viewNewproductsMagento,
} from './catalogue/home';
import {
  listSearchResult,
  openSearchProduct,
  product_PageMagento,
  searchProducts,
  showProducts,
} from './catalogue/listPage';
import {
  minusButton,
  plusButtonMagento,
  slidQuantityMagento,
  typedQuantityMagento,
} from './catalogue/quantity';
import { refreshEntries } from './frame/menu';
import { HomeEcom, PolicyEcomMagento, termsEcomMagento } from './frame/screens';
import {
  changePasswordMagento,
  checkMagentologin,
  createCustomerToCart,
  doMagentoLogin,
  magentoSignup,
  userMagentoAdd,
} from './signIn/accountSync';
import {
  addMagentoUser,
  checkMagentoUserLogin,
  ecomForgotPassView,
  loginEcommerceMagento,
  magentoSignUpView,
  sendEcomPassword,
} from './signIn/forms';
import { getMagentoView, getQuoteIdMagento, magento } from './store/entry';
import { alertMessage } from './store/faults';

/**
 * The keys are what the rest of the client calls by: screens name them as text, as in
 * tap('cart_viewMagento'), and createCustomerToCart reaches the home page through
 * call('ecomHomePageMagento') without importing it. Most keys are shorthand, so renaming an
 * imported function renames its operation too, and the texts that name it have to change with it.
 * Where key and function differ, the key counts: the search field submits to
 * openSearchProductMagento, which runs openSearchProduct. A new handler needs an entry here before
 * a screen can name it.
 */
const operations = {
  getMagentoView,
  getQuoteIdMagento,
  magento,
  alertMessage,
  HomeEcom,
  termsEcomMagento,
  PolicyEcomMagento,
  ecomHomePageMagento,
  mainPageMagento,
  toggleCategoriesMagento,
  viewAllCategoriesMagento,
  openListPageMagento,
  viewNewproductsMagento,
  listNewProductsMagento,
  product_PageMagento,
  showProducts,
  openDetailPageMagento,
  product_detailsMagento,
  showProductdetailsmagento,
  detailDropDownLabelChange,
  plusButtonMagento,
  minusButton,
  typedQuantityMagento,
  slidQuantityMagento,
  cart_addMagento,
  addToCartMagento,
  successAddToCart,
  failAddToCart,
  cart_viewMagento,
  getCartList,
  showeditOnCartmagento,
  hideeditOnCartMagento,
  deleteFromCartMagento,
  bindeditCartMagento,
  leaveCartMagento,
  setLineMagento,
  sliderMinusButton,
  sliderPlusButton,
  typedLineMagento,
  getMagentoDeliveryCharges,
  getTotalCartPrice,
  coupon_Magento,
  getMagentoDiscountCoupon,
  checkout_viewMagento,
  PayNowMagento,
  addOrderMagento,
  MyaccountMagento,
  showContactInfoMagento,
  conatct_infoMagento,
  updateMagentoPesonalInformation,
  logoutMagento,
  showBillingShippinginfoMagento,
  address_bookMagento,
  updateMagentoDefaultBilling,
  updateMagentoDefaultShipping,
  setCustomerAddress,
  loadCountryList,
  createCountryList,
  checkMagentologin,
  doMagentoLogin,
  changePasswordMagento,
  userMagentoAdd,
  magentoSignup,
  createCustomerToCart,
  loginEcommerceMagento,
  checkMagentoUserLogin,
  magentoSignUpView,
  addMagentoUser,

  // The app's own shop has operations of these names, and keeps them.
  openSearchProductMagento: openSearchProduct,
  searchProductsMagento: searchProducts,
  listSearchResultMagento: listSearchResult,
  getecomDiscountMagento: getecomDiscount,
  getecomtaxMagento: getecomtax,
  getCountryMagento: getCountry,
  ecomForgotPassViewMagento: ecomForgotPassView,
  sendEcomPasswordMagento: sendEcomPassword,
};

/** The entry is declared with the page types. */
type MagentoOperations = Omit<typeof operations, 'getMagentoView'>;

/**
 * Adds the table's keys and signatures to the shared Operations interface, for the type checker
 * alone; nothing of it runs. As the type is taken from the object itself, a new entry above is
 * declared here without further work, and a changed parameter shows up wherever the interface is
 * used. An interface can extend the alias because its keys are known; the body stays empty as it
 * has nothing to add.
 */
declare module '../platform/operations' {
  interface Operations extends MagentoOperations {}
}

// Runs as the module loads, when the imports have been evaluated. It has to stay below the table:
// a const that is read before its own line throws. The first call gives the function that takes
// the table, the second hands it over. The listener after it is never removed and so lasts as long
// as the document. It may hear of pages that are not the store's, which refreshEntries passes over
// by itself, and it makes no use of the event it is given.
exposer()(operations);
// The back key shows a screen as it was drawn, perhaps before the cart had lines.
document.addEventListener(PAGE_SHOWN, refreshEntries);
