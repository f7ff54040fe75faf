import { hideBusy } from '../platform/busy';
import { listOf, valueIn } from '../platform/definition';
import { call, expose } from '../platform/operations';
import { state } from './state';

declare module '../platform/operations' {
  interface Operations {
    getStarted: typeof getStarted;
  }
}

/** Reads the home entries and hands over to the home screen; modules return to the home through it. */
export function getStarted(): void {
  hideBusy();
  const home = state.masterData;
  state.iconPath = valueIn(home, 'iconPath') ?? '';
  state.PageID = listOf(valueIn(home, 'pageid'));
  state.pageIcons = listOf(valueIn(home, 'iconName'));
  state.PageName = listOf(valueIn(home, 'pageNewid'));
  state.PageIndex = state.PageID.map(
    (type, i) => state.PageID.slice(0, i).filter((earlier) => earlier === type).length,
  );
  call('getIndexData');
}

expose({ getStarted });
