/** How long a signed-in user waits where every reply comes late, on the roads that he takes most. */
import { demoUser } from '../../preview/rooms/accounts/users';
import { pause } from '../../src/platform/pause';
import {
  type BuiltPhone,
  closePhones,
  openPhones,
  startBuiltPhone,
} from '../../test/package/phone/builtPhone';

/** How late a reply is (ms). */
export const LATE = 2000;

export interface Wait {
  /** How many replies the user has waited for, one after the other. Those that come side by side count as one. */
  inARow: number;
  seconds: number;
}

export async function measureLateReplies(): Promise<Record<string, Wait>> {
  await openPhones();
  const phone = await startBuiltPhone();
  await signIn(phone);
  const start = await waitFor(phone, '.text-page', () => phone.restart());
  const shop = await waitFor(phone, '.product_box', () => phone.open('ecommerce'));
  const tap = await waitFor(phone, '.text-page', () => phone.open('textpage'));
  await phone.call('addTocartEcommorce', '1', 'Mug', '', '9.00', 'EUR');
  const shopTotal = await tapPlus(phone);
  await phone.open('foodordering');
  await phone.page.click('.page.shown .product_box');
  await phone.page.selectOption('.page.shown .product-detail select >> nth=0', { index: 1 });
  await phone.call('cart_add');
  const foodTotal = await tapPlus(phone);
  await closePhones();
  return {
    'start to the first page': start,
    'tap to a text page': tap,
    "tap to the shop's first products": shop,
    '"+" in the shop\'s cart to its total': shopTotal,
    '"+" in the cart of food ordering to its total': foodTotal,
  };
}

/** Once the cart that is opening has its total. */
async function tapPlus(phone: BuiltPhone): Promise<Wait> {
  const total = '.cart-details[aria-busy=false]';
  await phone.page.waitForSelector(`.page.shown ${total}`);
  return waitFor(phone, total, () => phone.page.click('.page.shown .cart-line .ui-stepper :last-child'));
}

async function signIn({ call, page }: BuiltPhone): Promise<void> {
  await call('loginInnerPages');
  await page.fill('[name=EmailId]', demoUser.email);
  await page.fill('[name=Password]', demoUser.password);
  await page.click('[onclick*="newUserLogin("]');
  await page.waitForSelector('.page.shown .text-page');
}

/** From the step until the shown page holds that element, with no overlay over it. */
async function waitFor(
  { page, service }: BuiltPhone,
  wanted: string,
  step: () => Promise<void>,
): Promise<Wait> {
  let inARow = 0;
  service.tamper = async (usual, _path, method) => {
    // The pictures that the browser loads by itself hold nothing up.
    if (!method) return usual;
    const place = inARow + 1;
    await pause(LATE);
    inARow = Math.max(inARow, place);
    return usual;
  };
  const start = performance.now();
  await step();
  await page.waitForFunction(
    (wanted) =>
      document.querySelector(`.page.shown ${wanted}`) && document.querySelector('.quorvel-loader[hidden]'),
    wanted,
  );
  service.tamper = undefined;
  return { inARow, seconds: (performance.now() - start) / 1000 };
}
