/*
 * Exercises the settings pages of the signed-in member: who may comment, the account form and the
 * mail boxes. Each test opens its page, changes fields as a user would, and compares the exact
 * requests sent with what the page shows afterwards.
 */
import { expect, test } from 'vitest';
import { answer, fill, openAsNora, seen, sent, wordsOf } from '../../../../test/rooms/network';
import { all, fieldValue } from '../../../platform/elements';
import { call } from '../../../platform/operations';

test('Who may comment is sent at once; the list shows only what was saved', async () => {
  const phone = await openAsNora();
  await call('mysetting');
  fill('comment_sel', '2');
  await call('getSettingMessage', 'comment_sel');
  // Planned after the first choice was saved, so there is a saved value to go back to.
  phone.plan({ method: 'messageSettingJson', status: 500 });
  fill('comment_sel', '1');
  await call('getSettingMessage', 'comment_sel');
  expect(sent(phone, 'messageSettingJson')[0]).toBe('appId=7 userId=1001 fieldname=ntf_comment value=2');
  // The failed choice of 1 gives way to the saved 2, with one toast to tell of it.
  expect([fieldValue('comment_sel'), all('.ui-toast').length]).toEqual(['2', 1]);
});

test('The account page tells what is wrong, one thing at a time', async () => {
  const phone = await openAsNora();
  await call('Account');
  // The rows share one page, so each also proves that the notice before it has gone.
  for (const [name, email, notices] of [
    ['Mara Bellini', 'a@b.cd', ['Username already exist!']],
    ['Nora', 'a@.cd', ['Not a valid e-mail address!']],
    ['Nora', 'tomas@quorvel.example', ['Email-id already exist!']],
    [' ', 'a@b.cd', []],
    ['', 'a@b.cd', []],
  ] as const) {
    fill('accoutUsername', name);
    fill('accoutEmail', email);
    await call('SaveAccount');
    expect(wordsOf('[role=alert]')).toEqual(notices);
  }
  // Five tries give three requests: the malformed address and the empty name stop before sending,
  // the single space does not.
  expect(sent(phone, 'accountSettingJson')).toHaveLength(3);
  expect(phone.dialogs()).toEqual([expect.stringContaining('Username cannot be blank !')]);
});

test('The mail boxes', async () => {
  const phone = await openAsNora();
  // One value is a number and one a text; both must tick their box. The clicks then turn follow
  // from 1 to 0 and likePosts from 0 to 1, while subscribe stays 1.
  answer(phone, 'userProfileSettingJson', { mail_them_when_follow: 1, mail_them_when_subscribe: '1' });
  await call('emailSetting');
  for (const box of seen('#checkbox1social, #checkbox5social')) box.click();
  await call('getSettingEmail');
  expect(sent(phone, 'emailSettingJson')).toEqual([
    'appId=7 userId=1001 follow=0 subscribe=1 posts=0 mentions=1 likePosts=1 update=1',
  ]);
});
