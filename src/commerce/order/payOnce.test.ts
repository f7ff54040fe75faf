import { oneOrderOneCharge } from '../../../test/oneOrderOneCharge';

oneOrderOneCharge();
