import { onTestFinished, vi } from 'vitest';
import '../../src/shell';
import '../../src/commerce';
import '../../src/food';
import '../../src/shop';
import { writeHandOff } from '../../src/commerce/order/handOff';
import { withoutAddress } from '../../src/commerce/order/handOffRecords';
import type { Caller } from '../../src/commerce/order/tills';
import { resetCommerce } from '../../src/commerce/state';
import { FOOD_HAND_OFF } from '../../src/food/payment/handOff';
import { html } from '../../src/platform/markup';
import { call } from '../../src/platform/operations';
import { activePage } from '../../src/platform/pages';
import { appendHtml, openScreen } from '../../src/shell/appendHtml';
import { smallDefinition } from '../definition';
import { startPhone } from '../phone';
import { store, totalledFoodCart, totalledShopCart } from './commerce';

export type Way = 'cash' | 'card' | 'stripe' | 'paypal' | 'payu' | 'phone' | 'pickup';

export const CARD = {
  cnumber: '4111111111111111',
  ExpairyMonth: '7',
  ExpairyYear: '2031',
  cvvCode: '987',
  cHolder: 'Anna Maria Lopez',
};

const FORM = {
  ...{ bfname: 'Anna Maria Lopez', bpNo: '555 0100', bemail: 'anna@example.org', bsAddress: '4 Quay Lane' },
  ...{ bCity: 'Galway', bState: 'Connacht', bZip: 'H91', bCountry: 'IE' },
  ...{ pickUpAddress: '12 Main St\nSpringfield', pickUpText: '', pickUpTimeFood: '14:30' },
};

/** The tab of each way, and its button. */
const CONTROLS = {
  cash: ['eOrderCod', '#payCashOnD button'],
  card: ['eOrderCard', '#payBtn'],
  stripe: ['eOrderStripe', '#payBtn'],
  paypal: ['eOrderPaypal', '#payPaypal button'],
  payu: ['eOrderPayu', '#payPayu button'],
  phone: ['eOrderPhone', '#callToPay'],
} as const;

export type Customer = ReturnType<typeof customerAtCheckout>;

/**
 * A guest with both carts filled, in front of a filled checkout form. The app's timers stand still until `wait` moves
 * them; its requests go to the stand-in service.
 */
