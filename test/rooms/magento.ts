import { onTestFinished, vi } from 'vitest';
import { demoUser } from '../../preview/rooms/accounts/users';
import { storeAnswer, storeFault, type Value } from '../../preview/rooms/magento/wire';
import { all } from '../../src/platform/elements';
import { call } from '../../src/platform/operations';
import { persistent } from '../../src/platform/stores';
import { smallDefinition } from '../definition';
import { startPhone, until } from '../phone';
import '../../src/start/main';
import '../../src/magento/magento';

export const part = <Found extends HTMLElement = HTMLInputElement>(selector: string) =>
  document.querySelector<Found>(`.page.shown ${selector}`);

/**
 * Leaves out elements that are hidden themselves; one inside a hidden parent is still listed.
 */
export const texts = (selector: string): string[] =>
  all(`.page.shown ${selector}`)
    .filter((element) => !element.hidden)
    .map((element) => element.textContent?.trim() ?? '');

export const sees = (words: string) =>
  until(words, () => part('.page-content')?.textContent?.includes(words));

export function tapOn(label: string): void {
  // The whole text must match, blanks included, and the first match is taken.
  const found = all('.page.shown :is(a, button, .ui-row-title)').find((one) => one.textContent === label);
  if (!found) throw new Error(`Nothing reads ${label}`);
  found.click();
}

export function type(fields: Record<string, string>): void {
  for (const [id, value] of Object.entries(fields)) {
    part(`#${id}`)!.value = value;
    // Code that sets a value fires no events, so both are sent for listeners of either kind.
    for (const event of ['input', 'change']) part(`#${id}`)?.dispatchEvent(new Event(event));
  }
}

/** A phone with the stand-in store, whose timers run twenty times as fast. */
export function startStore() {
  const phone = startPhone({ definition: smallDefinition({}, '') });
  persistent.set('applicationID', 'app1');
  // The real timer is taken before the stub replaces it, or `quick` would call itself without end.
  // It is bound because setTimeout needs the window as its `this`.
  const timer = window.setTimeout.bind(window);
  // A wait of 100 ms takes 5 ms.
  const quick = (step: () => void, time = 0, ...args: unknown[]) => timer(step, time / 20, ...args);
  vi.stubGlobal('setTimeout', quick);
  const alert = vi.fn();
  vi.stubGlobal('alert', alert);
  onTestFinished(() => void vi.unstubAllGlobals());
  const calls = (method: string) => phone.received().filter((request) => request.method === method);
  const store = {
    ...phone,
    alert,
    calls,
    /** The arguments of every call of a resource. */
    sent: (resource: string) => calls(resource).map(({ fields }) => Object.fromEntries(fields).args),
    answer: (method: string, value: Value) => phone.plan({ method, answer: storeAnswer(value) }),
    refuse: (method: string, fault: string, keep = false) =>
      phone.plan({ method, answer: storeFault(fault), keep }),
    // Looks at the open native dialogs and leaves them open; words given to window.alert land in
    // the `alert` mock instead.
    told: (words: string) => until(words, () => phone.dialogs().some((dialog) => dialog.includes(words))),
    async open() {
      await call('getMagentoView', 0);
      await sees('Harbour Blend');
    },
    async signIn(email = demoUser.email, password = demoUser.password) {
      // The login page has to be open before its fields can be filled.
      call('loginEcommerceMagento');
      type({ loginid: email, loginpass: password });
      await call('checkMagentoUserLogin');
    },
    async showProduct(id: string) {
      call('openDetailPageMagento', id);
      // A button that is there but still disabled doesn't count, so the product can be added once
      // this returns.
      await until('the product', () => part('#addtocart:enabled'));
    },
    async fillCart(...ids: string[]) {
      // One product after another, since each add works on the product page that is shown. Waiting
      // for a total that isn't empty keeps the next page from opening too early.
      for (const id of ids) {
        await store.showProduct(id);
        await call('cart_addMagento');
        await until('the totals', () => part('#gtotal')?.textContent);
      }
    },
  };
  return store;
}

export async function openStore({ asCustomer = false } = {}) {
  const store = startStore();
  await store.open();
  if (asCustomer) await store.signIn();
  return store;
}
