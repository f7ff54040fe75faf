/*
 * Fills the food or the shop cart and stores the amounts that belong to it, so that a test can
 * begin with a totalled cart without passing through its screen. The amounts are written out, not
 * worked out, so a changed price or quantity must be carried through to the subtotal, the charges
 * and the grand total by hand.
 */
import {
  type Cart,
  type CartSlot,
  FOOD_CART,
  SHOP_CART,
  slotCount,
  writeSlot,
} from '../../src/commerce/cart/slots';
import { storeMiscTaxes } from '../../src/commerce/charges/miscTax';
import { type PersistentKeys, persistent } from '../../src/platform/stores';

/** Adds lines to a cart; what a line doesn't say is that of one plain product. */
export function fillCart(cart: Cart, ...lines: Partial<CartSlot>[]): void {
  for (const line of lines) {
    // Counting again for each line appends it to those already there: in an empty cart two lines
    // become n 1 and 2, with the product ids 101 and 102.
    const n = slotCount(cart) + 1;
    // The given line is spread last, so that its values win over the defaults.
    writeSlot(cart, {
      n,
      productId: String(100 + n),
      name: `Product ${n}`,
      description: '',
      price: '10.00',
      quantity: 1,
      currency: cart === FOOD_CART ? 'USD' : 'EUR',
      image: '',
      optionTitles: '',
      optionValues: '',
      stock: '1000',
      ...line,
    });
  }
}

/** A food cart as its screen leaves it: 20.00 − 2.00 + 1.00 + 3.00 − 1.50 + 2.00 + 0.50 = USD 23.00. */
export function totalledFoodCart(): void {
  // 2 × 8.00 + 4.00 gives the subtotal of 20.00 that is stored below.
  fillCart(
    FOOD_CART,
    { name: 'Flat white', price: '8.00', quantity: 2, optionTitles: 'Size,Milk', optionValues: 'Large,Oat' },
    { name: 'Cinnamon bun', price: '4.00' },
  );
  storeMiscTaxes([{ status: 1, taxType: 'Packaging', taxAmount: '0.50', taxRate: 'Flat' }]);
  store({ currency: 'USD', subtotal: '20.00', gtotal1: '23.00', Zeronewgtotal: '23', checkoutFlag: '1' });
  // The discount is 10 percent of the subtotal: 20.00 × 0.10 = 2.00.
  store({ fooddiscount: '2.00', discountPricecharge: '10', discountRate: 'Percentage', foodtax: '1.00' });
  store({ fooddelivery: '3.00', deliveryPricecaharge: '3', deliveryRate: 'Flat' });
  store({ discountType: 'flat', couponDiscount: '1.50', couponAmount: '1.50', couponAmountFood: '1.50' });
  store({ tipAmount: '10', tipCharges: '2' });
}

/** A shop cart as its screen leaves it: 1200.00 + 30.00 tax + 4.50 shipping = EUR 1,234.50. */
export function totalledShopCart(): void {
  // 1150 + 4 × 12.5 gives the subtotal of 1200.00.
  fillCart(
    SHOP_CART,
    { name: 'Espresso machine', price: '1150', optionTitles: 'Colour', optionValues: 'Red' },
    { name: 'Harbour blend', price: '12.5', quantity: 4 },
  );
  storeMiscTaxes([]);
  store({ currency: 'EUR', subtotal: '1200.00', ecomsubtotal: '1200.00', ecomsubtotalAmount: '1200.00' });
  store({ ecomtaxedAmount: '1200' });
  store({ ecomdiscount: '0', ecomdiscountAmount: '0', ecomcouponAmount: '0' });
  // The tax is 2.5 percent of 1200.00, which is 30.00.
  store({ ecomtax: '30.00', ecomTaxAmount: '30.00', taxPrice: '2.5' });
  store({ ecomdelivery: '4.50', ecomdeliveryAmount: '4.50' });
  // One total in two forms: ecomgtotal has a thousands comma, the other two are plain numbers.
  store({ ecomgtotal: '1,234.50', ecomnewgtotal: '1234.5', Zeronewgtotal: '1234.5' });
  store({ ecomcheckoutFlag: '1', ecomcartQuantitywise: '2' });
}

/**
 * Writes just the keys it is given, each as text; the others keep what they hold.
 */
export function store(values: Partial<PersistentKeys>): void {
  for (const [key, value] of Object.entries(values))
    persistent.set(key as keyof PersistentKeys, String(value));
}
