/*
 * Plays whole checkouts against a simulated service and payment host, to pin down what happens
 * when it is unclear whether a payment or an order has gone through. The tests lose, hold or fail
 * chosen replies, let the customer act in the meantime, and then compare the requests sent, the
 * dialogs shown and the lines left in the cart. Three rules run through them: a customer isn't
 * charged again without being asked, a repeated order keeps its id while the first may have
 * arrived, and a cart loses only what was bought.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { fillCart } from '../../../test/rooms/commerce';
import { type Customer, customerAtCheckout, type Way } from '../../../test/rooms/payments';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { type Cart, cartLines, setQuantity } from '../cart/slots';
import { paymentInDoubt } from './doubt';
import { type Caller, tills } from './tills';

/**
 * The cart as short texts such as "1 Scone", so that one comparison covers both quantities and
 * names.
 */
const left = (cart: Cart) => cartLines(cart).map(({ quantity, name }) => `${quantity} ${name}`);

/**
 * `isTold` says whether the customer must hear that his earlier order went out with its old
 * address.
 */
type NextAttempt = [how: string, isTold: boolean, orderAgain: (customer: Customer) => Promise<unknown>];
const AS_PICK_UP: NextAttempt = ['as a pick-up', true, (customer) => customer.pay('pickup')];

