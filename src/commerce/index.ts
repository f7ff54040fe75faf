import './texts';
import './state';
import './charges/miscTax';
import './addresses';
import './frame/visitorCountry';
import './payment';
import './checkout/payNow';
