/** What the tests of restarts share. Android ends an app whenever it needs the memory, often while another one takes a payment. */
import type { HurriedPhone } from '../phone/hurriedPhone';

export const LONG = { timeout: 600_000 };

/** The session ends with the app. `atOnce` is what the host reports before the start has read anything. */
export async function endAndStart(phone: HurriedPhone, atOnce?: () => Promise<void>): Promise<void> {
  await phone.page.evaluate(() => sessionStorage.clear());
  await phone.restart(atOnce);
}

/** Takes a step, and ends the app when the service has acted on that call but before its reply is there. */
export async function endDuring(
  phone: HurriedPhone,
  method: string,
  step: () => Promise<unknown>,
  nth = 1,
): Promise<void> {
  const last = received(phone, method).length + nth;
  const held = new Promise<void>((isHeld) => {
    phone.service.tamper = (usual) => {
      if (received(phone, method).length < last) return usual;
      isHeld();
      return new Promise(() => {});
    };
  });
  await step();
  // The page's time stands still at the held request, so this ends only with the page.
  phone.settle().catch(() => {});
  await held;
  phone.service.tamper = undefined;
  await endAndStart(phone);
}

export const shows = ({ page }: HurriedPhone, selector: string): Promise<boolean> =>
  page.evaluate((selector) => document.querySelector(`.page.shown ${selector}`) !== null, selector);

/** Doesn't wait for what follows. */
export const click = ({ page }: HurriedPhone, selector: string): Promise<void> =>
  page.$eval(selector, (element: HTMLElement) => element.click());

/** The app's own frame, with nothing over it. */
export const hasFrame = ({ page }: HurriedPhone): Promise<boolean> =>
  page.evaluate(() => {
    const isSeen = (selector: string) => Boolean(document.querySelector(selector)?.checkVisibility());
    const hasEntries = isSeen('footer.bar a') || document.querySelector('#mainmenu a') !== null;
    return isSeen('header.bar') && hasEntries && !isSeen('.quorvel-loader') && !isSeen('dialog[open]');
  });

/** The text of the host's dialog; empty for none. */
export const dialogText = ({ page }: HurriedPhone): Promise<string> =>
  page.evaluate(() => document.querySelector('dialog[open]')?.textContent ?? '');

/** Reads the dialog and presses its last button: "OK", "Pay", "Pay anyway". */
export async function agreed(phone: HurriedPhone): Promise<string> {
  const said = await dialogText(phone);
  await phone.agree();
  return said;
}

/** The payments that the host was handed since the app has started. */
export const handOffs = async (phone: HurriedPhone): Promise<string[]> =>
  (await phone.hostCalls()).flatMap(
    ({ name }) => /^(foodpaypal:|open\w*PayU|saveCreditCardStripe|hitInAppPurchase)/.exec(name)?.[0] ?? [],
  );

export async function walk(phone: HurriedPhone, type: string, taps: string[]): Promise<void> {
  await phone.visit(type);
  for (const operation of taps) await phone.tap(operation);
}

/** The fields of the calls of that method which the service has got. */
export const received = ({ service }: HurriedPhone, method: string): Record<string, string>[] =>
  service.world.received
    .filter((call) => call.method === method)
    .map(({ fields }) => Object.fromEntries(fields));