export function customerAtCheckout(caller: Caller, typed: Record<string, string> = {}) {
  const phone = startPhone({ definition: smallDefinition({}) });
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const line = tapLine();
  const opened = standInScreens();
  resetCommerce();
  store({ applicationID: '4711', AppName: 'Café', layout: 'list' });
  for (const fill of caller === 'food'
    ? [totalledShopCart, totalledFoodCart]
    : [totalledFoodCart, totalledShopCart])
    fill();
  appendHtml(html`<p>Home</p>`, '', 1);
  const fields = Object.entries({ ...FORM, ...typed }).map(
    ([id, value]) => html`<textarea id="${id}">${value}</textarea>`,
  );
  appendHtml(html`${fields}<input type="checkbox" id="show_billing_address">`, 5, 5);

  const find = <Found extends HTMLElement>(selector: string) => document.querySelector<Found>(selector);
  const customer = {
    ...{ phone, line, opened, caller },
    /** Lets so much time pass (ms), and every reply arrive that isn't held back. */
    async wait(time = 3000) {
      await vi.advanceTimersByTimeAsync(0);
      await line.quiet();
      for (let left = time; left > 0; ) {
        const step = vi.getTimerCount() > 0 ? Math.min(left, 1000) : left;
        await vi.advanceTimersByTimeAsync(step);
        await line.quiet();
        left -= step;
      }
    },
    async openPayment() {
      call('payAfterValidate', caller);
      await customer.wait(2000);
    },
    typeCard(card: Partial<typeof CARD> = {}) {
      for (const [id, value] of Object.entries({ ...CARD, ...card })) {
        const field = find<HTMLInputElement>(`#contentHolder6 #${id}`);
        if (field) field.value = value;
      }
    },
    /** Taps what pays in that way, whether or not an overlay or another page covers it. */
    tap(way: Way, card: Partial<typeof CARD> = {}) {
      if (way === 'pickup') {
        const address = withoutAddress(FORM.bfname, FORM.bpNo);
        writeHandOff(FOOD_HAND_OFF, {
          email: FORM.bemail,
          billing: address,
          shipping: address,
          isPickUp: true,
        });
        return void call('submitOrderPickUp');
      }
      const [tab, button] = CONTROLS[way];
      find(`#${tab}`)?.click();
      if (button === '#payBtn') customer.typeCard(card);
      find(button)?.click();
    },
    async pay(way: Way) {
      if (way !== 'pickup' && activePage()?.id !== 'page7') await customer.openPayment();
      customer.tap(way);
      await customer.wait();
    },
    /** Presses a button of the shown page; answers whether there is one. */
    async press(label: string) {
      const button = Array.from(activePage()?.querySelectorAll('button') ?? []).find(
        (b) => b.textContent === label,
      );
      button?.click();
      await customer.wait();
      return Boolean(button);
    },
    /** Presses that button of the open dialog, and waits until the dialog has told the app. */
    async answer(label: string) {
      const dialog = Array.from(document.querySelectorAll('dialog')).pop();
      const closed = new Promise((end) => dialog?.addEventListener('close', end));
      phone.press(label);
      await closed;
      await customer.wait();
    },
    result: () =>
      activePage()
        ?.querySelector('.order-result')
        ?.className.match(/placed|failed/)?.[0],
    isBusy: () => find('.quorvel-loader')?.hidden === false,
    /** The fields of the calls of these methods, in their order. */
    sent: (method: RegExp) =>
      phone
        .received()
        .filter((call) => method.test(call.method))
        .map((call) => Object.fromEntries(call.fields)),
    /** The payments that were handed to the host. */
    handOffs: () =>
      phone.calls.filter(({ name }) => /^(foodpaypal:|openPayU|saveCreditCardStripe)/.test(name)),
  };
  return customer;
}

/** The screens that a payment leads on to are only noted. */
function standInScreens(): string[] {
  const opened: string[] = [];
  for (const name of ['myOrders', 'myOrdersEcom', 'getFoodorderingData', 'bindCart', 'ecomCart_View']) {
    vi.stubGlobal(name, () => {
      opened.push(name);
      openScreen(html`<p>${name}</p>`);
    });
  }
  onTestFinished(() => void vi.unstubAllGlobals());
  return opened;
}

/** Sits between the app and the service: it can hold a reply back, or lose it after the service has acted. */
function tapLine() {
  const send = XMLHttpRequest.prototype.send;
  const fates = new Map<string, (deliver: () => void, lose: () => void) => void>();
  const underWay = new Set<Promise<unknown>>();
  /** What the service has acted on. */
  const accepted: { method: string; body: string }[] = [];
  const lost: string[] = [];
  const spy = vi.spyOn(XMLHttpRequest.prototype, 'send').mockImplementation(function (
    this: XMLHttpRequest,
    body,
  ) {
    const { onload, onerror } = this;
    const method = /<soap:Body><(\w+)/.exec(String(body))?.[1] ?? '';
    if (onload) {
      const ended: Promise<unknown> = new Promise((end) => this.addEventListener('loadend', end));
      underWay.add(ended);
      void ended.then(() => underWay.delete(ended));
      this.onload = (event) => {
        const fate = String(body).includes('>authorize<') ? undefined : fates.get(method);
        if (fate) fates.delete(method);
        if (this.status === 200) accepted.push({ method, body: String(body) });
        const deliver = () => onload.call(this, event);
        if (fate) fate(deliver, () => onerror?.call(this, event));
        else deliver();
      };
    }
    send.call(this, body);
  });
  onTestFinished(() => spy.mockRestore());
  return {
    accepted,
    lost,
    loseReply: (method: string) =>
      void fates.set(method, (_, lose) => {
        lost.push(method);
        lose();
      }),
    /** The answer lets the reply through. */
    holdReply(method: string): () => void {
      let held = () => {};
      fates.set(method, (deliver) => {
        held = deliver;
      });
      return () => held();
    },
    async quiet() {
      while (underWay.size > 0) await Promise.all(underWay);
    },
  };
}
