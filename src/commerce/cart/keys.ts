/** What the carts and the checkout leave for the payment screen. Amounts have two decimals unless said otherwise. */
declare module '../../platform/stores' {
  interface PersistentKeys {
    // Of the cart that was drawn last, food ordering's or the shop's
    subtotal: string;
    /** The grand total, not rounded. Nothing here reads it. */
    Zeronewgtotal: string;

    // Food ordering: charges ("0" where there is none), with the figure and the rate that they come from
    fooddiscount: string;
    discountPricecharge: string;
    discountRate: string;
    foodtax: string;
    fooddelivery: string;
    deliveryPricecaharge: string;
    deliveryRate: string;
    /** The coupon's kind ("percentage", or another word for an amount) and its value; both "0" without one. */
    discountType: string;
    couponDiscount: string;
    /** What the coupon takes off. */
    couponAmount: string;
    couponAmountFood: string;
    /** The tip in percent, and as an amount that is not rounded. */
    tipAmount: string;
    tipCharges: string;
    /** The grand total. */
    gtotal1: string;
    /** "1" while the food cart has lines. */
    checkoutFlag: string;
    /** "true" from the deletion of a line to the next add. */
    DeleteCalled: string;

    // The shop
    ecomsubtotal: string;
    ecomsubtotalAmount: string;
    /** What the shop's extra taxes are counted from: the subtotal less the coupon, not rounded. */
    ecomtaxedAmount: string;
    ecomdiscount: string;
    ecomdiscountAmount: string;
    ecomtax: string;
    ecomTaxAmount: string;
    /** The figure of the shop's tax, for its caption. */
    taxPrice: string;
    ecomdelivery: string;
    ecomdeliveryAmount: string;
    /** The coupon's kind, empty without one, and its value. */
    ecomdiscountType: string;
    ecomcouponDiscount: string;
    ecomcouponAmount: string;
    /** The grand total for display, such as "1,234.50". Never read it as a number. */
    ecomgtotal: string;
    /** The grand total that is charged, not rounded. */
    ecomnewgtotal: string;
    /** "1" while the shop's cart has lines whose totals are complete. */
    ecomcheckoutFlag: string;
    /** The number of lines, for the badge. */
    ecomcartQuantitywise: string;
    ecomDeleteCalled: string;
    Fromecomcart: string;
    ecomflag: string;
    EcomProductId: string;

    // The checkout
    /** Whose form stands in container 5: "food" or "ecom". */
    CheckOutViewOpen: string;
    /** The order's comment. */
    instructionsText: string;
    isFromPickUp: string;
    /** "true" while a confirmed pick-up waits for the customer to sign in. It serves one sign-in. */
    pickUpSignup: string;
  }
  interface SessionKeys {
    /** "1" once food ordering's delivery form was drawn. */
    foodcheckout: string;
  }
}

export {};
