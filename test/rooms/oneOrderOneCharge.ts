/*
 * Plays a set of payment stories against the simulated phone and service, for food ordering and
 * for the shop, and checks after each that one order stands and that the money moved at most once.
 * A test builds a scene around a customer at checkout, lets the story drive it, and passes the
 * scene to a common final check. That check rests on what the service accepted, on the replies
 * that were lost and on the payments handed to the host. The scene also carries the payments that
 * the host confirmed, which the host's answers update. The final check itself restarts the app, so
 * it has to come last.
 */
import { describe, expect, test } from 'vitest';
import { type Caller, tills } from '../../src/commerce/order/tills';
import { emptyCardFields } from '../../src/commerce/payment/paymentScreen';
import { resetCommerce } from '../../src/commerce/state';
import { html } from '../../src/platform/markup';
import { call } from '../../src/platform/operations';
import { sessionSecrets } from '../../src/platform/protectedStore';
import { persistent } from '../../src/platform/stores';
import { appendHtml } from '../../src/shell/appendHtml';
import { onBackKeyDown } from '../../src/shell/navigation/backKey';
import { store } from './commerce';
import { CARD, type Customer, customerAtCheckout, type Way } from './payments';

const RECORDED_AS: Record<Way, string> = {
  cash: 'cod',
  card: 'credit_card',
  stripe: 'stripe',
  paypal: 'paypal_express',
  payu: 'payu_money',
  phone: 'ccPhone',
  pickup: 'pickup',
};
const WAYS = Object.keys(RECORDED_AS) as Way[];
/**
 * Ways that end with an answer from the host. For the others `hostSays` does nothing, so a story
 * can call it whatever the way is.
 */
const AT_HOST: Way[] = ['stripe', 'paypal', 'payu'];
const ON_SCREEN = WAYS.filter((way) => way !== 'pickup');

interface Case {
  /**
   * Left out, the story runs for the ways that the caller offers; given, it runs for those that
   * are in both lists.
   */
  ways?: Way[];
  /** The way that pays in the end, where it is not the one that was tried first. */
  paidBy?: Way;
  run(scene: Scene): Promise<void>;
}

