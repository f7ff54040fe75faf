/*
 * Shows the shop's account page, its page for a new password and its two policies. For the account
 * page `shopAccountForms` collects the wording, and `showShopAccount` builds the blocks from it,
 * shows them and then starts two further operations. Wording and drawing are apart, and both are
 * exported, so the same page can be shown with other texts.
 */
import { loginPageDesign } from '../../accounts/block/loginDesign';
import { changePasswordScreen } from '../../accounts/passwords/changePassword';
import { text } from '../../catalogue/quorvel_language';
import {
  type AccountForms,
  addressBlock,
  contactBlock,
  pictureBlock,
} from '../../commerce/account/accountForms';
import { notice } from '../../commerce/account/notices';
import { showPolicy } from '../../commerce/account/policies';
import { shippingToggle } from '../../commerce/addresses/addressForm';
import { SAVED_NOTICES } from '../../commerce/addresses/saveAddress';
import { markAccountPage } from '../../commerce/addresses/saveContact';
import { call, expose } from '../../platform/operations';
import { screen } from '../../ui';
import { shopAddressLabels } from './addressLabels';
import { shopModule } from './module';

declare module '../../platform/operations' {
  interface Operations {
    mcomSetting: typeof mcomSetting;
    createEcomNewPasswordPage: typeof createEcomNewPasswordPage;
    termsEcommerce: typeof termsEcommerce;
    PolicyEcommerce: typeof PolicyEcommerce;
  }
}

/** My Account: the contact and the two default addresses, each with a button of its own. */
function mcomSetting(): void {
  markAccountPage('ecom');
  showShopAccount(shopAccountForms());
}

/**
 * The saved sentences stand beside the forms because they fill notices of their own, placed ahead
 * of the address blocks.
 */
interface ShopAccountForms extends AccountForms {
  billingSaved: string;
  shippingSaved: string;
  /** The tick box for a shipping address of its own. */
  shipsElsewhere: string;
}

/**
 * `say` is what remains once the three forms are taken out: the two saved sentences and the label
 * of the tick box, which goes below the billing form as its `after`.
 */
export function showShopAccount({ contact, billing, shipping, ...say }: ShopAccountForms): void {
  shopModule.closeMenu();
  const page = [
    pictureBlock(),
    contactBlock(contact),
    notice(SAVED_NOTICES.Billing, 'cart_success', say.billingSaved),
    addressBlock('Billing', {
      ...billing,
      after: shippingToggle(say.shipsElsewhere),
    }),
    notice(SAVED_NOTICES.Shipping, 'cart_success', say.shippingSaved),
    addressBlock('Shipping', shipping),
  ];
  // Names the page's own class, so a second visit takes the place of an account page that is
  // already there.
  shopModule.show(screen({ classes: 'customer-account' }, page), { inPlaceOf: '.customer-account' });
  // Neither this call nor the next is awaited, so the function returns before anything that they
  // load has arrived.
  call('showContactInfoedit');
  call('getCountry', 'addressbook');
}

export function shopAccountForms(): ShopAccountForms {
  // The e-mail label comes after the spread and so wins over one of the same name. All three forms
  // share this one object, so changing it in place would change each of them.
  const labels = { ...shopAddressLabels(), email: text.email_id_mcom };
  const saved = text.iinformationupdatedssuccessfullygg_mcom;
  return {
    contact: {
      heading: text.contact_information_mcom,
      labels,
      button: text.update_contact_information_mcom,
      saved,
    },
    billing: { heading: text.billing_address_mcom, labels, button: text.update_billing_information_mcom },
    shipping: { heading: text.shipping_address_mcom, labels, button: text.update_shipping_information_mcom },
    billingSaved: text.billing_information_updated_successfully_mcom,
    shippingSaved: text.shipping_information_update_successfully_mcom,
    shipsElsewhere: text.shipping_address_different_from_billing_address_mcom,
  };
}

function createEcomNewPasswordPage(): void {
  shopModule.closeMenu();
  shopModule.show(changePasswordScreen('ECOMCHANEPASS'));
  // Runs once the password screen has been handed to `show`, not before.
  loginPageDesign();
}

const termsEcommerce = (): Promise<void> => showPolicy(shopModule, 'terms_and_conditions');

const PolicyEcommerce = (): Promise<void> => showPolicy(shopModule, 'privacy_policy');

expose({ mcomSetting, createEcomNewPasswordPage, termsEcommerce, PolicyEcommerce });
