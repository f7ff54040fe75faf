import { beforeEach } from 'vitest';
import { resetState } from '../src/shell/state';

/** Each test starts from an emptied page and emptied stores. */
beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  document.body.innerHTML = '';
  document.body.removeAttribute('id');
  resetState();
});
