import { onTestFinished, vi } from 'vitest';
import { loginPageDetails } from '../../src/accounts/loginPage';
import { signup } from '../../src/accounts/signUp/signUpPage';
import type { FormField } from '../../src/forms/fields/formFields';
import { activePage, showPage } from '../../src/platform/pages';
import { persistent } from '../../src/platform/stores';
import { state } from '../../src/shell/state';
import { smallDefinition } from '../definition';
import { type Phone, startPhone, until } from '../phone';

export interface SignUpPhone extends Phone {
  /** Fills the fields of the shown page, by their ids. */
  type(values: Record<string, string>): void;
  /** Presses the button of the shown page. */
  send(): void;
  /** The messages on the shown page and the open dialogs; waits for one. */
  told(): Promise<string>;
  page(): string | undefined;
  /** Waits until the new user is let in, which ends in the home screen. */
  home(): Promise<void>;
  /** The fields of the registrations that the service received; `registration` waits for the last one. */
  registrations(): [name: string, value: string][][];
  registration(): Promise<[name: string, value: string][]>;
}

/** What a new user types. */
export const ida = {
  customname: 'Ida',
  email: 'ida@b.example',
  password: 'Coffee-12',
  cpassword: 'Coffee-12',
  contact: '5550123',
};

/** A phone on which the sign-up page is open, in an app with these settings for new accounts. */
export async function signUpPhone(
  settings: Record<string, string> = {},
  fields: FormField[] = [],
): Promise<SignUpPhone> {
  const all = { emailVerification: '0', autoAproval: '1', loginPageId: 'login_1_1', ...settings };
  const elements = Object.entries(all).map(([name, value]) => `<${name}>${value}</${name}>`);
  const definition = smallDefinition({}, `<loginfield>${elements.join('')}</loginfield>`);
  const phone = startPhone({ definition });
  persistent.set('applicationID', '7');
  persistent.set('appVersion', '1');
  state.isSecureAuthenticationActive = settings.addvanceLogin ?? '0';
  persistent.set('isSecureAuthenticationActive', state.isSecureAuthenticationActive);
  let isHome = false;
  vi.stubGlobal('getIndexData', () => {
    isHome = true;
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  showPage('page1');
  loginPageDetails();
  phone.plan({ method: 'getCustomLoginForm', answer: JSON.stringify(fields) });
  await signup();
  const shown = () => activePage() as HTMLElement;
  const messages = () => [
    ...Array.from(
      shown().querySelectorAll<HTMLElement>('.account-message:not([hidden])'),
      (m) => m.innerText,
    ),
    ...phone.dialogs(),
  ];
  const registrations = () =>
    phone
      .received()
      .filter(({ method }) => method === 'userRegistrationSave')
      .map(({ fields }) => fields);
  return Object.assign(phone, {
    registrations,
    home: () => until('the home screen', () => isHome),
    async registration() {
      await until('a registration', () => registrations().length);
      return registrations().at(-1) ?? [];
    },
    type(values: Record<string, string>) {
      for (const [id, value] of Object.entries(values)) {
        (shown().querySelector(`[id="${id}"]`) as HTMLInputElement).value = value;
      }
    },
    send: () => shown().querySelector<HTMLElement>('.button a')?.click(),
    async told() {
      await until('a message', () => messages().length);
      return messages().join('\n');
    },
    page: () => activePage()?.id,
  });
}
