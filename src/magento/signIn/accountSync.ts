/** A shopper has two accounts, the service's and the store's. Whichever is missing is made, and the cart becomes his. */
import { makeWayFor } from '../../accounts/formerUser';
import { flash } from '../../commerce/account/notices';
import { askRegistration } from '../../commerce/account/ownForms';
import { askContact, bookOf } from '../../commerce/addresses/addressBook';
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { documentAt } from '../../commerce/service';
import { textIn } from '../../platform/definition';
import { call } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { appIdField, askService, type ServiceField } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText, persistent, session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { alertError, NOTICE_TIME } from '../frame/messages';
import { forgetDefaultAddresses, forgetStoreCustomer, isCurrentUser, storeCustomer } from '../store/customer';
import { alertMessage, isRefused, sendToStore, tellFault } from '../store/faults';
import { customerLink, hasLines, keepCustomerQuote, quoteCall } from '../store/quote';
import { idIn, recordOf, type StoreRecord } from '../store/replies';
import { logFailure, storeCall } from '../store/requests';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** What the service has said against the sign-in that is under way. */
    magentoLoginCheckMsg: 'wrong password' | 'DoesNotExistInQuor';
    /** The address of a sign-up that the service has taken and the store has not finished. */
    magentoUnfinishedSignUp: string;
  }
}

const INVALID = 'Invalid email id or password';

/** What one tap carries through its requests. */
interface Attempt {
  form: ShownForm;
  isHere(): boolean;
  /** As it was typed in a sign-up. */
  name?: string;
  /** It has made the store's customer, and must not make another. */
  hasCreated?: boolean;
}

const attemptHere = (): Attempt => ({ form: shownForm(), isHere: stayingHere() });

export const askUsers = (method: string, ...fields: ServiceField[]): Promise<string> =>
  askService({ service: 'app-user-soap', method, fields });

/** The sign-in: first the service's verdict, then the store's. */
export function checkMagentologin(email: string, password: string): Promise<void> {
  const attempt = attemptHere();
  return sendToStore('sign-in', async () => {
    const answer = await askUsers(
      'customerLogin',
      ['email', email],
      ['password', password],
      ['appid', persistent.get('applicationID')],
    );
    if (answer === 'NotExist') session.set('magentoLoginCheckMsg', 'DoesNotExistInQuor');
    else if (answer === 'wrong password') session.set('magentoLoginCheckMsg', answer);
    else {
      if (!isCustomerId(answer)) throw new Error('customerLogin has answered no verdict');
      session.remove('magentoLoginCheckMsg');
      session.set('Magentologincheck', '1');
    }
    await doMagentoLogin(email, password, attempt);
  });
}

/** One word with a digit. A text such as "Error" must not pass: it would let any password in. */
const isCustomerId = (answer: string): boolean => /^[\w-]+$/.test(answer.trim()) && /\d/.test(answer);

export async function doMagentoLogin(
  email: string,
  password: string,
  attempt: Attempt = attemptHere(),
): Promise<void> {
  const reply = await storeCall('mobile_customer.login', { email, password });
  if (isRefused(reply)) return;
  const verdict = session.get('magentoLoginCheckMsg');
  if (reply.pairs.length > 0) {
    keepCustomer({ email, ...recordOf(reply.pairs) });
    if (verdict === 'wrong password') {
      session.remove('magentoLoginCheckMsg');
      changePasswordMagento(email, password);
    } else if (verdict) register(keptText('customer_fname'), '', email, password, attempt).catch(logFailure);
    return createCustomerToCart(attempt);
  }
  if (reply.value === null) return alertMessage('Network problem.');
  if (reply.value === INVALID || verdict) {
    if (reply.value !== INVALID) session.remove('magentoLoginCheckMsg');
    return refuse(attempt, INVALID, 'loginpass', 'pass');
  }
  if (attempt.hasCreated) return tellFault(reply.value);
  // Only the service knows him.
  becomeUser(email);
  const [firstname] = await Promise.all([attempt.name ?? nameAtService(email), pause(1500)]);
  if (isCurrentUser(email))
    await magentoSignup(newCustomer(email, firstname, password, '1'), email, password, attempt);
}