/** Each case ends with one order that stands, paid at most once. */
const CASES: Record<string, Case> = {
  'a double tap': {
    // No wait lies between the taps, so the second one comes before the app's timers have moved at
    // all.
    async run({ customer, way, open, hostSays }) {
      await open();
      customer.tap(way);
      customer.tap(way);
      await customer.wait();
      await hostSays('Success');
    },
  },
  'a late service, while the customer taps everything': {
    async run({ customer, way, ways, methods, open, hostSays }) {
      await open();
      // Both holds are set before the first tap, and each catches one reply of its method. Letting
      // a reply through that hasn't come does nothing, so the loop also suits a way that lacks one
      // of the calls.
      const replies = [methods.registration, methods.order].map(customer.line.holdReply);
      customer.tap(way);
      for (const letThrough of replies) {
        await customer.wait();
        onBackKeyDown();
        if (way !== 'pickup') for (const other of ways) customer.tap(other);
        await open();
        customer.tap(way);
        letThrough();
      }
      await customer.wait();
      await hostSays('Success');
    },
  },
  'a tap after the result': {
    async run({ customer, way, hostSays }) {
      await customer.pay(way);
      await hostSays('Success');
      customer.tap(way);
      await customer.wait();
      // The late tap may have typed the card again, and the final check reads the value of every
      // input.
      emptyCardFields();
    },
  },
  ...Object.fromEntries(
    (['registration', 'order'] as const).flatMap((step) =>
      (['fails', 'arrives, but its reply is lost'] as const).map((fault): [string, Case] => [
        `the ${step} call ${fault}`,
        {
          // Two steps times two faults make four cases. With "fails" the service answers 500 and
          // has accepted nothing; with a lost reply it has accepted the call, but the app is told
          // of an error.
          async run({ customer, way, methods, tryAgain, hostSays }) {
            if (fault === 'fails') customer.phone.plan({ method: methods[step], status: 500 });
            else customer.line.loseReply(methods[step]);
            await customer.pay(way);
            // The shop's Stripe payment has only an authorization to register, and that one arrives.
            if (customer.handOffs().length === 0) {
              expect([customer.result() === 'placed', customer.isBusy()]).toEqual([false, false]);
              await tryAgain(way);
              // After a lost registration reply the card may already be charged, so the app asks
              // first. The second registration has to carry the same order id, or the final check
              // would count two charges.
              if (fault !== 'fails' && step === 'registration' && ['card', 'stripe'].includes(way)) {
                await customer.answer('Pay anyway');
              }
            }
            await hostSays('Success');
          },
        },
      ]),
    ),
  ),
  'another page opens, and the totals change, in the registration': {
    ways: ['card', 'paypal', 'payu'],
    async run({ customer, way, methods, open, hostSays }) {
      await open();
      const letThrough = customer.line.holdReply(methods.registration);
      customer.tap(way);
      await customer.wait();
      expect(customer.isBusy()).toBe(true);
      appendHtml(html`<p>News</p>`, '', 1);
      // The totals and the PayPal settings change while the reply is held. What is handed over
      // later must still show the values from the time of the tap.
      store({ gtotal1: '1.00', ecomnewgtotal: '1', paypalFormHtml: '', paypalClientId: '' });
      letThrough();
      await customer.wait();
      // It isn't told as an earlier order.
      expect(customer.phone.dialogs()).toEqual([]);
      // A card payment hands nothing to the host, so the checks below concern PayPal and PayU.
      if (way === 'card') return;
      const handedOver = decodeURI(JSON.stringify(customer.handOffs()));
      // The opening quote pins the start of the amount: "23.00" matches, while "123.00" would not.
      expect(handedOver).toContain(customer.caller === 'food' ? '"23.00' : '"1234.50');
      expect(handedOver).toContain(way === 'payu' ? 'standInSalt' : 'payments@');
      await hostSays('Success');
    },
  },
  'after an empty card and a failed start of PayU': {
    ways: ON_SCREEN,
    // The failed PayU attempt may leave neither an order nor a hand-off behind, because the final
    // check expects those of `way` alone.
    async run({ customer, way, methods, open, hostSays }) {
      await open();
      customer.phone.plan({ method: methods.registration, status: 500 });
      await customer.pay('payu');
      customer.tap('card', { cnumber: '' });
      await customer.pay(way);
      await hostSays('Success');
    },
  },
  'a declined card, then cash': {
    ways: ['card'],
    paidBy: 'cash',
    async run({ customer, open }) {
      await open();
      customer.tap('card', { cnumber: '4000000000000002' });
      await customer.wait();
      // Nothing may be ordered for a declined card. Its number differs from that of CARD, so the
      // final check doesn't count this registration as a charge.
      expect([customer.result(), customer.sent(/Order$/)]).toEqual([undefined, []]);
      await customer.pay('cash');
    },
  },
  'a charged card whose order fails, and the customer goes back and picks cash': {
    ways: ['card'],
    async run({ customer, methods }) {
      customer.phone.plan({ method: methods.order, status: 500 });
      await customer.pay('card');
      onBackKeyDown();
      await customer.pay('cash');
      const [first, ...later] = customer.sent(/Order$/);
      // Exactly two sends with equal fields: the one that failed and its repetition. Picking cash
      // thus completes the order already paid by card, which is why this case has no `paidBy`.
      expect(later).toEqual([first]);
    },
  },
  'a charged card whose order fails, and the customer goes back and types no second one': {
    ways: ['card'],
    async run({ customer, methods }) {
      customer.phone.plan({ method: methods.order, status: 500 });
      await customer.pay('card');
      onBackKeyDown();
      await customer.wait();
      // Empty fields suffice, since the card is already charged and just the order is outstanding.
      customer.tap('card', { cnumber: '', cvvCode: '' });
      await customer.wait();
      expect([customer.result(), customer.phone.dialogs()]).toEqual(['placed', []]);
    },
  },
  'a charged card whose order fails, and the app is closed': {
    ways: ['card'],
    async run({ customer, methods, restart }) {
      customer.phone.plan({ method: methods.order, status: 500 });
      await customer.pay('card');
      await restart();
      expect(customer.phone.dialogs().join()).toContain('received your order');
    },
  },
  'the host declines, then cash': {
    ways: AT_HOST,
    paidBy: 'cash',
    async run({ customer, way, hostSays, tryAgain }) {
      await customer.pay(way);
      await hostSays('decline');
      expect([customer.result(), customer.sent(/notify/)]).toEqual(['failed', []]);
      await tryAgain('cash');
      // A late repetition of the refusal must not turn the cash order into a failed one.
      await hostSays('decline');
    },
  },
  'the host answers again and again': {
    ways: AT_HOST,
    async run({ customer, way, hostSays }) {
      await customer.pay(way);
      for (const result of ['Success', 'decline', 'Success']) await hostSays(result);
      expect(customer.result()).toBe('placed');
      await customer.press(customer.caller === 'food' ? 'Continue' : 'Continue My Orders');
      await hostSays('Success');
      // Once the customer has left the result page, another success must not bring it back. Three
      // successes in all lead to a single notification for Stripe, and to none for the other two.
      expect([customer.result(), customer.sent(/notify/).length]).toEqual([
        undefined,
        way === 'stripe' ? 1 : 0,
      ]);
    },
  },
  'the host is slow, and answers after a restart': {
    ways: AT_HOST,
    async run({ customer, way, hostSays, restart }) {
      await customer.pay(way);
      // The second attempt must not reach the host, as the final check allows one hand-off.
      await customer.pay(way);
      await restart();
      await customer.openPayment();
      await customer.pay('card');
      expect(customer.result()).toBeUndefined();
      await hostSays('Success');
      expect(customer.result()).toBe('placed');
    },
  },
  'the host never answers': {
    ways: AT_HOST,
    paidBy: 'cash',
    async run({ customer, way }) {
      await customer.pay(way);
      await customer.wait(120_000);
      expect([customer.result(), customer.isBusy()]).toEqual([undefined, false]);
      await customer.pay('cash');
      // The one order so far belongs to the first way. The cash order waits for the answer to the
      // dialog, and then both stand at the service, the first unpaid.
      expect(customer.sent(/Order$/)).toHaveLength(1);
      await customer.answer('Pay anyway');
    },
  },
  'the host answers while the customer is asked whether to pay again': {
    ways: AT_HOST,
    async run({ customer, way, hostSays }) {
      await customer.pay(way);
      await customer.wait(120_000);
      await customer.pay('card');
      await hostSays('Success');
      // The question is out of date by now: agreeing to it must not charge the card on top of the
      // payment at the host.
      await customer.answer('Pay anyway');
      expect(customer.result()).toBe('placed');
    },
  },
  'the host answers after a restart, on another page': {
    ways: AT_HOST,
    async run({ customer, way, hostSays, restart }) {
      await customer.pay(way);
      await restart();
      await hostSays('Success');
      expect(customer.result()).toBeUndefined();
      expect(customer.phone.dialogs().join()).toContain('received your order');
    },
  },
};

