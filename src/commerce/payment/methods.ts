import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../platform/markup';
import { icon } from '../../ui';

/** All that is known of a way of paying for a delivery. */
interface WayOfPaying {
  /** The ids of its tab on the payment screen, and of the panel that the tab opens. */
  tab: string;
  panel: string;
  sign: Markup;
  /** The tab shows the sign alone; the caption is for readers of the screen. */
  caption(): string;
  /** How orders name it: first the word that this app sends, then others that the service writes. */
  inOrders: readonly [string, ...string[]];
  /** For a panel of one sentence and "Confirm". The card and the order by phone have panels of their own (`panels.ts`). */
  confirm?: { sentence(): string; pay(): Markup };
  /** The store takes the money itself. "Confirm" is then `tap('submitOrder', …)` with the method's key. */
  paidLater?: true;
  /** A label doesn't switch it on, and it opens first only where it is the only one. */
  needsNoLabel?: true;
}

const wordMark = (name: string): Markup =>
  html`<i class="pay-mark" data-name="${name}" aria-hidden="true"></i>`;

/** The ways of paying by their keys at the service, in the order of their tabs. */
export const METHODS = {
  cc: {
    tab: 'eOrderCard',
    panel: 'payCard',
    sign: icon('icon-credit-card'),
    caption: () => 'Card',
    inOrders: ['credit_card'],
  },
  stripe: {
    tab: 'eOrderStripe',
    panel: 'payCard',
    sign: wordMark('Stripe'),
    caption: () => 'Stripe',
    inOrders: ['stripe'],
    needsNoLabel: true,
  },
  cc_phone: {
    tab: 'eOrderPhone',
    panel: 'payPhoneCall',
    sign: icon('icon-phone'),
    caption: () => text.order_by_phone_food,
    inOrders: ['ccPhone'],
  },
  payu_money: {
    tab: 'eOrderPayu',
    panel: 'payPayu',
    sign: wordMark('PayU'),
    caption: () => text.payuu_food,
    inOrders: ['payu_money'],
    confirm: {
      sentence: () => text.Please_click_on_the_confirm_to_pay_through_PayU_food,
      pay: (): Markup => tap('userRegistrationPayuExpress'),
    },
  },
  paypal: {
    tab: 'eOrderPaypal',
    panel: 'payPaypal',
    sign: wordMark('PayPal'),
    caption: () => text.paypal_food,
    inOrders: ['paypal_express', 'paypal'],
    confirm: {
      sentence: () => text.Please_click_on_the_confirm_to_pay_through_Paypal_food,
      pay: (): Markup => tap('userRegistrationPaypalExpress'),
    },
  },
  cod: {
    tab: 'eOrderCod',
    panel: 'payCashOnD',
    sign: icon('icon-money'),
    caption: () => 'COD',
    inOrders: ['cod'],
    // Hosts and owners' markup know cash by this older code.
    confirm: {
      sentence: () => text.Pay_using_Cash_on_Delivery_food,
      pay: (): Markup => tap('submitOrder', '1'),
    },
    paidLater: true,
  },
} as const satisfies Record<string, WayOfPaying>;

export type Method = keyof typeof METHODS;

export const ALL_METHODS = Object.keys(METHODS) as Method[];

export const methodNamed = (method: Method): WayOfPaying => METHODS[method];

/** The word by which an order that is sent names its way of paying. A pick-up is paid at the store. */
export type OrderWord = (typeof METHODS)[Method]['inOrders'][0] | 'pickup';

/** The key of a pick-up among the labels. It has no place on the payment screen. */
export const PICK_UP = 'pu';

/** The methods that a label switches on. Among several, the first of these opens its panel. */
export const LABELLED = ALL_METHODS.filter((method) => !methodNamed(method).needsNoLabel);

/** The labels in a reply such as "cod|Cash##paypal|##pu|Pick up", by their keys; an empty one switches its method off. */
export function labelsIn(reply: string): Map<string, string> {
  const labels = new Map<string, string>();
  for (const entry of reply.split('##')) {
    const [key = '', label = ''] = entry.split('|');
    if (label) labels.set(key, label);
    else labels.delete(key);
  }
  return labels;
}

/** The services write the word of a pick-up in several ways. */
export const isPickUp = (wordInOrder: string): boolean => /^(pu|pick ?up)$/i.test(wordInOrder.trim());

/** The key of the label that an order's word stands for. */
export const labelKeyOf = (wordInOrder: string): Method | typeof PICK_UP | undefined =>
  isPickUp(wordInOrder)
    ? PICK_UP
    : LABELLED.find((method) => methodNamed(method).inOrders.includes(wordInOrder));

/** The word of a method that is paid later, by the code that its "Confirm" hands to `submitOrder`. */
export function paidLaterBy(code: string): OrderWord | undefined {
  const method = ALL_METHODS.find((key) => key === (code === '1' ? 'cod' : code));
  return method && methodNamed(method).paidLater && METHODS[method].inOrders[0];
}

interface Arrangement {
  tabs: readonly Method[];
  /** The method whose panel is open. */
  open: Method | undefined;
}

/**
 * What the screen shows for the keys that the service has enabled; without a known one, the `labelled` tabs stay. A method
 * that is the only one has its panel and no tab, except for `ownTab`.
 */
export function arrange(keys: readonly string[], labelled: readonly Method[], ownTab?: Method): Arrangement {
  // One that has a label but isn't enabled would take orders that nobody pays.
  const offered = ALL_METHODS.filter((method) => keys.includes(method));
  const [only] = offered;
  return {
    tabs: only ? (keys.length > 1 || only === ownTab ? offered : []) : labelled,
    open: LABELLED.find((method) => offered.includes(method)) ?? only,
  };
}
