import '../../src/accounts';
import { demoUser } from '../../preview/rooms/accounts/users';
import { keepPassword, markSignedIn } from '../../src/accounts/signedIn';
import { shownForm } from '../../src/commerce/addresses/shownForm';
import { persistent } from '../../src/platform/stores';
import { openPage } from '../../src/shell/navigation/openPage';
import { type Phone, until } from '../phone';
import { shown, startCafe } from './catalogue';

export const NORA = demoUser.email;

/** The home positions of the café's modules. */
export const [FOOD, SHOP] = [1, 3];

/** As the app's login page leaves it. */
export function signInToApp(user = NORA, password = demoUser.password): void {
  markSignedIn({ user });
  keepPassword(password);
}

/** The home of a module, for the demo user, whom the shop's service has confirmed. */
export async function openAsCustomer(position: number): Promise<Phone> {
  const phone = startCafe();
  signInToApp();
  openPage(position);
  await until('the customer', () => persistent.get('foodEcomUserId') && shown('.catalogue-home').length);
  return phone;
}

export function type(values: Record<string, string>): void {
  for (const [id, value] of Object.entries(values))
    (shownForm().element(id) as HTMLInputElement).value = value;
}

export const typed = (...ids: string[]): string[] => ids.map(shownForm().value);

/** The lines of a bill, each as its label and its value. */
export const linesIn = (where: ParentNode | null | undefined): string[] =>
  Array.from(
    where?.querySelectorAll('.ui-amount') ?? [],
    (line) => `${line.firstElementChild?.textContent} ${line.lastElementChild?.textContent}`,
  );
