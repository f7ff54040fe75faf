import { describe, expect, test } from 'vitest';
import { fillCart, store } from '../../../test/rooms/commerce';
import { type Customer, customerAtCheckout } from '../../../test/rooms/payments';
import { all } from '../../platform/elements';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { sessionSecrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { FOOD_CART } from '../cart/slots';
import { type Caller, tills } from '../order/tills';
import { commerce } from '../state';
import { type Card, cardRefusal } from './cardChecks';

const shown = (): string =>
  all('#paymentTabs button, #paymentView .card, #payBtn')
    .filter((element) => !element.closest('[hidden]'))
    .map((element) => element.id)
    .join(' ');

async function offering(caller: Caller, labels: string, list: string): Promise<Customer> {
  const customer = customerAtCheckout(caller);
  customer.phone.plan({ method: tills[caller].methods.labels, answer: labels });
  customer.phone.plan({ method: tills[caller].methods.offered, answer: list });
  await customer.openPayment();
  return customer;
}

test.each<[Caller, string, string, string]>([
  ['food', 'cod|Cash##paypal|PayPal', 'cod,paypal', 'eOrderPaypal eOrderCod payPaypal'],
  ['food', '', 'cod,paypal,cc', 'eOrderCard eOrderPaypal eOrderCod payCard payBtn'],
  ['food', 'cod|Cash##cc|Card##pu|PickUp', 'cod,pu', 'payCashOnD'],
  ['food', '', 'pu,cod', 'eOrderCod payCashOnD'],
  ['food', '', 'stripe', 'payCard payBtn'],
  ['food', 'cod|Cash', 'Stripe', 'payCard payBtn'],
  ['food', '', 'pu,stripe', 'eOrderStripe payCard payBtn'],
  ['food', 'cod|Cash##paypal|##cc', 'voucher', 'eOrderCod'],
  ['food', 'cc|Card', 'payu_money, cod,cc_phone', 'eOrderPhone eOrderPayu payPhoneCall'],
  ['ecom', '', 'cod', 'eOrderCod payCashOnD'],
  ['ecom', 'cod|Cash##cc|Card', 'cc,stripe', 'eOrderCard eOrderStripe payCard payBtn'],
  ['ecom', '', 'Stripe', 'payCard payBtn'],
  ['ecom', '', 'stripe,cod', 'eOrderStripe eOrderCod payCashOnD'],
])('%s with the labels "%s" and the methods "%s" shows %s', async (caller, labels, list, expected) => {
  await offering(caller, labels, list);
  expect(shown()).toBe(expected);
  expect(commerce[tills[caller].stripeFlag]).toBe(/^(pu,)?stripe$/i.test(list));
});

test.each<Caller>(['food', 'ecom'])(
  '%s: the Stripe tab counts until another tab or another screen',
  async (caller) => {
    const customer = await offering(caller, '', 'cc,stripe');
    const heading = () => document.getElementById('paraText')?.textContent;
    expect(heading()).toBe('Credit Card Payment');
    const afterTap = (tab: string) => {
      document.getElementById(tab)?.click();
      return [commerce[tills[caller].stripeFlag], heading()];
    };
    expect(afterTap('eOrderCard')).toEqual([false, 'Credit Card Payment']);
    expect(afterTap('eOrderStripe')).toEqual([true, 'Payment through Stripe']);
    const marked = document.querySelectorAll('#paymentTabs > [aria-selected=true]');
    expect(Array.from(marked, ({ id }) => id)).toEqual(['eOrderStripe']);
    const id = persistent.get('foodRandomId');
    await customer.openPayment();
    expect(commerce[tills[caller].stripeFlag]).toBe(false);
    expect(persistent.get('foodRandomId')).not.toBe(id);
  },
);

test.each<[Caller, 'labels' | 'offered']>([
  ['food', 'offered'],
  ['food', 'labels'],
  ['ecom', 'offered'],
  ['ecom', 'labels'],
])('%s: a lost list (%s) leaves the header with its way back, and a notice', async (caller, list) => {
  const customer = customerAtCheckout(caller);
  const header = html`<p id="bar">Back</p>`;
  Object.assign(commerce, { foodHeader: header, ecomHeader: header });
  customer.phone.plan({ method: tills[caller].methods[list], status: 500 });
  await customer.openPayment();
  const parts = all('#contentHolder6 :is(#bar, .no-answer, #payBtn)').filter((part) =>
    part.checkVisibility(),
  );
  expect(parts.map(({ id, className }) => id || className)).toEqual(['bar', 'ui-empty no-answer']);
  document.querySelector<HTMLElement>('.no-answer button')?.click();
  await customer.wait();
  expect(shown()).toContain('payCard');
});

test.each(['4111-1111-1111-1111', '4111 1111 1111 1111'])(
  'The card number %s can be typed, and goes out as digits',
  async (cnumber) => {
    const customer = await offering('food', '', 'cc');
    expect(document.querySelector<HTMLInputElement>('#cnumber')?.maxLength).toBe(cnumber.length);
    customer.tap('card', { cnumber });
    await customer.wait();
    expect(customer.sent(/Registration/)[0]?.paymentDetail).toContain('"number":"4111111111111111"');
  },
);

test('The security code of an American Express card can be typed', async () => {
  await offering('food', '', 'cc');
  expect(document.querySelector<HTMLInputElement>('#cvvCode')?.maxLength).toBe(4);
});

test('A late list of methods leaves the panel that the customer has chosen', async () => {
  const customer = customerAtCheckout('food');
  const letThrough = customer.line.holdReply('foodPaymentMethod');
  await customer.openPayment();
  document.getElementById('eOrderCod')?.click();
  letThrough();
  await customer.wait();
  expect(shown()).toMatch(/eOrderCod payCashOnD$/);
  expect(document.querySelector('#payPhoneCall p')?.textContent).toContain('+353 91 555 0142 Every day');
});

test.each<[string, string, (customer: Customer) => void, string[]]>([
  ['is ordered by itself', '0.00', () => {}, ['cod']],
  ['is not, above 0', '0.01', () => {}, []],
  ['is not, without a number', 'null', () => {}, []],
  ['is not, after the back key', '0', () => onBackKeyDown(), []],
  ['is not, once a payment has started', '0', (customer) => customer.tap('paypal'), ['paypal_express']],
])('A cart for nothing %s', async (_, gtotal1, meanwhile, registered) => {
  const customer = customerAtCheckout('food');
  store({ gtotal1 });
  call('payAfterValidate', 'food');
  meanwhile(customer);
  await customer.wait();
  expect(customer.sent(/RegistrationInfo/).map((fields) => fields.paymentDetail)).toEqual(registered);
});

test("The shop's cart is not for nothing because the food cart is", async () => {
  const customer = customerAtCheckout('ecom');
  store({ gtotal1: '0.00', Zeronewgtotal: '0' });
  await customer.openPayment();
  expect(customer.sent(/RegistrationInfo/)).toEqual([]);
});

test.each([
  ['lines have', () => fillCart(FOOD_CART, { name: 'Scone' })],
  ['tip has', () => store({ tipCharges: '4', gtotal1: '25.00' })],
])('A payment screen whose %s changed since leads to the cart and orders nothing', async (_, change) => {
  const customer = customerAtCheckout('food');
  await customer.openPayment();
  change();
  await customer.pay('cash');
  expect([customer.opened, customer.sent(/RegistrationInfo/)]).toEqual([['bindCart'], []]);
});

test.each<[Partial<Card>, string | undefined]>([
  [{ number: '378282246310005', month: '00', year: '2016' }, undefined],
  [{ number: '37828224631000' }, 'ppleaseentervalidumber_food'],
  [{ number: '4111 1111 1111 1' }, 'ppleaseentervalidumber_food'],
  [{ month: '13', year: '' }, 'ppleaseentervalidxpairyonth_food'],
  [{ year: '2015' }, 'ppleaseentervalidxpairyear_food'],
  [{ code: '12' }, 'pppleaseentervalidode_food'],
  [{ holder: '  ' }, 'ppleaseentervalidardolderame_food'],
  [{ holder: '1e3' }, 'ppleaseentervalidardolderame_food'],
])('The card with %o is refused by %s', (typed, refusal) => {
  const card = {
    type: 'visa',
    number: '4111111111111111',
    month: '12',
    year: '2031',
    code: '123',
    holder: 'Anna',
  };
  expect(cardRefusal({ ...card, ...typed })).toBe(refusal);
});

test('A payment screen that is shown again has PayU’s credential again, and forgets a card again', async () => {
  const customer = customerAtCheckout('food');
  await customer.openPayment();
  call('bindCart');
  call('goBackFromOrderPageFood');
  await customer.wait();
  const number = document.querySelector('#cnumber') as HTMLInputElement;
  number.dispatchEvent(new FocusEvent('focusin', { bubbles: true }));
  customer.typeCard();
  customer.tap('payu');
  await customer.wait();
  expect(customer.handOffs()[0]?.args).toContain('standInSalt');
  call('paypalExpressReturn', 'Success');
  expect([number.value, sessionSecrets.get('payu_salt')]).toEqual(['', null]);
});

test('A payment screen that comes up again after another one pays by its own tab', async () => {
  const customer = await offering('food', '', 'cc,stripe');
  document.getElementById('eOrderStripe')?.click();
  call('bindCart');
  await customer.openPayment();
  const flags = [commerce.stripeCheckfood];
  for (let steps = 2; steps > 0; steps--) {
    onBackKeyDown();
    await customer.wait();
  }
  expect([...flags, commerce.stripeCheckfood]).toEqual([false, true]);
});

test('An order keeps the comment of its own checkout, whatever another one has refused since', async () => {
  const customer = customerAtCheckout('food');
  store({ instructionsText: 'Ring twice' });
  await customer.openPayment();
  store({ instructionsText: 'Wait outside' });
  await customer.pay('cash');
  expect(customer.sent(/Order$/).map(({ pickupComment }) => pickupComment)).toEqual(['Ring twice']);
});

describe.each<Caller>(['food', 'ecom'])('%s', (caller) => {
  test.each([
    ['paypal', { status: 500 }, 'payments@quorvel-cafe.example'],
    ['paypal', { answer: '' }, 'payments@quorvel-cafe.example'],
    ['payu', { status: 500 }, 'standInKey'],
    ['payu', { answer: '' }, 'standInKey'],
  ] as const)(
    "nothing is ordered for %s while the owner's account comes as %j, and no other account is paid",
    async (way, reply, account) => {
      const customer = customerAtCheckout(caller);
      store({ paypalClientId: 'the-other-module@example.org' });
      customer.phone.plan({ method: tills[caller].methods.labels, answer: 'cod|Cash' });
      customer.phone.plan({ method: tills[caller].methods[way], ...reply });
      await customer.pay(way);
      expect([customer.sent(/Registration|Order$/), customer.handOffs()]).toEqual([[], []]);
      expect([customer.phone.dialogs().length, customer.isBusy()]).toEqual([1, false]);
      await customer.pay(way);
      expect(decodeURI(JSON.stringify(customer.handOffs()))).toContain(account);
    },
  );
});
