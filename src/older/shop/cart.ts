/*
 * Fits the shared cart, coupon and checkout modules to the older shop by handing them its own
 * wording and rules as arguments. Importing it also changes two shared objects, miscTaxLook and
 * sale, for whoever else uses them. Labels and the empty cart's message are built each time the
 * cart is drawn, from the texts as they stand then.
 */
import { text } from '../../catalogue/quorvel_language';
import { miscTaxLook } from '../../commerce/charges/miscTax';
import { numberIn } from '../../commerce/money';
import { addTocartEcommorce, type ListedProduct, sale } from '../../shop/cart/addToCart';
import { openCart, shopCartScreen, shopEmptyCart } from '../../shop/cart/cartView';
import { drawCouponPage, sendCode, takeCoupon } from '../../shop/cart/coupon';
import { cartRows, drawCart, shopRows } from '../../shop/cart/totals';
import { openCheckout } from '../../shop/checkout/checkoutView';

export const cartOperations = {
  /** The lists don't know the stock. */
  addTocartEcommorce: (...[id, name, image, price, currency]: ListedProduct): void =>
    addTocartEcommorce(id, name, image, price, currency),
  ecomCart_View() {
    const screen = shopCartScreen();
    return openCart({ ...screen, total: { ...screen.total, label: 'Total Payable Amount' } });
  },
  /** The total may lie below 0; the payments take such an amount as 0.00. */
  bindecomCart: () => drawCart({ empty: emptyCart(), charge: (total) => total, rows }),
  applyEcomCoupon: () => sendCode('Please enter coupon code'),
  ShowEcomCoupon: (xml: string) => takeCoupon(xml, () => {}),
  showEcomCouponPage: () =>
    drawCouponPage({ notValid: text.notavalidcoupong_mcom, hint: text.entercouponcodeg_mcom }),
  ecomcheckoutView: () => openCheckout(text.ccompletepurchasegg_mcom, shopRows()),
};

miscTaxLook.showsRate = false;

// The price must be above 0, so a product at 0 can't be bought.
sale.isPossibleAt = (price) => numberIn(price) > 0;

const emptyCart = () => shopEmptyCart(text.cartemptyg_mcom + text.eemptyg_mcom, text.additemnowg_mcom);

/**
 * Copies the rows and the subtotal before relabelling, so the objects that cartRows returned stay
 * unchanged.
 */
function rows() {
  const current = cartRows();
  return { ...current, subtotal: { ...current.subtotal, label: text.subtotalg_mcom } };
}
