/** A built phone whose page doesn't sit out its timers, for tests that walk long ways through the app. */
import { demoUser } from '../../../preview/rooms/accounts/users';
import type { OperationArguments, OperationName } from '../../../src/platform/operations';
import { type BuiltPhone, type PhoneOptions, startBuiltPhone } from './builtPhone';

export interface HurriedPhone extends BuiltPhone {
  /** Ends when no request is under way and every timer that is due within that time (ms) has run. */
  settle(time?: number): Promise<void>;
  /** Runs the timers of that time (ms) while the service holds its replies back. */
  pass(time: number): Promise<void>;
  /** Calls an operation, and waits for all that follows from it. */
  run<Name extends OperationName>(name: Name, ...args: OperationArguments<Name>): Promise<void>;
  visit(type: string): Promise<void>;
  /** Clicks the shown element that calls that operation, also in a menu that is shut. */
  tap(operation: string): Promise<void>;
  /** Fills fields of the shown page, by their ids or names. */
  type(values: Record<string, string>): Promise<void>;
  /** Presses the last button of the host's dialog. */
  agree(): Promise<void>;
  /** `atOnce` runs as soon as the page has loaded. */
  restart(atOnce?: () => Promise<void>): Promise<void>;
}

export async function startHurriedPhone(options: PhoneOptions): Promise<HurriedPhone> {
  const phone = await startBuiltPhone({ ...options, withClock: true });
  const { page } = phone;
  await page.emulateMedia({ reducedMotion: 'reduce' });
  const settle = (time = 6000) => page.evaluate((time) => window.clock.settle(time), time);
  const hurried: HurriedPhone = {
    ...phone,
    settle,
    pass: (time) => page.evaluate((time) => window.clock.settle(time, { withRequests: false }), time),
    run: (name, ...args) => phone.call(name, ...args).then(() => settle()),
    visit: (type) => phone.open(type).then(() => settle()),
    async tap(operation) {
      await page.evaluate((operation) => {
        const found = Array.from(document.querySelectorAll<HTMLElement>(`[onclick*="${operation}("]`));
        const target = found.find((element) => !element.closest('.page:not(.shown)'));
        if (!target) throw new Error(`Nothing on the screen calls ${operation}`);
        target.click();
      }, operation);
      await settle();
    },
    type: (values) =>
      page.evaluate((values) => {
        for (const [name, value] of Object.entries(values)) {
          const field = document.querySelector(`.page.shown :is(#${name}, [name=${name}])`);
          Object.assign(field ?? {}, { value });
        }
      }, values),
    async agree() {
      await page.evaluate(() => {
        const button = Array.from(document.querySelectorAll<HTMLElement>('dialog[open] button')).at(-1);
        if (!button) throw new Error('No dialog is open');
        const closed = new Promise((end) =>
          button.closest('dialog')?.addEventListener('close', () => end(null)),
        );
        button.click();
        return closed;
      });
      await settle();
    },
    async restart(atOnce) {
      await page.goto(page.url());
      await atOnce?.();
      await page.evaluate(() => window.clock.start());
      await settle();
    },
  };
  await settle();
  return hurried;
}

/** Through the app's login page. */
export async function signIn(phone: HurriedPhone, { email, password } = demoUser): Promise<void> {
  await phone.run('loginInnerPages');
  await phone.type({ EmailId: email, Password: password });
  await phone.tap('newUserLogin');
}
