import { text } from '../src/catalogue/quorvel_language';
import { all, byId } from '../src/platform/elements';
import { session } from '../src/platform/stores';
import { type Phone, until } from './phone';

/** The elements of the shown page. */
export const shown = (selector: string): HTMLElement[] => all(`.page.shown ${selector}`);

/** Waits for an element of the shown page, and taps it. */
export async function tapShown(selector: string, position = 0): Promise<void> {
  await until(selector, () => shown(selector)[position]);
  shown(selector)[position]?.click();
}

export function typeInto(selector: string, value: string): void {
  const [field] = shown(selector) as HTMLInputElement[];
  field!.value = value;
  field!.dispatchEvent(new Event('input'));
}

/** Ends every message about a request that has failed. For tests which only want to know that the user was told. */
export const CONNECTION_LOST = text.ccheckyournternetonnectioagain_code;

/** Waits for an alert with these words, and dismisses it. */
export async function expectAlert(phone: Phone, words: string): Promise<void> {
  await until(words, () => phone.dialogs().at(-1)?.includes(words));
  const open = phone.dialogs().length;
  phone.press('OK');
  await until('the end of the alert', () => phone.dialogs().length < open);
}

/** The fields of each call of a method, in order. */
export const sent = (phone: Phone, method: string): Record<string, string>[] =>
  phone
    .received()
    .filter((call) => call.method === method)
    .map(({ fields }) => Object.fromEntries(fields));

export const level = (): number => Number(session.get('pageLevel'));

/** Whether the busy overlay lies over the page. */
export const isBusy = (): boolean => all('.quorvel-loader').some((overlay) => !overlay.hidden);

/** What the elements of the shown page read. */
export const shownTexts = (selector: string): string[] => shown(selector).map((one) => one.innerText.trim());

/** Puts texts into the fields of these ids, without an event. */
export function type(values: Record<string, string>): void {
  for (const [id, value] of Object.entries(values)) byId<HTMLInputElement>(id)!.value = value;
}

/** Waits for a notice that goes by itself, and tells its words. */
export async function noticed(): Promise<string> {
  await until('a notice', () => all('.ui-toast').length > 0);
  return all('.ui-toast')[0]!.textContent;
}

/** Answers the camera or the library, once it has opened, with a photo. */
export async function choosePhoto(): Promise<void> {
  const chooser = () => document.querySelector<HTMLInputElement>('input[type=file]');
  await until('the chooser', chooser);
  const [field, photo] = [chooser()!, new DataTransfer()];
  photo.items.add(new File(['PHOTO'], 'me.jpg', { type: 'image/jpeg' }));
  field.files = photo.files;
  field.dispatchEvent(new Event('change'));
}
