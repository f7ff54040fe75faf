import { persistent } from '../platform/stores';

/** The two layouts whose navigation stays at hand beside every page. All others have a home screen to return to. */
export const onSlideMenu = (): boolean => persistent.get('layout') === 'slidemenu';
export const onTabBar = (): boolean => persistent.get('layout') === 'bottom';
