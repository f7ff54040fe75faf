/** The end of a checkout at PayPal. */
import { text } from '../../../catalogue/quorvel_language';
import { expose } from '../../../platform/operations';
import { keptRecord, persistent, session } from '../../../platform/stores';
import { hostHasAnswered } from '../../../shell/host/hostAnswers';
import { afterStart } from '../../../shell/start/afterStart';
import { tellMessage } from '../menus';
import { openIndex } from '../section';
import { isCatalogueShown, showCatalogue } from '../shelf/catalogue';
import { type Bought, markOwned } from './storeResult';

declare module '../../../platform/operations' {
  interface Operations {
    newsStandpaypalExpressReturn: typeof newsStandpaypalExpressReturn;
  }
}

function newsStandpaypalExpressReturn(returnValue: string): void {
  hostHasAnswered('payment');
  const tellResult = () => {
    // The record stays: who has tapped twice on a slow phone may close one of PayPal's screens and pay on the other.
    if (returnValue !== 'Success') return tellMessage(text.alert_we_are_sorry_newsstand);
    const bought = keptRecord<Bought>('newsstandCheckout');
    persistent.remove('newsstandCheckout');
    for (const key of ['subType', 'productEditionId', 'subscriptionPeriod'] as const) session.remove(key);
    // The service hears of it from PayPal, perhaps late. Until then the page would go on selling what is paid for.
    if (bought?.editionId) markOwned(bought);
    if (isCatalogueShown()) showCatalogue(openIndex());
    tellMessage(text.alert_ur_order_success_newsstand);
  };
  afterStart(tellResult, ['newsStandpaypalExpressReturn', returnValue]);
}

expose({ newsStandpaypalExpressReturn });
