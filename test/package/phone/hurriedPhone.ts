/** A built phone whose page doesn't sit out its timers, for tests that walk long ways through the app. */
import { demoUser } from '../../../preview/rooms/accounts/users';
import type { OperationArguments, OperationName } from '../../../src/platform/operations';
import { type BuiltPhone, type PhoneOptions, startBuiltPhone } from './builtPhone';

declare global {
  interface Window {
    /** Ends when no request is under way and every timer that is due within that time (ms) has run. */
    settle(time?: number, withRequests?: boolean): Promise<void>;
  }
}

export interface HurriedPhone extends BuiltPhone {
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
  const phone = await startBuiltPhone(options);
  const { page } = phone;
  await Promise.all([page.addInitScript(holdTimers), page.emulateMedia({ reducedMotion: 'reduce' })]);
  const settle = (time?: number) => page.evaluate((time) => window.settle(time), time);
  const hurried: HurriedPhone = {
    ...phone,
    settle,
    pass: (time) => page.evaluate((time) => window.settle(time, false), time),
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
      await page.evaluate(async () => {
        // The start also waits for the phone's files and its database, which no timer tells of.
        while (!document.querySelector('.page.shown'))
          await window.settle(10).then(() => new Promise(requestAnimationFrame));
      });
      await settle();
    },
  };
  await hurried.restart();
  return hurried;
}

/** Runs in the page: its timers go by a clock that only `settle` moves, so a busy machine can't change their order. */
function holdTimers(): void {
  const timers = new Map<number, { due: number; step(): void }>();
  let [now, count, requests] = [0, 0, 0];
  const aTurn = () =>
    new Promise((go) => {
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = go;
      port2.postMessage(0);
    });
  const realTimeout = window.setTimeout.bind(window);
  const realClear = window.clearTimeout.bind(window);
  Object.assign(window, {
    setTimeout(step: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) {
      timers.set(--count, { due: now + delay, step: () => step(...args) });
      return count;
    },
    clearTimeout: (id: number) => timers.delete(id) || realClear(id),
  });
  const { send } = XMLHttpRequest.prototype;
  XMLHttpRequest.prototype.send = function (body) {
    send.call(this, body);
    requests++;
    this.addEventListener('loadend', () => requests--);
  };
  window.settle = async (time = 6000, withRequests = true) => {
    for (const end = now + time; ; ) {
      await aTurn();
      if (withRequests && requests > 0) {
        await new Promise((go) => realTimeout(go, 4));
        continue;
      }
      const [next] = [...timers].sort(([, one], [, other]) => one.due - other.due);
      now = Math.min(end, next?.[1].due ?? end);
      if (!next || next[1].due > end) return;
      timers.delete(next[0]);
      // As a task of its own, so that an error in it is the page's.
      queueMicrotask(next[1].step);
    }
  };
}

/** Through the app's login page. */
export async function signIn(phone: HurriedPhone, { email, password } = demoUser): Promise<void> {
  await phone.run('loginInnerPages');
  await phone.type({ EmailId: email, Password: password });
  await phone.tap('newUserLogin');
}
