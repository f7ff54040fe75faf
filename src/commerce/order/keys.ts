import type { Method } from '../payment/methods';

/** What an order leaves in the store on its way from the checkout to the service. Food ordering and the shop share most of it. */
declare module '../../platform/stores' {
  interface PersistentKeys {
    // The hand-off: compact JSON texts, whose values are all texts (`handOffRecords.ts`).
    /** The order lines. */
    udetails: string;
    ubilling: string;
    ushipping: string;
    ecomudetails: string;
    ecomubilling: string;
    ecomushipping: string;
    /** The lines and the billing address as the gateways get them. */
    OrderPayment: string;
    billingAddressPayment: string;
    /** The hidden fields of the PayPal form, as markup. */
    paypalFormHtml: string;
    /** The e-mail address of this one order. Nobody is signed in by it. */
    OrderEmailId: string;
    /** The whole billing name. */
    LastNamePayment: string;

    // The payment
    /** Who pays: "food" for food ordering, anything else for the shop. */
    payTypeFoodOrEcom: string;
    /** The order's id, also of a shop order. */
    foodRandomId: string;
    /** The id under which the shop registers a card. */
    ecomRandomId: string;
    /** The payment code of the last submission. */
    transectionId: string;
    /** "payu" or "stripe" until the host has taken over such a payment. */
    payu: string;
    /** "paypalPro" for a card, "paypalExpress" for PayPal. */
    paypalTypeButton: string;
    /** The payment record of the last food order that is not paid in cash. */
    paymentMethodForPaypal: string;
    /** "paypal" while the host shows the checkout of an order that has been sent. */
    paypaldublicate: string;
    /** Earlier versions marked a cart so whose pick-up had gone out; a phone may hold it. */
    pickUpdublicate: string;

    // The owner's settings
    ccPhoneNo: string;
    /** The PayPal account that receives the money. */
    paypalClientId: string;
  }
  /** The labels of the payment methods. */
  interface PersistentKeys extends Record<Method, string> {}
}
