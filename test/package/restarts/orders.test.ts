/** The app is ended at every moment of every way to pay an order. It comes back usable, with one order that is paid once. */
import { describe, type ExpectStatic, test } from 'vitest';
import { orderBook } from '../../../preview/rooms/commerce/orders';
import { usePhones } from '../phone/builtPhone';
import { type HurriedPhone, startHurriedPhone } from '../phone/hurriedPhone';
import {
  agreed,
  click,
  dialogText,
  endAndStart,
  endDuring,
  handOffs,
  hasFrame,
  LONG,
  received,
  shows,
  walk,
} from './steps';

// Pays orders on one phone for a pair of seller and way, and ends the app at the moments that
// `MOMENTS` lists for that way. A round fills the cart, goes to the button that pays, plays the
// moment and then counts the orders. `sceneOf` binds the phone, the seller's operations and the
// way's controls into the steps that the moments are made of. The order book isn't emptied between
// rounds, so the expected number grows by one with each moment, and a lost or doubled order shows
// up at once.
usePhones();

const TILLS = {
  food: {
    type: 'foodordering',
    caller: 'food',
    taps: { product: 'openDetailPage', add: 'cart_add', cart: 'bindCart', on: 'continueCheckout' },
    methods: { registration: 'foodPaymentRegistrationInfo', order: 'foodOrder' },
  },
  shop: {
    type: 'ecommerce',
    caller: 'ecom',
    taps: {
      product: 'openEcomDetailPage',
      add: 'addToCartEcom',
      cart: 'ecomCart_View',
      on: 'ecomContinueCheckout',
    },
    methods: { registration: 'ecommPaymentRegistrationInfo', order: 'ecommOrder' },
  },
} as const;
type Seller = keyof typeof TILLS;

/** By their names in the order book: the tab and the button of each way, and the host's callback where it takes the money. */
const WAYS = {
  cod: { tab: '#eOrderCod', button: '#payCashOnD button' },
  ccPhone: { tab: '#eOrderPhone', button: '#callToPay' },
  pickup: {},
  credit_card: { tab: '#eOrderCard', button: '#payBtn' },
  stripe: { tab: '#eOrderStripe', button: '#payBtn', callback: 'successFormStripe' },
  paypal_express: { tab: '#eOrderPaypal', button: '#payPaypal button', callback: 'paypalExpressReturn' },
  payu_money: { tab: '#eOrderPayu', button: '#payPayu button', callback: 'paypalExpressReturn' },
} as const;
type Way = keyof typeof WAYS;

const ALL = Object.keys(WAYS) as Way[];
/**
 * The ways with a callback: `stripe`, `paypal_express` and `payu_money`. Only for these can
 * `hostSays` be called.
 */
const AT_HOST = ALL.filter((way) => 'callback' in WAYS[way]);

const LINE = '[onclick*="QuantityManage("]';
const ADDRESS = {
  ...{ bfname: 'Anna Lopez', bpNo: '5550100', bemail: 'anna@example.org', bsAddress: '4 Quay Lane' },
  ...{ bCity: 'Galway', bState: 'Connacht', bZip: '12345', bCountry: 'IE' },
};
const CARD = {
  cnumber: '4111111111111111',
  ExpairyMonth: '7',
  ExpairyYear: '2099',
  cvvCode: '987',
  cHolder: 'Anna',
};
const RECEIVED = "We've received your order";

type Scene = ReturnType<typeof sceneOf>;

/** Each begins in front of the button that pays, and ends with the order placed. */
const MOMENTS: Record<string, { ways: Way[]; run(scene: Scene): Promise<void> }> = {
  'in the registration': {
    ways: ['cod', 'credit_card', 'stripe'],
    async run({ phone, expect, seller, way, methods, tapPay, checkOut, payAgain }) {
      // The shop has a card authorized first, which takes no money, and charges it with a second call.
      await endDuring(
        phone,
        methods.registration,
        tapPay,
        seller === 'shop' && way === 'credit_card' ? 2 : 1,
      );
      await checkOut();
      await payAgain(async () => {
        // A card may have been charged with either seller, a Stripe payment only with `food`. In
        // the other cases no warning is awaited, and `payAgain` goes straight on.
        const mayBeCharged = way === 'credit_card' || (way === 'stripe' && seller === 'food');
        if (mayBeCharged) expect(await agreed(phone)).toContain('You may have paid already');
      });
    },
  },
  'in the order call': {
    ways: ALL.filter((way) => way !== 'credit_card'),
    // A charged card is left out because its next moment needs no second checkout: there the
    // receipt comes after the restart by itself.
    async run({ phone, methods, tapPay, checkOut, payAgain }) {
      await endDuring(phone, methods.order, tapPay);
      await checkOut();
      await payAgain();
    },
  },
  'in the order call of a card that is charged': {
    ways: ['credit_card'],
    async run({ phone, expect, methods, tapPay }) {
      await endDuring(phone, methods.order, tapPay);
      expect(await agreed(phone)).toContain(RECEIVED);
    },
  },
  'at the gateway, whose result comes with the start': {
    ways: AT_HOST,
    async run({ phone, expect, handOver, hostSays }) {
      await handOver();
      expect(await handOffs(phone)).toHaveLength(1);
      await endAndStart(phone, () => hostSays('Success'));
      expect(await agreed(phone)).toContain(RECEIVED);
    },
  },
  'at the gateway, whose result comes when the customer has tried again': {
    ways: AT_HOST,
    async run({ phone, expect, handOver, hostSays, checkOut, tapPay }) {
      await handOver();
      // The first payment is still open at the host when the customer pays again. The second try
      // has to end in a question without another hand-off, and the late result then completes the
      // first payment.
      await endAndStart(phone);
      await checkOut();
      await tapPay();
      await phone.settle();
      // Which of them depends on the time that has passed.
      expect(await dialogText(phone)).toMatch(/still being processed|You may have paid already/);
      expect(await handOffs(phone)).toEqual([]);
      await hostSays('Success');
      await phone.settle();
      expect(await shows(phone, '.order-result.placed')).toBe(true);
    },
  },
  'before the service has heard of the charge': {
    ways: ['stripe'],
    async run({ phone, expect, handOver, hostSays, orders }) {
      await handOver();
      // There is no settling between the result and the end of the app, so the start has to bring
      // the charge to the service.
      await hostSays('Success');
      await endAndStart(phone);
      expect(orders().at(-1)).toMatchObject({ status: 'Success' });
    },
  },
};

