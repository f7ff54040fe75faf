import { text } from '../../catalogue/quorvel_language';
import { nativeAlert } from '../../platform/dialogs';
import { expose } from '../../platform/operations';
import { askService } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { alertPopUp, checkNetworkConnection, tellNoAnswer } from '../../shell/alerts';
import { tellChargeUnanswered } from '../order/doubt';
import { amountOf, type Order, registrationCall } from '../order/order';
import { askUnderId, isRefusal, renewCardOrderId } from '../order/orderIds';
import { type PaymentRegistrationReply, registrationIn } from '../order/orderRecords';
import { isPaying, payOnce } from '../order/payOnce';
import { type Route, submitAs } from '../order/submitOrder';
import { currentTill, isFood } from '../order/tills';
import { commerce } from '../state';
import { type Card, type CardCheck, cardDetail, cardRefusal } from './cardChecks';
import { needStripeAccount } from './gatewaySettings';
import { paymentElement } from './panels';
import { emptyCardFields, sendPaidOrder } from './paymentScreen';
import { Submitstripepayment } from './stripe';

declare module '../../platform/operations' {
  interface Operations {
    PayButtonFood: typeof PayButtonFood;
  }
}

/** "Place Order", for food and in the shop: the service charges the card, or the host does through Stripe. */
const PayButtonFood = (): Promise<void> => payByCard();

/** What a variant does otherwise with a card. */
interface CardRules {
  checks?: readonly CardCheck[];
  /** Where nobody can choose the card's type. */
  typeOf?(number: string): string;
  /** The shop's second call, which charges the card; and what follows its refusal, in place of the alert. */
  sale?: { route: Route; refused(): unknown };
}

export async function payByCard({ checks, typeOf, sale }: CardRules = {}): Promise<void> {
  // Who has paid already needs no second card.
  if (isPaying() || sendPaidOrder(currentTill())) return;
  persistent.set('paypalTypeButton', 'paypalPro');
  const card = typedCard();
  if (typeOf) card.type = typeOf(card.number);
  const refusal = cardRefusal(card, checks);
  if (refusal) return nativeAlert(text[refusal], text.errorrr_food, text.okkk_food);
  await payOnce((order) => registerCard(order, card, isFood(order.till) ? undefined : sale));
}

async function registerCard(order: Order, card: Card, sale: CardRules['sale']): Promise<void> {
  const food = isFood(order.till);
  const byStripe = commerce[order.till.stripeFlag];
  // Before the card goes anywhere: nobody could pay the order that follows.
  if (byStripe) order.account = await needStripeAccount(order.till);
  const id = renewCardOrderId(order);
  const registration = (transType: 'authorize' | 'sale') =>
    registrationCall(order, {
      detail: cardDetail(card),
      id,
      last: food ? undefined : ['transType', transType],
    });
  const handToStripe = () =>
    Submitstripepayment(
      card.number,
      card.month,
      card.year,
      card.code,
      card.holder,
      amountOf(order),
      // By it the owner finds the order of a charge. The shop registers the card under another one.
      order.id,
    );

  if (!food) {
    if ((await askService(registration('authorize'))) !== 'success') {
      return nativeAlert(text.iiinvalidcardetails_food, text.innnvalidcard_food, text.okkk_food);
    }
    // A sale would charge the card before Stripe does.
    if (byStripe) return handToStripe();
  }
  // Without a network nothing goes out, and nobody need fear that it has.
  if (!checkNetworkConnection()) return;
  const charge = { ...registration('sale'), ...sale?.route };
  let reply: PaymentRegistrationReply;
  try {
    reply = registrationIn(await askUnderId('unansweredCharge', { id, cart: order.cart }, charge));
  } catch (error) {
    if (!isRefusal(error)) return tellChargeUnanswered(id);
    return food ? tellDeclined() : tellNoAnswer();
  }
  if (byStripe) return handToStripe();
  if (reply.status !== 'Success') return void (await (sale?.refused ?? tellDeclined)());
  emptyCardFields();
  await submitAs('card', reply.head);
}

const tellDeclined = (): void => alertPopUp(text.declined_heading_pay, text.declined_pay);

function typedCard(): Card {
  const typed = (id: string) => paymentElement<HTMLInputElement>(id)?.value ?? '';
  return {
    type: typed('card_type'),
    // On a card the digits stand in groups.
    number: typed('cnumber').replace(/[\s-]/g, ''),
    month: typed('ExpairyMonth'),
    year: typed('ExpairyYear'),
    code: typed('cvvCode'),
    holder: typed('cHolder'),
  };
}

expose({ PayButtonFood });
