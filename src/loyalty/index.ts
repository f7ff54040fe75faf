import './loyalty';
import './loyaltycard';
import './coupon';
