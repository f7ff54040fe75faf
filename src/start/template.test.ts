/*
 * Submits the account forms and ticks a box in the custom field, with spies on `window` in place
 * of the operations.
 */
import { expect, test, vi } from 'vitest';
import { startPhone } from '../../test/phone';

test('The account forms let their fields work and never leave the page', () => {
  startPhone();
  const operations = { resetpass: vi.fn(), ConfirmVerfication: vi.fn(), removeFocusall: vi.fn() };
  Object.assign(window, operations);
  for (const id of ['EmailIdreset', 'verificationText'])
    document.querySelector<HTMLInputElement>(`#${id}`)?.form?.requestSubmit();
  const custom = document.getElementById('customRegisterField') as HTMLElement;
  custom.innerHTML = '<input type="checkbox">';
  const box = custom.firstElementChild as HTMLInputElement;
  box.click();
  expect(box.checked).toBe(true);
  // Two submits and the box's bubbling `input` event make one call for each spy.
  for (const operation of Object.values(operations)) expect(operation).toHaveBeenCalledTimes(1);
});
