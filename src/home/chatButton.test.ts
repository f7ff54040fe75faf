/*
 * Starts the home screen with and without a chat key and checks the button, the stored key and the
 * address that a tap opens.
 */
import { expect, test, vi } from 'vitest';
import { startHome } from '../../test/rooms/home';
import { session } from '../platform/stores';

const button = () => document.getElementById('chatZopim') as HTMLElement;

test('The chat button opens the chat of the app’s key, and can be closed', () => {
  const open = vi.fn();
  vi.stubGlobal('openTheWebsiteOnNewPage', open);
  // The key is decoded and trimmed to "a&b", then encoded as "a%26b" for the address.
  startHome('AB', { layout: 'bottom', zopimChatCode: ' a&amp;b ' });
  expect([button().hidden, session.get('zopimchat')]).toEqual([false, 'a&b']);
  button().querySelector('a')?.click();
  expect(open).toHaveBeenCalledWith('https://chat.quorvel.example/widget/livechat.html?key=a%26b');
  button().querySelector('button')?.click();
  expect(button().hidden).toBe(true);
});

test('An app without a key has no chat button', () => {
  // A blank key counts as none, and nothing is stored.
  startHome('AB', { zopimChatCode: ' ' });
  expect([button().hidden, session.get('zopimchat')]).toEqual([true, null]);
});
