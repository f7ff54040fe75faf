/*
 * Checks what the host's named calls leave behind: stored values, a dialog, an exit from the app.
 * Importing `./hostCallbacks` is what exposes the operations, so `call` finds them. `startPhone`
 * supplies the simulated host, whose `calls` record what the page asked of it.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { call } from '../../platform/operations';
import { session } from '../../platform/stores';
import './hostCallbacks';
import { plugins } from './plugins';

// On the index page the back key that `showAlert` presses after its message ends in `exitApp`.
test('The host shows a message and leaves the page', () => {
  const phone = startPhone({ page: 'index' });
  call('showAlert', 'Your table is ready');
  expect(phone.dialogs()[0]).toContain('Your table is ready');
  expect(phone.calls.map(({ name }) => name)).toContain('exitApp');
});

test('The host tells the user’s place, profile and wish for updates', () => {
  startPhone();
  call('setFoodLatLng', 12.5, '-3');
  call('updateUserProfile', 'Nora', '555');
  call('autoUpdateApp', 'false');
  expect([session.get('foodlatitude'), session.get('foodlongitude')]).toEqual(['12.5', '-3']);
  expect({ ...localStorage }).toMatchObject({
    profileName: 'Nora',
    profileNumber: '555',
    autoUpdate: 'false',
  });
});

// `show` wraps its content in a list, sends an empty action and passes `resolve` on as the success
// step.
test('A viewer of the host takes one object and tells its result', async () => {
  const phone = startPhone();
  phone.plugins.EbookPdfViewer = (_service, _action, _args, success) => success('closed');
  const result = await new Promise((resolve) => plugins.pdfviewerplugin.show({ url: 'a.pdf' }, resolve));
  expect(result).toBe('closed');
  expect(phone.calls).toEqual([
    { kind: 'plugin', name: 'EbookPdfViewer', action: '', args: [{ url: 'a.pdf' }] },
  ]);
});
