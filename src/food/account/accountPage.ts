/*
 * Builds the food customer's account screens out of the forms that the commerce pages share.
 * `foodAccountForms` supplies the words, and `showForms` puts the chosen blocks on one screen that
 * takes the place of the last such screen. Once the forms are shown, further operations are called
 * by name. The full account demands a signed-in user, while `conatct_info` and `address_book` do
 * not check for one and can be given another module's forms.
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
import { showPolicy } from '../../commerce/account/policies';
import type { Address } from '../../commerce/addresses/address';
import { shippingToggle } from '../../commerce/addresses/addressForm';
import { markAccountPage } from '../../commerce/addresses/saveContact';
import { type Content, html, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';
import { heading, screen } from '../../ui';
import { foodModule } from './module';

declare module '../../platform/operations' {
  interface Operations {
    foodSetting: typeof foodSetting;
    createFoodNewPasswordPage: typeof createFoodNewPasswordPage;
    termsFood: typeof termsFood;
    policyFood: typeof policyFood;
    conatct_info: typeof conatct_info;
    address_book: typeof address_book;
  }
}

/** My Account. Food is delivered to the billing address, so the shipping form is there but never shown. */
function foodSetting(): void {
  markAccountPage('food');
  showFoodAccount(foodAccountForms());
}

/**
 * Takes the forms as an argument, so a caller can show the same account with other words.
 */
export function showFoodAccount({ contact, billing, shipping }: AccountForms): void {
  foodModule.closeMenu();
  // Set before the user is checked, so the value is `0` also for a guest who is sent to the login.
  session.set('foodcheckout', '0');
  if (!currentUser()) return call('loginFood');
  // The toggle stands after the billing form but is itself given `hidden`, in keeping with the
  // shipping form below.
  const toggle = shippingToggle(text.shipping_address_different_from_billing_address_food, html`hidden`);
  showForms([
    pictureBlock({ label: text.edit_food, tap: tap('image_uploadFromDevicefood') }),
    contactBlock(contact),
    addressBlock('Billing', { ...billing, after: toggle }),
    addressBlock('Shipping', { ...shipping, hidden: true }),
  ]);
  // The two calls belong to the contact form and the addresses: `conatct_info` makes only the
  // first, `address_book` only the second. They follow `showForms`, so the forms are drawn before
  // they run.
  call('showContactInfoedit');
  call('getCountry', 'addressbook');
}

/**
 * The selector in `inPlaceOf` repeats the class of the screen. If one changes, the other must too,
 * or the earlier account screen is no longer found.
 */
const showForms = (forms: Content): void =>
  foodModule.show(screen({ classes: 'customer-account' }, forms), { inPlaceOf: '.customer-account' });

/**
 * A function and not a constant, so the words are read from `text` each time the forms are built,
 * not when the module loads.
 */
export function foodAccountForms(): AccountForms {
  const phoneNumber = `${text.telephone_mcom} No`;
  // The billing form takes these labels as they are; the shipping form spreads them and then
  // replaces phone, address and zip. The replacements must stay after the spread to win.
  const labels: Address = {
    name: text.name_mcom,
    phone: text.phone_mcom,
    address: text.sstreetaaddressggg_mcom,
    city: text.city_mcom,
    state: text.state_province_mcom,
    zip: text.zzipppostalcodegg_mcom,
    country: text.country_food,
  };
  // Hints that more than one form uses.
  const [name, phone, zip] = [text.name_food, text.telephone_food, text.zip_postal_code_food];
  return {
    contact: {
      heading: text.contact_information_food,
      labels: { name: text.name_mcom, email: text.eeemailaaddressggg_mcom, phone: phoneNumber },
      hints: { name, email: text.email_id_food, phone },
      button: text.personal_information_food,
      saved: 'Information Updated Successfully.',
    },
    billing: {
      heading: text.billing_address_food,
      labels,
      hints: {
        name,
        phone,
        address: text.address_food,
        city: text.city_food,
        state: text.state_province_food,
        zip,
      },
      button: text.billing_address_food,
    },
    shipping: {
      heading: text.shipping_address_food,
      labels: {
        ...labels,
        phone: phoneNumber,
        address: text.sstreetaaddressgg_mcom,
        zip: text.zip_postal_code_mcom,
      },
      hints: {
        name: 'Name',
        phone: 'Telephone No',
        address: 'Street Address',
        city: 'Enter Your City',
        state: 'Enter State/Province',
        zip,
      },
      button: text.shipping_address_food,
    },
  };
}

function createFoodNewPasswordPage(): void {
  foodModule.closeMenu();
  foodModule.show(changePasswordScreen('FOODORDERCHANGEPASS'));
  // Comes after the screen is shown, as the last step.
  loginPageDesign();
}

const termsFood = (): Promise<void> => showPolicy(foodModule, 'terms_and_conditions');

const policyFood = (): Promise<void> => showPolicy(foodModule, 'privacy_policy');

/** The contact form alone, for the account of either module. No menu leads here. */
export function conatct_info(module: string, { contact } = foodAccountForms(), title?: string): void {
  // Kept before the forms are drawn, and it stays after this screen has gone, until one of these
  // two functions writes another module.
  persistent.set('payTypeFoodOrEcom', module);
  // The spread copies the contact form's words and changes only the button, so the caller's object
  // stays as it was. Without a title there is no heading.
  showForms([title && heading(title), contactBlock({ ...contact, button: 'Save' })]);
  call('showContactInfoedit');
}

/** As `conatct_info`, with the two addresses. */
export function address_book(
  module: string,
  { billing, shipping } = foodAccountForms(),
  title?: string,
): void {
  persistent.set('payTypeFoodOrEcom', module);
  // Unlike on the account page, the shipping form is not hidden here, and no toggle goes with it.
  showForms([
    title && heading(title),
    addressBlock('Billing', { ...billing, button: 'Save' }),
    addressBlock('Shipping', { ...shipping, button: 'Save' }),
  ]);
  call('getCountry', 'addressbook');
}

expose({ foodSetting, createFoodNewPasswordPage, termsFood, policyFood, conatct_info, address_book });
