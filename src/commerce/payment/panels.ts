import { text } from '../../catalogue/quorvel_language';
import { type Content, html, type Markup, tap, thisElement } from '../../platform/markup';
import { button, card, field, icon, screen, selectField, subheading } from '../../ui';
import { isFood, type Till } from '../order/tills';
import { ALL_METHODS, METHODS, type Method } from './methods';

/** The words and the taps of the payment screen. */
export interface PaymentWords {
  captions: Record<Method, string>;
  chooseTab: Markup;
  card: Record<'type' | 'month' | 'year' | 'codeHint' | 'holder', string>;
  /** A card form without its heading and without the choice of a type. */
  plainCard?: boolean;
  /** What stands before the number. */
  calling: string;
  orderByPhone: Markup;
  panels: Record<'payu_money' | 'paypal' | 'cod', string>;
  confirm: string;
}

export function paymentWords(till: Till): PaymentWords {
  const food = isFood(till);
  return {
    captions: {
      cc: 'Card',
      stripe: 'Stripe',
      cc_phone: text.order_by_phone_food,
      payu_money: text.payuu_food,
      paypal: text.paypal_food,
      cod: 'COD',
    },
    chooseTab: tap(food ? 'checkPaymentTabsfood' : 'checkPaymentTabs', thisElement),
    card: {
      type: food ? text.cccardype_food : text.card_type_food,
      month: food ? text.exxxpirymonth_food : text.expiry_month_food,
      year: food ? text.eeexpiryear_food : text.expiry_year_food,
      codeHint: food
        ? text.checkthebackoyourcreditcardforcvv_ffod
        : text.check_the_back_of_your_credit_card_for_cvv_food,
      holder: food ? text.cccccardolder_food : text.card_holder_name_food,
    },
    calling: `${text.you_can_order_by_calling_food}${food ? '' : ' '}`,
    orderByPhone: tap(food ? 'submitOrderCCPhone' : 'submitOrderCCPhoneEcom', '1'),
    panels: {
      payu_money: text.Please_click_on_the_confirm_to_pay_through_PayU_food,
      paypal: text.Please_click_on_the_confirm_to_pay_through_Paypal_food,
      cod: text.Pay_using_Cash_on_Delivery_food,
    },
    confirm: text.confirm_food,
  };
}

/** All tabs and panels, hidden until the service has said which the app offers. */
export function paymentBlock(words: PaymentWords, methods: readonly Method[] = ALL_METHODS): Markup {
  const confirmPanel = (method: keyof PaymentWords['panels'], pay: Markup) =>
    panel(method, words.panels[method], button({ label: words.confirm, tap: pay }));
  const placeOrder = button({ id: 'payBtn', label: text.place_order_food, tap: tap('PayButtonFood') });
  return screen({ id: 'paymentView', classes: 'payment', attributes: html`hidden`, bottom: placeOrder }, [
    html`<div id="paymentTabs" class="ui-segments">${methods.map((method) => tab(method, words))}</div>`,
    cardPanel(words),
    phonePanel(words),
    confirmPanel('payu_money', tap('userRegistrationPayuExpress')),
    confirmPanel('paypal', tap('userRegistrationPaypalExpress')),
    confirmPanel('cod', tap('submitOrder', '1')),
  ]);
}

export const paymentHolder = (): ParentNode =>
  document.getElementById('contentHolder6') ?? document.createDocumentFragment();

/** Other pages hold card fields of the same ids. */
export const paymentElement = <Found extends HTMLElement>(id: string): Found | null =>
  paymentHolder().querySelector<Found>(`#${id}`);

const wordMark = (name: string): Markup =>
  html`<i class="pay-mark" data-name="${name}" aria-hidden="true"></i>`;

const SIGNS: Record<Method, Markup> = {
  cc: icon('icon-credit-card'),
  stripe: wordMark('Stripe'),
  cc_phone: icon('icon-phone'),
  payu_money: wordMark('PayU'),
  paypal: wordMark('PayPal'),
  cod: icon('icon-money'),
};

const tab = (method: Method, { captions, chooseTab }: PaymentWords): Markup =>
  html`<button type="button" id="${METHODS[method].tab}" ${chooseTab}>${SIGNS[method]}<span>${captions[method]}</span></button>`;

const panel = (method: Method, sentence: Content, action: Markup): Markup =>
  card([html`<div class="pay-sign">${SIGNS[method]}</div><p dir="auto">${sentence}</p>`, action], {
    id: METHODS[method].panel,
    classes: 'pay-panel',
  });

function phonePanel({ calling, orderByPhone }: PaymentWords): Markup {
  const number = html`<a href="#" id="payThroughCallNumber" dir="ltr" ${orderByPhone}> </a>`;
  const callNow = button({ id: 'callToPay', label: text.call_now_food, tap: orderByPhone });
  return panel('cc_phone', html`${calling}${number}<span id="payThroughCallText"></span>`, callNow);
}

function cardPanel({ card: words, plainCard }: PaymentWords): Markup {
  const types = ['visa', 'mastercard', 'amex', 'discover'];
  const type = selectField({ id: 'card_type', label: words.type, options: types });
  const expiry = [digits('ExpairyMonth', words.month, 'MM', 2), digits('ExpairyYear', words.year, 'YYYY', 4)];
  const fields = [
    plainCard ? html`<div hidden>${type}</div>` : type,
    digits('cnumber', text.caaardnumber_food, 'XXXX-XXXX-XXXX-XXXX', 16),
    html`<div class="ui-pair">${expiry}</div>`,
    digits('cvvCode', text.ccardssecuritode_food, 'CVV', 4, words.codeHint),
    field({ id: 'cHolder', label: words.holder, placeholder: words.holder, attributes: unremembered(20) }),
  ];
  const heading = html`<div id="payModeText">${subheading('', { id: 'paraText' })}</div>`;
  return card([!plainCard && heading, html`<div id="stripeLable">${fields}</div>`], { id: 'payCard' });
}

/** A text field with the digit keyboard: a number field would hide wrong input from the checks. */
const digits = (id: string, label: string, placeholder: string, length: number, hint?: string): Markup =>
  field({
    id,
    label,
    placeholder,
    hint,
    attributes: html`inputmode="numeric" dir="ltr" ${unremembered(length)}`,
  });

const unremembered = (length: number): Markup =>
  html`maxlength="${length}" autocomplete="off" spellcheck="false"`;
