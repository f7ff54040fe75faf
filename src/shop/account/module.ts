import type { CustomerModule } from '../../commerce/account/customerModule';
import { hide } from '../../platform/elements';
import { showShopScreen } from '../frame/header';

export const shopModule: CustomerModule = {
  word: 'ecom',
  service: 'ecomm-soap',
  show: showShopScreen,
  closeMenu: () => hide('left-navs'),
};
