/*
 * Checks the coupon screens from the list to the terms, and the colour that a coupon lends to its
 * page. `openPhone` builds a definition with as many coupons as a case needs; the tests then open
 * one, tap through it and compare texts, page levels and calls to the host.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { level, shown, tapShown } from '../../test/screens';
import { html } from '../platform/markup';
import { activePage } from '../platform/pages';
import { appendHtml } from '../shell/appendHtml';
import { coupon_view, getcoupon } from './coupon';

/**
 * The description is escaped, so it reaches the code as text and becomes bold only when the terms
 * are drawn. The apostrophe in the picture's name has to survive being passed through a tap.
 */
function openPhone(coupons: number) {
  const records = Array.from(
    { length: coupons },
    (
      _,
      n,
    ) => `<couponRecord indexval="${n}"><couponCode>C${n}</couponCode><couponBgImaged>it's.png</couponBgImaged>
<couponbgColor>background-color:rgb(10,20,30);</couponbgColor><couponDescription>&lt;b>"Once"&lt;/b></couponDescription></couponRecord>`,
  );
  return startPhone({ definition: `<coupon indexval="0">${records.join('')}</coupon>` });
}

// The columns are the number of coupons, the code expected, the level of the coupon's page and the
// way to open it. A coupon opens one level above what is in view: 2 from the list, 4 from a
// listing on level 3.
test.each([
  ['the only coupon', 1, 'C0', 1, async () => getcoupon(0)],
  ['one of a list', 2, 'C1', 2, () => Promise.resolve(getcoupon(0)).then(() => tapShown('.ui-row', 1))],
  [
    'one that a listing opens',
    2,
    'C1',
    4,
    async () => {
      appendHtml(html`A listing`, 3, 3);
      coupon_view(0, 1);
    },
  ],
])('%s and its terms', async (_, coupons, code, couponLevel, open) => {
  const phone = openPhone(coupons);
  await open();
  expect([shown('.coupon p')[0]?.textContent, level()]).toEqual([`Coupon Code: ${code}`, couponLevel]);
  await tapShown('.ui-picture');
  expect(phone.calls.at(-1)).toMatchObject({ name: 'displayImageFromCoupon', args: ["it's.png"] });
  await tapShown('.ui-icon-btn');
  expect([shown('.prose b')[0]?.textContent, level()]).toEqual(['"Once"', couponLevel + 1]);
});

test('a coupon’s colour is also there above another coupon, and goes with another page', async () => {
  openPhone(2);
  const colour = () => activePage()?.querySelector<HTMLElement>('.page-content')?.style.backgroundColor;
  coupon_view(0, 0);
  coupon_view(0, 1);
  // Lets the observer of the first coupon run before the colour is read; it must not clear the
  // second coupon's colour.
  await Promise.resolve();
  expect(colour()).toBe('rgb(10, 20, 30)');
  appendHtml(html`Another page`, 2, 1);
  await until('the plain holder', () => colour() === '');
});
