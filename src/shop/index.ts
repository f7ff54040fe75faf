import './ecommerce';
