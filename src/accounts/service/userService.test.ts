/*
 * Sends requests through askUserService to a simulated phone and checks what goes out and what
 * comes back or is thrown. The first test swaps the cipher for stubs, the others use the built-in
 * one.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startPhone } from '../../../test/phone';
import { EmptyAnswer } from '../../platform/emptyAnswer';
import { settings } from '../../platform/settings';
import { askUserService } from './userService';

test('A page that brings a cipher of its own keeps it', async () => {
  const phone = startPhone();
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('EncryptOrDecrypt', (mode: string, text: string) =>
    mode === 'encrypt' ? ` a\n${text.length} ` : text,
  );
  vi.stubGlobal('ReturnHexDataWithSpace', (reply: string) => `{"status":"${reply}","msg":null}`);
  // The query makes this a fresh module, so cipher.ts repeats its check of globalThis with the
  // stubs in place and must not expose its own routines.
  const address = './cipher.ts?again';
  await import(/* @vite-ignore */ address);
  phone.plan({ method: '', body: ' fine\n' });
  expect(await askUserService('login', [['appId', null]])).toEqual({ status: 'fine', msg: '' });
  // White space is stripped before sending and null goes out as the text "null", so the 33
  // characters of JSON arrive as a33.
  expect(phone.received()[0]?.body).toBe(`a${'{"method":"login","appId":"null"}'.length}`);
});

test('An empty reply is told apart from one that can’t be read', async () => {
  const phone = startPhone();
  // White space alone is caught before deciphering; Hello isn't hex, so deciphering it throws.
  for (const [body, error] of [
    [' \n', EmptyAnswer],
    ['Hello', Error],
  ] as const) {
    phone.plan({ method: 'validateOTP', body });
    await expect(askUserService('validateOTP', [])).rejects.toThrow(error);
  }
});

test('Without its key nothing is sent, and the console names the setting', async () => {
  const phone = startPhone();
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => logged.mockRestore());
  // Enciphering comes before the fetch, so its error leaves nothing received.
  settings.userServiceKey = '';
  await expect(askUserService('login', [])).rejects.toThrow();
  expect([logged.mock.calls, phone.received()]).toEqual([[[expect.stringContaining('userServiceKey')]], []]);
});