interface Variant {
  /** Ways that it doesn't offer. */
  without?: Way[];
  /** Where its payment records name a way otherwise. */
  recordedAs?: { [caller in Caller]?: Partial<Record<Way, string>> };
}

/** Runs every case over every way of paying, for food and in the shop, against the operations that are loaded. */
export function oneOrderOneCharge({ without = [], recordedAs }: Variant = {}): void {
  describe.each<Caller>(['food', 'ecom'])('One order, one charge: %s', (caller) => {
    // Pickup exists for food alone. A way that the variant lacks is also kept from the taps on
    // other ways within a scene.
    const ways = (caller === 'food' ? WAYS : ON_SCREEN).filter((way) => !without.includes(way));
    for (const [name, { ways: only = ways, paidBy, run }] of Object.entries(CASES)) {
      // The way replaces %s, which gives names such as "card: a double tap".
      test.each(ways.filter((way) => only.includes(way)))(`%s: ${name}`, async (way) => {
        const scene = sceneOf(customerAtCheckout(caller), way, ways);
        await run(scene);
        await expectOneOrder(scene, paidBy ?? way, { ...RECORDED_AS, ...recordedAs?.[caller] });
      });
    }
  });
}

type Scene = ReturnType<typeof sceneOf>;

function sceneOf(customer: Customer, way: Way, ways: Way[]) {
  const scene = {
    ...{ customer, way, ways: ways.filter((other) => other !== 'pickup'), paidAtHost: 0 },
    methods: tills[customer.caller].methods,
    open: async () => (way === 'pickup' ? undefined : customer.openPayment()),
    async hostSays(result: string) {
      if (!AT_HOST.includes(way)) return;
      // Set rather than added up, so repeated successes for one hand-off count once, while a
      // second hand-off would give 2 and fail the final check.
      if (result === 'Success') scene.paidAtHost = customer.handOffs().length;
      if (way === 'stripe') call('successFormStripe', result, 'ch_1');
      else call('paypalExpressReturn', result);
      await customer.wait();
    },
    async tryAgain(next: Way) {
      await customer.press('Retry');
      // Retry alone may complete an order whose charge went through; paying again is for when it
      // didn't.
      if (customer.result() !== 'placed') await customer.pay(next);
    },
    async restart() {
      // A closed app runs none of the steps of leaving a screen.
      const stored = { ...localStorage };
      appendHtml(html`<p>Home</p>`, '', 1);
      // Leaving the screen may change the storage, so the entries copied before are written back.
      // This has to precede `settleOrders`, which starts from what a closed app would have kept.
      Object.assign(localStorage, stored);
      resetCommerce();
      sessionSecrets.clear();
      call('settleOrders');
      await customer.wait();
    },
  };
  return scene;
}

