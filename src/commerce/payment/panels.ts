import { text } from '../../catalogue/quorvel_language';
import { type Content, html, type Markup, tap, thisElement } from '../../platform/markup';
import { button, card, field, screen, selectField, subheading } from '../../ui';
import { isFood, type Till } from '../order/tills';
import { ALL_METHODS, METHODS, type Method, methodNamed } from './methods';

/** The words and the taps of the payment screen. */
interface PaymentWords {
  captions: Record<Method, string>;
  chooseTab: Markup;
  card: Record<'type' | 'month' | 'year' | 'codeHint' | 'holder', string>;
  /** A card form without its heading and without the choice of a type. */
  plainCard?: boolean;
  /** What stands before the number. */
  calling: string;
  orderByPhone: Markup;
  /** Above "Confirm". */
  sentences: Record<Method, string>;
  confirm: string;
}

export function paymentWords(till: Till): PaymentWords {
  const food = isFood(till);
  return {
    captions: ofEach((method) => methodNamed(method).caption()),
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
    sentences: ofEach((method) => methodNamed(method).confirm?.sentence() ?? ''),
    confirm: text.confirm_food,
  };
}

const ofEach = (wordOf: (method: Method) => string): Record<Method, string> =>
  Object.fromEntries(ALL_METHODS.map((method) => [method, wordOf(method)])) as Record<Method, string>;

/** All tabs and panels, hidden until the service has said which the app offers. */
export function paymentBlock(words: PaymentWords, methods: readonly Method[] = ALL_METHODS): Markup {
  const confirmPanel = (method: Method) => {
    const { confirm } = methodNamed(method);
    return (
      confirm && panel(method, words.sentences[method], button({ label: words.confirm, tap: confirm.pay() }))
    );
  };
  const placeOrder = button({ id: 'payBtn', label: text.place_order_food, tap: tap('PayButtonFood') });
  return screen({ id: 'paymentView', classes: 'payment', attributes: html`hidden`, bottom: placeOrder }, [
    html`<div id="paymentTabs" class="ui-segments">${methods.map((method) => tab(method, words))}</div>`,
    cardPanel(words),
    phonePanel(words),
    methods.map(confirmPanel),
  ]);
}

export const PAYMENT_HOLDER = 6;

export const paymentHolder = (): ParentNode =>
  document.getElementById(`contentHolder${PAYMENT_HOLDER}`) ?? document.createDocumentFragment();

/** Other pages hold card fields of the same ids. */
export const paymentElement = <Found extends HTMLElement>(id: string): Found | null =>
  paymentHolder().querySelector<Found>(`#${id}`);

const tab = (method: Method, { captions, chooseTab }: PaymentWords): Markup =>
  html`<button type="button" id="${METHODS[method].tab}" ${chooseTab}>${METHODS[method].sign}<span>${captions[method]}</span></button>`;

const panel = (method: Method, sentence: Content, action: Markup): Markup =>
  card([html`<div class="pay-sign">${METHODS[method].sign}</div><p dir="auto">${sentence}</p>`, action], {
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
    // Room for the dashes, or for the blanks that stand on the card.
    digits('cnumber', text.caaardnumber_food, 'XXXX-XXXX-XXXX-XXXX', 19),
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
