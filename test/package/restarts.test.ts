/** Android ends an app whenever it needs the memory, and a notification starts it anywhere. */
import { test } from 'vitest';
import { usePhones } from './phone/builtPhone';
import { type HurriedPhone, startHurriedPhone } from './phone/hurriedPhone';

// Builds a phone for a test, leads it by page visits and taps to an awkward moment, and loads the
// page again there. What must survive is the state that the app has stored, since a reload throws
// away whatever the page held in memory. The checks then ask two things: whether the app's bars
// are back with nothing over them, and whether the cart, the download or the notified module is
// there. `walk` does the moving, `shows` and `hasFrame` the looking, and both look at the page as
// it is, so they belong after a step that has settled.
usePhones();

const LONG = { timeout: 600_000 };

/**
 * Asks for presence in the shown page, not for visibility, so an element that is hidden there
 * counts too.
 */
const shows = ({ page }: HurriedPhone, selector: string): Promise<boolean> =>
  page.evaluate((selector) => document.querySelector(`.page.shown ${selector}`) !== null, selector);

/** The app's own frame, with nothing over it. */
const hasFrame = ({ page }: HurriedPhone): Promise<boolean> =>
  page.evaluate(() => {
    const isSeen = (selector: string) => Boolean(document.querySelector(selector)?.checkVisibility());
    // A link of the bottom bar has to be visible, but one of `#mainmenu` needs only to exist, so a
    // menu that is shut passes. For a missing element `isSeen` is false, which is why an absent
    // loader or dialog counts as gone.
    const hasEntries = isSeen('footer.bar a') || document.querySelector('#mainmenu a') !== null;
    return isSeen('header.bar') && hasEntries && !isSeen('.quorvel-loader') && !isSeen('dialog[open]');
  });

async function walk(phone: HurriedPhone, type: string, taps: string[]): Promise<void> {
  await phone.visit(type);
  for (const operation of taps) await phone.tap(operation);
}

const TILLS = {
  foodordering: {
    caller: 'food',
    product: 'openDetailPage',
    add: 'cart_add',
    cart: 'bindCart',
    on: 'continueCheckout',
  },
  ecommerce: {
    caller: 'ecom',
    product: 'openEcomDetailPage',
    add: 'addToCartEcom',
    cart: 'ecomCart_View',
    on: 'ecomContinueCheckout',
  },
} as const;

const LINE = '[onclick*="QuantityManage("]';

const ADDRESS = {
  ...{ bfname: 'Anna Lopez', bpNo: '5550100', bemail: 'anna@example.org', bsAddress: '4 Quay Lane' },
  ...{ bCity: 'Galway', bState: 'Connacht', bZip: '12345', bCountry: 'IE' },
};

test.concurrent.for(Object.entries(TILLS))(
  'The cart of %s outlasts a restart in the cart and one in the middle of a payment',
  LONG,
  async ([type, { caller, product, add, cart, on }], { expect }) => {
    const phone = await startHurriedPhone({ changes: { layout: 'bottom' } });
    await walk(phone, type, [product]);
    await phone.page.evaluate(() => {
      // Takes the second option of the lists in the whole document, without a change event.
      // Clicking the radio buttons one after another leaves the last of a group chosen.
      for (const list of document.querySelectorAll('select')) list.selectedIndex = 1;
      for (const choice of document.querySelectorAll<HTMLElement>('.page.shown [type=radio]')) choice.click();
    });
    await phone.tap(add);
    // The restart at the top of a round belongs to what came before it. Round one restarts with a
    // filled cart and then leaves a payment hanging, so the restart of round two is the one in the
    // payment. That round breaks off before paying, and the order is placed below the loop.
    for (const round of ['the cart', 'the payment']) {
      await phone.restart();
      expect(await hasFrame(phone), `after a restart in ${round}`).toBe(true);
      await walk(phone, type, [cart]);
      expect(await shows(phone, LINE), `the line after a restart in ${round}`).toBe(true);
      await phone.tap(on);
      await phone.type(ADDRESS);
      // Past the checks, which go by the opening hours.
      await phone.run('payAfterValidate', caller);
      expect(await shows(phone, '#paymentView')).toBe(true);
      await phone.page.evaluate(() => document.getElementById('eOrderCod')?.click());
      if (round === 'the payment') break;
      // A promise that never ends holds the reply back. `settle` would wait for that request, so
      // `pass` runs the timers instead. The hook is taken off again before the next restart, whose
      // calls need their replies.
      phone.service.tamper = () => new Promise(() => {});
      await phone.page.evaluate(() => document.querySelector<HTMLElement>('#payCashOnD button')?.click());
      await phone.pass(1000);
      phone.service.tamper = undefined;
    }
    await phone.tap('submitOrder');
    expect(await shows(phone, '.order-result.placed')).toBe(true);
    await phone.restart();
    await walk(phone, type, [cart]);
    expect(await shows(phone, LINE), 'the bought cart').toBe(false);
    expect(phone.errors).toEqual([]);
    await phone.close();
  },
);

test.concurrent('A book whose download a restart has cut off is fetched again', LONG, async ({ expect }) => {
  const phone = await startHurriedPhone({ changes: { layout: 'bottom' } });
  await phone.visit('ereader');
  await phone.page.evaluate(() => {
    // A plugin that does nothing never reports the download's end, so the restart finds it
    // unfinished.
    window.standIn.host.plugins.Files = () => {};
  });
  await phone.tap('fileListTOdownloadForLesson');
  await phone.restart();
  expect(await hasFrame(phone)).toBe(true);
  await walk(phone, 'ereader', ['fileListTOdownloadForLesson']);
  expect(await phone.hostCalls()).toContainEqual(expect.objectContaining({ action: 'download' }));
  expect(phone.errors).toEqual([]);
  await phone.close();
});

const FIRST_SCREENS = {
  foodordering: '.foodHeader',
  ecommerce: '.ecomHeader',
  services: '.hyper-local',
  news: '.newsHeader',
  newsstand: '.newsstand-menu',
  socialnetwork: '.login-page',
};

test.concurrent.for(['bottom', 'slidemenu'])(
  'A notification starts a "%s" app in each big module, which the app had been ended in',
  LONG,
  async (layout, { expect }) => {
    const phone = await startHurriedPhone({ changes: { layout } });
    for (const [type, screen] of Object.entries(FIRST_SCREENS)) {
      // The notification is passed in before `restart` starts the clock, so it reaches an app
      // whose timers haven't run yet. The app was last in the module of the round before:
      // `ecommerce_1_1`, for example, arrives after a visit to `foodordering`.
      await phone.restart(() => phone.call('openpagefromnotification', `${type}_1_1`));
      await phone.settle(10_000);
      expect.soft(await shows(phone, screen), type).toBe(true);
      // A beacon's page has the app's bars, too.
      await phone.run('openBeaconPage', 'about_1_1');
      expect.soft(await hasFrame(phone), `a beacon in ${type}`).toBe(true);
      await phone.visit(type);
    }
    expect(phone.errors).toEqual([]);
    await phone.close();
  },
);
