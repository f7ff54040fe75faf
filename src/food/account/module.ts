/*
 * Describes the food module to the shared customer pages: its service, its screen and its menu.
 */
import type { CustomerModule } from '../../commerce/account/customerModule';
import { call } from '../../platform/operations';
import { showFoodScreen } from '../frame/header';

export const foodModule: CustomerModule = {
  word: 'food',
  service: 'food-soap',
  show: showFoodScreen,
  closeMenu: () => call('closeFoodMenu'),
};
