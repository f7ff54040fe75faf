import './ecommerce';
import './payment';