/** Nothing of the store's customer before may pass to this user; a guest's cart does. */
function becomeUser(email: string): void {
  if (storeCustomer() && !isCurrentUser(email)) forgetStoreCustomer();
  makeWayFor(email);
  persistent.set('fooduserid', email);
  forgetDefaultAddresses();
}

function keepCustomer({ id, email, firstname, lastname }: StoreRecord & { email: string }): void {
  becomeUser(email);
  persistent.set('customer_email', email);
  if (id !== undefined) persistent.set('customer_id', id);
  if (firstname !== undefined) persistent.set('customer_fname', firstname);
  if (lastname !== undefined) persistent.set('customer_lname', lastname);
}

/** The store takes no customer without a first name: failing the service's, the address gives one. */
async function nameAtService(email: string): Promise<string> {
  const contact = await askContact(bookOf()).then(documentAt).catch(logFailure);
  return (contact && textIn(contact, 'name')) || email.replace(/@.*/, '');
}

function refuse({ form }: Attempt, message: string, ...fields: string[]): void {
  // First the focus: a dialog gives it back to where it was.
  for (const id of fields) form.element(id)?.focus();
  alertError(message);
}

/** The store has accepted this password, so the service shall too. */
export async function changePasswordMagento(email: string, password: string): Promise<void> {
  await askUsers('changePassword', appIdField(), ['email', email], ['password', password]).catch(logFailure);
}

/** The sign-up: first at the service, then at the store. */
export function userMagentoAdd(
  firstName: string,
  phone: string | undefined,
  email: string,
  password: string,
): Promise<void> {
  const attempt = attemptHere();
  return sendToStore('sign-in', async () => {
    session.remove('magentoLoginCheckMsg');
    // Asked a second time, the service would refuse his own address.
    if (session.get('magentoUnfinishedSignUp') === email)
      return doMagentoLogin(email, password, { ...attempt, name: firstName });
    if (!(await register(firstName, phone ?? '', email, password, attempt))) return;
    session.set('magentoUnfinishedSignUp', email);
    becomeUser(email);
    await magentoSignup(newCustomer(email, firstName, password, 1), email, password, attempt);
  });
}

async function register(
  name: string,
  phone: string,
  email: string,
  password: string,
  attempt: Attempt,
): Promise<boolean> {
  const answer = await askRegistration(
    { service: 'app-user-soap', method: 'customerRegistration' },
    { name, phone, email, password },
  );
  const isRegistered = answer.split('_').length === 2;
  if (!isRegistered) refuse(attempt, 'Email Id Already Registered', 'emailId', 'loginid');
  return isRegistered;
}

/** A sign-up sends the ids as numbers, a sign-in as texts. */
const newCustomer = (email: string, firstname: string, password: string, id: 1 | '1') => ({
  email,
  firstname,
  lastname: settings.magentoLastName,
  password,
  website_id: id,
  store_id: id,
  group_id: id,
});

/** Makes the store's customer and signs him in. */
export async function magentoSignup(
  customer: object,
  email: string,
  password: string,
  attempt: Attempt = attemptHere(),
): Promise<void> {
  const reply = await storeCall('mobile_customer.create', customer);
  if (reply.fault !== null) return alertMessage(reply.fault);
  if (reply.value === null) return alertMessage('Network problem.');
  if (reply.value === INVALID) return refuse(attempt, 'Please Enter Password', 'loginpass', 'pass');
  const id = idIn(reply);
  if (!id) return tellFault(reply.value);
  keepCustomer({ id, email });
  flash(attempt.form.element('cart-MSG2'), NOTICE_TIME, 'Signup Successful');
  await doMagentoLogin(email, password, { ...attempt, hasCreated: true });
}

/** Makes the cart the customer's, and shows him the store. */
export async function createCustomerToCart({ isHere }: Attempt = attemptHere()): Promise<void> {
  const customer = storeCustomer();
  const reply = await quoteCall('mobile_cart_customer.setcustomer', customerLink);
  if (customer !== storeCustomer()) return;
  if (keepCustomerQuote(reply)) {
    // He may have had lines in it before.
    if (!hasLines()) session.remove('magentocheckoutFlag');
  } else if (!isRefused(reply) && reply.value) tellFault(reply.value);
  session.remove('magentoUnfinishedSignUp');
  if (isHere()) call('ecomHomePageMagento');
}
