import { dropInnerBars } from '../../commerce/frame/moduleFrame';
import { commerce } from '../../commerce/state';
import { hide } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { shopMenu, shopMenuEntries } from '../../shop/frame/menu';
import { leaveShop } from '../../shop/frame/navigation';
import { closeSideMenu } from '../../ui';

declare module '../../platform/stores' {
  /** "false" once this shop was left. The runtime itself reads neither. */
  interface SessionKeys {
    socialpageback: string;
    socialpageback_comment: string;
  }
}

export const frameOperations = {
  ecomSubMenu,
  /** Every screen of the menu begins with this, and none brings a hidden search box back. */
  closeSubMenu: () => void closeSideMenu(),
  homeecom(): void {
    for (const key of ['socialpageback', 'socialpageback_comment'] as const) session.set(key, 'false');
    leaveShop({ keepsHome: true });
  },
  /** On the shop's screens the app's bars go at every call, also when the phone was only turned. */
  buttonnavigationheaderecom(level?: number): void {
    if (level) commerce.foodpagelableecom = level;
    if (activePage()?.querySelector('.ecomHeader')) dropInnerBars();
  },
};

function ecomSubMenu(): Markup {
  const [entries, isCustomer] = [shopMenuEntries(), commerce.accountDispl === 'block'];
  return shopMenu(
    {
      ...entries,
      password: false,
      notifications: isCustomer && { ...entries.notifications, hidden: false },
      offers: isCustomer && entries.offers,
      logout: entries.logout && { ...entries.logout, classes: 'stays-here' },
    },
    '\u00a0',
  );
}

// Only closing the menu brings the home's search box back; leaving by an entry doesn't. The menu has shut itself by now.
document.addEventListener(
  'click',
  ({ target }) => {
    if (target instanceof Element && target.closest('#left-navs .ui-menu-entry:not(.stays-here)'))
      hide('.ecom-search');
  },
  true,
);