/**
 * `way` is what the customer tried first and `paidBy` what settled the order; `words` gives the
 * name under which the service records each.
 */
async function expectOneOrder(scene: Scene, paidBy: Way, words: Record<Way, string>): Promise<void> {
  const { customer, methods, way } = scene;
  const accepted = (method: string) =>
    customer.line.accepted.filter((call) => call.method === method).map(({ body }) => body);
  const idIn = (body: string) => /<orderId>(.*?)</.exec(body)?.[1];
  const methodIn = (body: string) => /"paymentMethod":"(\w+)"/.exec(body)?.[1];

  // The service knows a repetition by its id. An order whose gateway never paid stays there, unpaid.
  const orders = [...new Map(accepted(methods.order).map((body) => [idIn(body), methodIn(body)])).values()];
  // Orders with the same id count once. PayPal followed by cash gives "paypal_express" and "cod",
  // whereas a declined card followed by cash gives just "cod".
  expect(orders).toEqual(
    way !== paidBy && AT_HOST.includes(way) ? [words[way], words[paidBy]] : [words[paidBy]],
  );
  const repeated = accepted(methods.order).length - orders.length;
  // An accepted order may be sent again only if its reply was lost: one lost reply means two
  // accepted calls with one id, so 2 - 1 = 1.
  expect(repeated).toBe(customer.line.lost.filter((method) => method === methods.order).length);

  // Food ordering registers a Stripe card too, and the service leaves that one to the host.
  const isCharge = (body: string) =>
    body.includes(CARD.cnumber) &&
    !body.includes('>authorize<') &&
    !(way === 'stripe' && customer.caller === 'food');
  // Registrations count by order id, so a repeated one is no second charge. A paid card gives 1 +
  // 0, a payment at the host 0 + 1.
  const charges = new Set(accepted(methods.registration).filter(isCharge).map(idIn)).size + scene.paidAtHost;
  expect(charges).toBe(['card', ...AT_HOST].includes(paidBy) ? 1 : 0);
  // This goes by `way`, not `paidBy`: a payment handed to the host stays handed over even when
  // cash settles the order.
  expect(customer.handOffs()).toHaveLength(AT_HOST.includes(way) ? 1 : 0);
  expect([customer.result() === 'failed', customer.isBusy()]).toEqual([false, false]);

  const fields = Array.from(document.querySelectorAll('input'), (field) => field.value);
  // Gathered before the restart below, which clears the session secrets and would hide a salt left
  // there.
  const kept = JSON.stringify([localStorage, sessionStorage, fields, sessionSecrets.get('payu_salt')]);
  // The short security code is matched with its quotes, because its digits could also occur inside
  // a longer number.
  expect(kept).not.toMatch(new RegExp(`${CARD.cnumber}|"${CARD.cvvCode}"|stand-in-secret|standInSalt`));

  await scene.restart();
  const carts = [persistent.get('cart'), persistent.get('ecomcart')];
  // Just the cart that was ordered is emptied. After a food order the shop's cart still holds its
  // 2, and the other way round.
  expect(carts).toEqual(customer.caller === 'food' ? [null, '2'] : ['2', null]);
  expect([
    persistent.get('successonback'),
    persistent.get('owedCalls'),
    persistent.get('fooduserid'),
  ]).toEqual([null, null, null]);
}
