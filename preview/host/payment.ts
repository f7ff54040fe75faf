/** The stand-in phone's PayPal: it shows what a checkout page asks for, and the user pays or leaves. */
import { openDialog } from '../../src/platform/dialogs';
import { html } from '../../src/platform/markup';

/** How the module that asked hears of the outcome, by the end of the address to which PayPal returns. */
export type PaypalReturns = Record<string, (isPaid: boolean) => void>;

const CHECKOUT = 'foodpaypal:';

/** Follows a request of the app; whatever isn't a payment changes nothing. */
export function followPaymentRequest(request: string, returns: PaypalReturns): void {
  if (!request.startsWith(CHECKOUT)) return;
  const page = new DOMParser().parseFromString(decodeURI(request.slice(CHECKOUT.length)), 'text/html');
  const fields = new FormData(page.forms[0]);
  const field = (name: string) => String(fields.get(name) ?? '');
  const amount = field('amount') || field('a3');
  openDialog(
    html`<div dir="ltr"><h2>PayPal</h2><p>${field('item_name')}</p><p><b>${amount} ${field('currency_code')}</b> to ${field('business')}</p></div>`,
    ['Cancel', 'Pay'],
    async (button) => {
      const isPaid = button === 2;
      if (isPaid) {
        const body = new URLSearchParams({
          custom: field('custom'),
          mc_gross: amount,
          payer_email: field('email'),
        });
        await fetch(field('notify_url'), { method: 'POST', body }).catch(() => null);
      }
      returns[field('return').split('/').at(-1) ?? '']?.(isPaid);
    },
  );
}
