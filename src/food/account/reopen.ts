import { emptySlideMenu } from '../../commerce/frame/moduleFrame';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { onSlideMenu } from '../../shell/layout';
import { showTabBar } from '../../shell/navigation/tabBar';

declare module '../../platform/operations' {
  interface Operations {
    goToHomePageFood: typeof goToHomePageFood;
    goHome: typeof goHome;
  }
}

/** The food page that was opened last. */
export const reopenFood = (): void =>
  call('getFoodorderingData', Number(persistent.get('foodorderingIndex')));

/** "Continue Shopping" */
function goToHomePageFood(): void {
  showTabBar();
  emptySlideMenu();
  reopenFood();
}

export function goHome(): void {
  showTabBar();
  if (!onSlideMenu()) return reopenFood();
  emptySlideMenu();
  call('getIndexData');
}

expose({ goToHomePageFood, goHome });
