/*
 * Runs the shared one-charge checks on this script, without Stripe.
 */
import { oneOrderOneCharge } from '../../../test/rooms/oneOrderOneCharge';
import '../foodordering';

oneOrderOneCharge({ without: ['stripe'], recordedAs: { food: { paypal: 'credit_card' } } });
