import { beforeEach, vi } from 'vitest';
import { leaveScreen } from '../src/platform/visits';
import { forgetSendings } from '../src/shell/sendOnce';
import { resetState } from '../src/shell/state';
import { endLeftovers } from './leftovers';

/** Each test starts from an emptied page and emptied stores, and leaves nothing running. */
beforeEach(({ onTestFinished }) => {
  onTestFinished(() => {
    vi.useRealTimers();
    endLeftovers();
  });
  leaveScreen();
  forgetSendings();
  localStorage.clear();
  sessionStorage.clear();
  document.body.innerHTML = '';
  document.body.removeAttribute('id');
  resetState();
});
