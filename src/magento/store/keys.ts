import { exposeValues } from '../../platform/operations';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The store's customer. Ask `storeCustomer()` for it: these keys can outlive their user. */
    customer_id: string;
    customer_email: string;
    customer_fname: string;
    customer_lname: string;
    /** The customer's quote, which the next start takes up again. */
    Loginquote_id: string;
    /** How many items the quote held at the last listing. */
    cart_number: string;
    /** "ture" (spelled so) once the cart has hidden the tab bar. */
    bottomHide: string;
    /** The stock of a simple product, by its id. The app's own shop has such keys too, by the number of a line. */
    [stock: `magentoAvailquantity${string}`]: string;
  }
  interface SessionKeys {
    magentoSessionId: string;
    /** The store keeps a cart as a quote. */
    quote_id: string;
    /** "1" where the cart had lines at the last listing of this run. */
    magentocheckoutFlag: string;
    /** "1" from an accepted sign-in until the store's home has told it. */
    Magentologincheck: string;
    /** The category that was tapped last, and the last one that has categories of its own. */
    magentocategoryid: string;
    magentocategoryName: string;
    magentoHeadcategoryName: string;
    /** The arguments of a search that is yet to be sent. */
    magentosearchText: string;
    /** The product that is shown: its ids, its price before options, its stock, the entries of its option sets. */
    magentoproductid: string;
    selected_product_id: string;
    selected_type_id: string;
    details_orginal_price: string;
    magentoquantity: string;
    [entries: `labelHtml${number}`]: string;
    /** The quote item that an added line replaces, where a host has named one. */
    set_itemId_for_cart: string;
    /** From the customer's record and address list. */
    nameForMagentoSignup: string;
    phoneForMagentoSignup: string;
    chkDefaultBillingAddressId: string;
    chkDefaultShippingAddressId: string;
  }
}

/** What the client remembers while the page lives. */
export const client = {
  storeId: 1,
  /** The store's countries, paired by position. */
  countryIdList: [] as string[],
  countryNameList: [] as string[],
  /** Of the product that is shown: the captions of its option sets, the attribute keys, the options' keys and texts. */
  dropdown_index_array: [] as string[],
  dropdown_label_array: [] as string[],
  dropdown_value_array: [] as string[],
  checkDetails: [] as string[],
};

exposeValues(client);
