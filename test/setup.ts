import { beforeEach } from 'vitest';
import { leaveScreen } from '../src/platform/visits';
import { forgetSendings } from '../src/shell/sendOnce';
import { resetState } from '../src/shell/state';

/** Each test starts from an emptied page and emptied stores. */
beforeEach(() => {
  leaveScreen();
  forgetSendings();
  localStorage.clear();
  sessionStorage.clear();
  document.body.innerHTML = '';
  document.body.removeAttribute('id');
  resetState();
});
