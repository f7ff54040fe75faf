/*
 * Fits the shared customer account code to the shop by naming its service and screen.
 */
import type { CustomerModule } from '../../commerce/account/customerModule';
import { call } from '../../platform/operations';
import { showShopScreen } from '../frame/header';

export const shopModule: CustomerModule = {
  word: 'ecom',
  service: 'ecomm-soap',
  show: showShopScreen,
  closeMenu: () => call('closeSubMenu'),
};
