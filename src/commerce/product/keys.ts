/** What a product page leaves for the add to the cart. With a number appended, such names belong to the cart. */
declare module '../../platform/stores' {
  interface PersistentKeys {
    // Food ordering
    productid: string;
    productName: string;
    productImage: string;
    /** After the offer, without options. */
    price: string;
    productdescription: string;
    foodType: string;
    /** Above 0 for a dish on back order. */
    backorder: string;
    /** The most that can be ordered. */
    quantity: string;

    // The shop
    ecomproductId: string;
    ecomproductName: string;
    ecomproductImage: string;
    /** After the offer, without options. */
    ecomprice: string;
    ecomproductdescription: string;
    /** The stock. */
    ecomquantity: string;
    ecomproductweight_value: string;
    /** "false" once a product without options was shown. */
    ecomconfigProduct: string;
  }
}

export {};
