import './foodordering';
import './payment';
import './cart';
import './checkout';
import './account';
