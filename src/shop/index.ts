import './ecommerce';
import './payment';
import './cart';
import './checkout/checkoutView';
import './ecom';
import './ecommFoodDir';
