import './checkoutView';
import './deliveryChecks';
import './storeTimePopup';
