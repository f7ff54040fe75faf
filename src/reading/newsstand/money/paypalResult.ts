/** The end of a checkout at PayPal. */
import { text } from '../../../catalogue/quorvel_language';
import { expose } from '../../../platform/operations';
import { session } from '../../../platform/stores';
import { hostHasAnswered } from '../../../shell/host/hostAnswers';
import { afterStart } from '../../../shell/start/afterStart';
import { tellMessage } from '../menus';
import { openIndex } from '../section';
import { isCatalogueShown, showCatalogue } from '../shelf/catalogue';
import { purchaseOfSession } from './purchase';
import { markOwned } from './storeResult';

declare module '../../../platform/operations' {
  interface Operations {
    newsStandpaypalExpressReturn: typeof newsStandpaypalExpressReturn;
  }
}

function newsStandpaypalExpressReturn(returnValue: string): void {
  hostHasAnswered('payment');
  const tellResult = () => {
    if (returnValue !== 'Success') return tellMessage(text.alert_we_are_sorry_newsstand);
    const purchase = { ...purchaseOfSession(), index: session.get('paypalStandIndex') ?? openIndex() };
    for (const key of ['subType', 'productEditionId', 'subscriptionPeriod'] as const) session.remove(key);
    // The service hears of it from PayPal, perhaps late. Until then the page would go on selling what is paid for.
    if (purchase.editionId) markOwned(purchase);
    if (isCatalogueShown()) showCatalogue(openIndex());
    tellMessage(text.alert_ur_order_success_newsstand);
  };
  afterStart(tellResult, ['newsStandpaypalExpressReturn', returnValue]);
}

expose({ newsStandpaypalExpressReturn });
