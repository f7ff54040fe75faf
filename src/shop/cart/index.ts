import './addToCart';
import './cartView';
import './charges';
import './coupon';
import './quantities';
import './totals';
