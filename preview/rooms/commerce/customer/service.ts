/** The stand-in service's customers: their accounts, address books, past orders, reviews and wishlists. */
import { multipartFields, type PathHandler, type ServiceMethod } from '../../../service/handlers';
import { documentOf, record } from '../../../service/xml';
import { accountOf } from '../../accounts/users';
import { addressBook, forgetPassword, register, signIn } from './accounts';
import { orderHistory } from './history';
import { reviews, wishlist } from './opinions';

/**
 * Keyed by the identifier in the request. The first entry is the page's name, and each one after
 * it a heading with its text.
 */
const POLICIES: Record<string, [name: string, ...parts: [heading: string, text: string][]]> = {
  terms_and_conditions: [
    'Our terms',
    [
      'Ordering',
      'An order stands once we have confirmed it. If something has sold out meanwhile, we call you before we pack the rest.',
    ],
    [
      'Getting it to you',
      'We cycle food around the harbour quarter during opening hours. Parcels leave the roastery within two working days.',
    ],
    [
      'Returns',
      'Unused cups and brewers can come back within 30 days. If food or beans disappoint you, tell us and we make it right.',
    ],
  ],
  privacy_policy: [
    'Your privacy',
    [
      'What we keep',
      'Your name, addresses and orders, so that we can deliver and you can order again. We never keep card numbers.',
    ],
    [
      'Who sees it',
      'Our staff, the courier and the payment service that you choose. Write to us and we delete your account.',
    ],
  ],
};

const policy: ServiceMethod = ({ identifire = '' }, world) => {
  // An unknown identifier leaves the name empty and no parts, so the answer is still a well-formed
  // document, only without content.
  const [name = '', ...parts] = POLICIES[identifire] ?? [];
  const content = parts.map(([heading, text]) => `<h3>${heading}</h3><p>${text}</p>`).join('');
  // The CDATA section lets the page's HTML travel as plain text, so the XML parser doesn't take
  // its headings and paragraphs for elements. The policy texts must not contain the sequence that
  // closes such a section.
  return documentOf(world, [record('product', { name }, `<content><![CDATA[${content}]]></content>`)]);
};

/**
 * Both services run the same code under their own method names, and the names must match to the
 * letter: the two address calls differ only in the case of "Xml". Where spreads share a name, the
 * later one wins. Wishlist and sign-in belong to the shop alone, while registering is also offered
 * by the app's user service.
 */
export const services = {
  'food-soap': {
    ...addressBook('foodContactInfoXml', 'foodAddressBookXml', 'foodCustomerProfile', 'foodMyAccount'),
    ...orderHistory('food', 'foodOrderListDetailXml', 'foodOrderProductDetail', 'billingShippingXml'),
    ...reviews('foodreviewDetail'),
    foodCmsXml: policy,
  },
  'ecomm-soap': {
    ...addressBook(
      'ecommContactInfoXml',
      'ecommDefaultAddressBookXml',
      'ecommCustomerProfile',
      'ecommMyAccount',
    ),
    ...orderHistory('shop', 'ecommOrderListDetailNewXml', 'ecommOrderProductDetail', 'billingShippingXML'),
    ...reviews('reviewDetail'),
    ...wishlist,
    EcommUserLogin: signIn,
    ecommCustomerRegistration: register,
    ecommCmsXml: policy,
  },
  'app-user-soap': { customerRegistration: register, forgetPassword },
};

/** The picture itself isn't kept. */
const takePicture: PathHandler = (body, world) =>
  accountOf(world, Object.fromEntries(multipartFields(body)).emailId) ? 'success' : 'failure';

/**
 * The upload is a multipart form. Only its emailId is read, and the answer is "success" if an
 * account goes by it.
 */
export const paths = { 'ecommerce/upload-user-image': takePicture };
