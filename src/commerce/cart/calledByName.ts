/** Operations of the two carts and checkouts that others call while they are still being built. */
declare module '../../platform/operations' {
  interface Operations {
    cart_add: () => void;
    bindCart: (origin?: string) => void;
    cartqty: () => void;
    SetClearDataCartview: () => void;
    checkoutView: (value?: string) => void;
    getUserDetail: () => void;
    PayNow: () => void;
    /** `stock` is the row's own quantity; a search result has none. */
    addTocartEcommorce: (
      productId: string,
      productName: string,
      imageAddress: string,
      price: string,
      currency: string,
      stock?: string,
    ) => void;
    addToCartEcom: () => void;
    ecomCart_View: (getTmp?: string) => void;
    ecomcheckoutView: () => void;
  }
}

export {};
