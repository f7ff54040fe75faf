/*
 * Runs the older shop's payment as a customer at the checkout would, and checks the PayPal form,
 * the panel behind the Stripe tab and the fate of the cart. Totals are put in the store before the
 * payment opens, because the payment reads them from there. Orders are counted by the ecommOrder
 * requests that the customer sent.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { stored } from '../../../test/rooms/carts';
import { shown } from '../../../test/rooms/catalogue';
import { store } from '../../../test/rooms/commerce';
import { customerAtCheckout } from '../../../test/rooms/payments';
import { commerce } from '../../commerce/state';
import { byId } from '../../platform/elements';
import { call } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import '../ecommerce';

test.each([
  ['1234.5', '1234.50', 0],
  ['-50', '0.00', 1],
])(
  'A total of %s goes to PayPal as %s, with the partner code; only a free cart of this shop places its order by itself',
  async (total, amount, placed) => {
    const customer = customerAtCheckout('ecom');
    store({ ecomnewgtotal: total, Zeronewgtotal: '0' });
    const alert = vi.spyOn(window, 'alert').mockReturnValue();
    // Registered before the first expectation, so the alert is restored even when the test fails.
    onTestFinished(() => alert.mockRestore());
    await customer.openPayment();
    expect(alert).not.toHaveBeenCalled();
    const form = new DOMParser().parseFromString(keptText('paypalFormHtml'), 'text/html');
    const fields = Array.from(form.querySelectorAll('input'), ({ name, value }) => `${name}=${value}`);
    // Takes the four inputs before the last one. Their order matters: the partner code has to
    // stand directly after the quantity.
    expect(fields.slice(-5, -1)).toEqual([
      `amount=${amount}`,
      'quantity=1',
      'bn=Quorvel_SP',
      'currency_code=EUR',
    ]);
    await customer.wait();
    // The total of -50 is charged as 0.00 and places one order; 1234.5 waits for the payment and
    // places none.
    expect(customer.sent(/^ecommOrder$/)).toHaveLength(placed);
  },
);

test.each([
  ['1234.5', 'payCard', true],
  ['0.00', 'payCashOnD', false],
])(
  'For a total of %s the Stripe tab opens %s, without the overlay',
  async (ecomnewgtotal, panel, byStripe) => {
    const customer = customerAtCheckout('ecom');
    store({ ecomnewgtotal });
    call('payAfterValidate', 'ecom');
    // What costs nothing is placed by itself after a second.
    await customer.wait(500);
    byId('eOrderStripe')?.click();
    // With a total of 0.00 the Stripe tab falls back to the cash panel, and stripeCheck stays
    // false.
    expect([
      shown('.pay-panel, #payCard').map(({ id }) => id),
      commerce.stripeCheck,
      customer.isBusy(),
    ]).toEqual([[panel], byStripe, false]);
  },
);

test('A declined order is not thanked for and keeps its cart; a paid one clears it', async () => {
  const customer = customerAtCheckout('ecom');
  // Read anew at each call: the heading of the result, then the kept cart.
  const outcome = () => [shown('.order-result h1')[0]?.textContent, ...stored('ecomcart')];
  call('successViewEcom', 'decline');
  expect(outcome()).toEqual(['Sorry!', '2']);
  await customer.pay('card');
  expect(outcome()).toEqual(['Thank You!', null]);
  // Counts over the whole test, so the declined result sent no order either.
  expect(customer.sent(/^ecommOrder$/)).toHaveLength(1);
});
