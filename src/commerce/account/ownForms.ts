import { holdBusy } from '../../platform/busy';
import { type Content, html, type Markup } from '../../platform/markup';
import { pause } from '../../platform/pause';
import { appIdField, askService } from '../../platform/service';
import { checkNetworkConnection } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import { button, type Field, field, heading, screen } from '../../ui';
import { type ShownForm, shownForm } from '../addresses/shownForm';
import { flash, notice } from './notices';

/** The modules' own forms for signing up and for a forgotten password; the app's login page has its own. */

interface Step {
  label: string;
  tap: Markup;
}

export interface OwnForm {
  /** Where it is not the label of the button. */
  title?: string;
  send: Step;
  /** The ways to the other forms, each after its question. */
  links: readonly (Step & { question?: Content })[];
}

export const ownForm = (
  { title, send, links }: OwnForm,
  fields: readonly Field[],
  notices?: Markup,
): Markup =>
  screen({ classes: 'customer-form' }, [
    notices,
    heading(title ?? send.label),
    fields.map((parts) => field({ placeholder: String(parts.label), classes: 'named-above', ...parts })),
    button(send),
    links.map(({ question, label, tap }) => html`<p>${question} <a href="#" ${tap}>${label}</a></p>`),
  ]);

export type SignUpLabels = Record<'name' | 'email' | 'phone' | 'password' | 'again', string>;

const NEW_PASSWORD = { type: 'password', attributes: html`autocomplete="new-password"` } as const;

export const signUpForm = (form: OwnForm, labels: SignUpLabels): Markup =>
  ownForm(
    form,
    [
      { id: 'fname', label: labels.name, placeholder: `${labels.name} *`, required: true },
      { id: 'emailId', label: labels.email, placeholder: `${labels.email} *`, required: true, type: 'email' },
      { id: 'pNo', label: labels.phone, type: 'tel' },
      { id: 'pass', label: labels.password, required: true, ...NEW_PASSWORD },
      { id: 'cpass', label: labels.again, required: true, ...NEW_PASSWORD },
    ],
    html`${notice('cart-MSG', 'cart_error')}${notice('cart-MSG2', 'cart_success2')}`,
  );

export const typedSignUp = ({ value }: ShownForm): SignUpLabels => ({
  name: value('fname'),
  email: value('emailId'),
  phone: value('pNo'),
  password: value('pass'),
  again: value('cpass'),
});

export interface Registration {
  service: string;
  method: string;
  /** No form asks for one. */
  lastName?: string;
  /** The address has an account already. */
  taken(form: ShownForm): void;
  signIn(): void;
}

type NewCustomer = Omit<SignUpLabels, 'again'>;

export async function register(how: Registration, customer: NewCustomer): Promise<void> {
  if (!checkNetworkConnection()) return;
  const form = shownForm();
  // It lasts beyond the overlay: a second tap while the notice shows would be told that the address is taken.
  await sendOnce('customer registration', {
    quiet: true,
    async send(isHere) {
      const reply = await askRegistration(how, customer).finally(holdBusy());
      if (reply.split('_').length !== 2) return how.taken(form);
      flash(form.element('cart-MSG2'), 3000, 'Signup Successful');
      await pause(5000);
      // The form stays in its holder, to which the login page leads back.
      for (const id of ['pass', 'cpass']) form.clear(id);
      if (isHere()) how.signIn();
    },
  });
}

/** A reply of two parts, joined by "_", means that the customer is registered. */
export const askRegistration = (
  { service, method, lastName = '' }: Pick<Registration, 'service' | 'method' | 'lastName'>,
  { name, phone, email, password }: NewCustomer,
): Promise<string> =>
  askService({
    service,
    method,
    fields: [
      appIdField(),
      ['email', email],
      ['password', password],
      ['fname', name],
      ['lname', lastName],
      ['phone', phone],
    ],
  });

/** Has a new password mailed; `answered` hears whether the address has an account. */
export async function askNewPassword(email: string, answered: (isKnown: boolean) => void): Promise<void> {
  await sendOnce('new password', {
    async send() {
      const reply = await askService({
        service: 'app-user-soap',
        method: 'forgetPassword',
        fields: [appIdField(), ['email', email]],
      });
      answered(reply !== 'Not Exists' && reply !== 'NotExist');
    },
  });
}
