/** Operations of the payment that the checkouts call by name before they have landed. */
export {};

declare module '../../platform/operations' {
  interface Operations {
    payAfterValidate: (caller: string) => void;
    addOrder: () => void;
    addecomOrder: () => void;
    /** After `writeHandOff(FOOD_HAND_OFF, …)` of food/payment/handOff.ts, with the pick-up form in holder 5. */
    submitOrderPickUp: () => void;
    getPaypalId: () => void;
  }
}