describe.concurrent.for(['food', 'shop'] as const)('An order of the %s module', LONG, (seller) => {
  // Seven ways for `food` and six for `shop`, which has no pick-up.
  test.concurrent.for(ALL.filter((way) => way !== 'pickup' || seller === 'food'))(
    'paid by %s outlasts a restart at any moment',
    async (way, { expect }) => {
      const phone = await startHurriedPhone({ changes: { layout: 'bottom' } });
      const scene = sceneOf(phone, seller, way, expect);
      const moments = Object.entries(MOMENTS).filter(([, { ways }]) => ways.includes(way));
      // `cod` has two moments and ends with two orders, `stripe` has five and ends with five. The
      // moments build on each other, so a failure in one ends the test for that way.
      for (const [count, [moment, { run }]] of moments.entries()) {
        await scene.fillCart();
        await scene.checkOut();
        await run(scene);
        await scene.expectOrders(count + 1, `after a restart ${moment}`);
      }
      expect(phone.errors).toEqual([]);
      await phone.close();
    },
  );
});

function sceneOf(phone: HurriedPhone, seller: Seller, way: Way, expect: ExpectStatic) {
  const { type, caller, taps, methods } = TILLS[seller];
  // The wider type makes the three controls optional. Without it they couldn't be taken out of
  // `WAYS[way]`, as `pickup` has none of them.
  const controls: { tab?: string; button?: string; callback?: 'successFormStripe' | 'paypalExpressReturn' } =
    WAYS[way];
  const { tab, button, callback } = controls;
  // The steps call each other through `scene` and not through `this`, because the moments take
  // them out of the object and call them on their own.
  const scene = {
    ...{ phone, seller, way, expect, methods },
    // A function, so that the book is read anew at each call and not once when the scene is made.
    orders: () => orderBook(phone.service.world, seller),
    async fillCart() {
      await walk(phone, type, [taps.product]);
      await phone.page.evaluate(() => {
        for (const list of document.querySelectorAll('select')) list.selectedIndex = 1;
        for (const choice of document.querySelectorAll<HTMLElement>('.page.shown [type=radio]'))
          choice.click();
      });
      await phone.tap(taps.add);
    },
    /** From wherever the customer is, to the button that pays. */
    async checkOut() {
      await walk(phone, type, [taps.cart]);
      expect(await shows(phone, LINE), 'the line of the cart').toBe(true);
      await phone.tap(taps.on);
      // Without a value it is the form of a pick-up.
      if (!tab) await phone.run('checkoutView');
      // `type` passes over fields that the page doesn't have, so the pick-up time can go along
      // with any form, as the card does below.
      await phone.type({ ...ADDRESS, pickUpTimeFood: '14:30' });
      if (!tab) return;
      // Like `addDataForPickUp`, it goes past the checks, which go by the opening hours.
      await phone.run('payAfterValidate', caller);
      await click(phone, tab);
      await phone.type(CARD);
    },
    // Doesn't settle, so that a caller can still end the app in the calls that the tap sets off.
    // `handOver` is the same tap with the settling.
    tapPay: () => (button ? click(phone, button) : phone.call('addDataForPickUp')),
    // The cast picks one of the two callbacks for the type check. Where a way has no callback,
    // this must not be called.
    hostSays: (result: string) => phone.call(callback as 'successFormStripe', result, 'ch_1'),
    async handOver() {
      await scene.tapPay();
      await phone.settle();
    },
    async payAgain(asked?: () => Promise<void>) {
      await scene.handOver();
      // `asked` answers a warning that comes before the ways at the host show their own dialog, so
      // the two can't change places.
      await asked?.();
      if (callback) await agreed(phone);
      // The stand-in gateway tells the service first, and then the app.
      while (!(await shows(phone, '.order-result'))) await phone.settle();
      expect(await shows(phone, '.order-result.placed')).toBe(true);
    },
    async expectOrders(count: number, when: string) {
      // Starts the app once more, so that the frame and the empty cart are judged by what was
      // stored and not by what the last page still showed.
      await endAndStart(phone);
      expect(await hasFrame(phone), when).toBe(true);
      await walk(phone, type, [taps.cart]);
      expect(await shows(phone, LINE), `the bought cart ${when}`).toBe(false);
      expect(
        scene.orders().map(({ paymentMethod }) => paymentMethod),
        when,
      ).toEqual(Array(count).fill(way));
      // The service knows a repetition by its id.
      const charges = received(phone, methods.registration).filter(
        ({ paymentDetail, transType }) => paymentDetail?.includes(CARD.cnumber) && transType !== 'authorize',
      );
      if (way === 'credit_card')
        expect(new Set(charges.map(({ orderId }) => orderId)).size, when).toBe(count);
    },
  };
  return scene;
}
