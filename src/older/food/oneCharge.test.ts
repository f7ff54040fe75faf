import { oneOrderOneCharge } from '../../../test/oneOrderOneCharge';
import '../foodordering';

oneOrderOneCharge({ without: ['stripe'], recordedAs: { food: { paypal: 'credit_card' } } });
