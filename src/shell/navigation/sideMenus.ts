import { all, hide, show } from '../../platform/elements';
import { whenLeft } from '../../platform/visits';

/** Opens a module's side menu (`src/ui`) until its screen is left. The shop's search boxes take turns with it. */
export function openSideMenu(menu: HTMLElement | null | undefined): void {
  closeSideMenu();
  if (!menu) return;
  menu.hidden = false;
  hide('.ecom-search');
  whenLeft(closeSideMenu);
}

/** False when none was open. */
export function closeSideMenu(): boolean {
  const open = all(':is(.ui-menu, .sub-menu):not([hidden])');
  for (const menu of open) menu.hidden = true;
  if (open.length > 0) show('.ecom-search');
  return open.length > 0;
}
