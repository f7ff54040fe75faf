/*
 * Runs the payment scenarios that the test rooms share, without arguments.
 */
import { oneOrderOneCharge } from '../../../test/rooms/oneOrderOneCharge';

oneOrderOneCharge();