// Both modules have to behave alike, so each test in this block runs once for food and once for
// the shop.
describe.each<Caller>(['food', 'ecom'])('%s', (caller) => {
  const { methods, cart } = tills[caller];

  test.each<Way>(['card', 'cash', 'paypal'])(
    'after a charge without a reply, %s is sent only when the customer insists',
    async (way) => {
      const customer = customerAtCheckout(caller);
      customer.line.loseReply(methods.registration);
      await customer.pay('card');
      const registered = customer.sent(/RegistrationInfo/);
      // The `s` flag lets the pattern run across the blank line that stands between the message
      // and the reference.
      const warning = new RegExp(`You may have paid already.*${registered[0]?.orderId}`, 's');
      expect(customer.phone.dialogs()).toEqual([expect.stringMatching(warning)]);
      await customer.answer('OK');

      await customer.openPayment();
      await customer.pay(way);
      expect(customer.phone.dialogs()).toEqual([expect.stringMatching(warning)]);
      await customer.answer('Not now');
      // Declining leaves the first registration as the only request, and the screen is usable
      // again.
      expect([customer.sent(/RegistrationInfo|Order$/), customer.isBusy()]).toEqual([registered, false]);

      await customer.pay(way);
      await customer.answer('Pay anyway');
      expect(customer.sent(/Order$/)).toHaveLength(1);
    },
  );

  // Only the plain refusal proves that no order was taken. A lost reply, a broken program and a
  // fault all leave it open, since the service may have stored the order before it failed.
  test.each([
    ['gets no reply', true, undefined],
    ['meets a broken program', true, { body: '<b>Fatal error</b>: Out of memory' }],
    ['is answered with a fault', true, { status: 500, body: '<s:Fault xmlns:s="s"/>' }],
    ['is refused', false, { status: 500 }],
  ])('a cash order that %s: may it have arrived? %s', async (_, isInDoubt, reply) => {
    const customer = customerAtCheckout(caller);
    if (reply) customer.phone.plan({ method: methods.order, ...reply });
    else customer.line.loseReply(methods.order);
    await customer.pay('cash');
    expect(document.getElementById('mess')?.textContent?.includes('may have arrived')).toBe(isInDoubt);
    await customer.press('Retry');
    await customer.pay('cash');
    const ids = customer.sent(/Order$/).map(({ orderId }) => orderId);
    // Two orders go out in each case. In doubt they share one id, so that they can be recognised
    // as the same order; after a refusal the second gets a new id.
    expect([ids.length, new Set(ids).size]).toEqual([2, isInDoubt ? 1 : 2]);
  });

  test('a card that is tried without a network leaves no doubt', async () => {
    const customer = customerAtCheckout(caller);
    await customer.openPayment();
    // The network goes only after the payment screen has opened, so it is the charge itself that
    // meets the failure.
    const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    onTestFinished(() => onLine.mockRestore());
    await customer.pay('card');
    // Requests of type "authorize" are left out of the count; what matters is that no other
    // registration was sent.
    const charges = customer.sent(/RegistrationInfo/).filter(({ transType }) => transType !== 'authorize');
    expect([charges, paymentInDoubt(), customer.phone.dialogs().length]).toEqual([[], undefined, 1]);
  });

  // "OK" merely closes the notice and doesn't store `acceptedDoubt`, so it is the age of the
  // charge alone that ends the doubt here.
  test('a day after a charge without a reply nobody is asked about it any more', async () => {
    const customer = customerAtCheckout(caller);
    customer.line.loseReply(methods.registration);
    await customer.pay('card');
    await customer.answer('OK');
    await customer.wait(24 * 60 * 60_000);
    await customer.pay('cash');
    expect([customer.phone.dialogs(), customer.result()]).toEqual([[], 'placed']);
  });

  test('what a charged card has paid leaves a cart that was added to, before the rest is paid', async () => {
    const customer = customerAtCheckout(caller);
    customer.phone.plan({ method: methods.order, status: 500 });
    await customer.pay('card');
    fillCart(cart, { name: 'Scone' });
    await customer.openPayment();
    const [failed, ...later] = customer.sent(/Order$/);
    // The repetition equals the failed request field for field: the scone that was added since
    // must not slip into an order that is already paid.
    expect(later).toEqual([failed]);
    expect(customer.phone.dialogs().join()).toMatch(/received your order.*4 Quay Lane/s);
    expect([left(cart), customer.opened]).toEqual([
      ['1 Scone'],
      [caller === 'food' ? 'bindCart' : 'ecomCart_View'],
    ]);
  });

  test.each<NextAttempt>([
    ['at Retry', false, (customer) => customer.press('Retry')],
    ['for another address', true, (customer) => customer.openPayment()],
    ...(caller === 'food' ? [AS_PICK_UP] : []),
  ])('a paid order that goes out %s is told with its address: %s', async (_, isTold, orderAgain) => {
    const customer = customerAtCheckout(caller);
    customer.phone.plan({ method: methods.order, status: 500 });
    await customer.pay('card');
    // The new address is typed in, yet the paid order has to go out with the old one, which the
    // last expectation checks.
    if (isTold) document.querySelector<HTMLTextAreaElement>('#bsAddress')!.value = '99 New Street';
    await orderAgain(customer);
    expect(customer.result()).toBe('placed');
    expect(customer.phone.dialogs()).toEqual(
      isTold ? [expect.stringMatching(/your earlier order.*4 Quay Lane, Galway/s)] : [],
    );
    expect(new Set(customer.sent(/Order$/).map(({ shipping }) => shipping)).size).toBe(1);
  });

  // The reply is held back while another page opens and the cart grows, so the order ends behind
  // the customer's back. He then gets a dialog instead of the result screen, and the scone stays
  // in the cart.
  test.each<Way>(['cash', 'card', 'phone', 'paypal'])(
    'what a customer adds while his order goes out (%s) is neither bought nor lost',
    async (way) => {
      const customer = customerAtCheckout(caller);
      await customer.openPayment();
      const letThrough = customer.line.holdReply(methods.order);
      customer.tap(way);
      await customer.wait();
      appendHtml(html`<p>Opened by a notification</p>`, '', 1);
      fillCart(cart, { name: 'Scone' });
      letThrough();
      await customer.wait();
      // PayPal needs this call from the host as well before the order counts as paid; the other
      // ways end with the service's reply.
      if (way === 'paypal') call('paypalExpressReturn', 'Success');
      expect([customer.result(), left(cart)]).toEqual([undefined, ['1 Scone']]);
      expect(customer.phone.dialogs().join()).toContain('received your order');
    },
  );

  test('a late payment takes what it has bought out of a cart that was added to', async () => {
    const customer = customerAtCheckout(caller);
    await customer.pay('paypal');
    fillCart(cart, { name: 'Scone' });
    // The first line is raised to 9 after the purchase. Food had bought 2 of it and the shop 1, so
    // 7 and 8 must remain.
    setQuantity(cart, 1, 9);
    call('paypalExpressReturn', 'Success');
    // A further settling must not take the bought quantity out twice, which would leave 5 and 7.
    call('settleOrders');
    expect([customer.result(), left(cart)]).toEqual([
      undefined,
      caller === 'food' ? ['7 Flat white', '1 Scone'] : ['8 Espresso machine', '1 Scone'],
    ]);
    expect(customer.phone.dialogs().join()).toContain('received your order');
  });

  // The Stripe attempt is still open at the host when PayPal is chosen, hence the question. Its
  // late answer must be reported under the id of the first order, not of the PayPal one, and leave
  // no call owed.
  test('a Stripe payment that is answered after a later PayPal attempt is still reported', async () => {
    const customer = customerAtCheckout(caller);
    await customer.pay('stripe');
    await customer.wait(120_000);
    await customer.pay('paypal');
    await customer.answer('Pay anyway');
    call('successFormStripe', 'Success', 'ch_1');
    await customer.wait();
    expect(customer.sent(/notify/)).toMatchObject([{ orderId: customer.sent(/Order$/)[0]?.orderId }]);
    expect(persistent.get('owedCalls')).toBeNull();
  });
});

test('The id of an unanswered charge names one order only', async () => {
  const customer = customerAtCheckout('food');
  customer.line.loseReply('foodPaymentRegistrationInfo');
  await customer.pay('card');
  await customer.answer('OK');
  for (const attempt of [1, 2, 3]) {
    await customer.pay('paypal');
    // Only the first attempt is asked: saying yes stores the time of that charge, and the declined
    // payments that follow raise no new doubt.
    if (attempt === 1) await customer.answer('Pay anyway');
    call('paypalExpressReturn', 'decline');
    await customer.press('Retry');
  }
  // Each of the three PayPal attempts must carry an id of its own, although they all follow the
  // same unanswered charge.
  expect(new Set(customer.sent(/Order$/).map(({ orderId }) => orderId)).size).toBe(3);
});
