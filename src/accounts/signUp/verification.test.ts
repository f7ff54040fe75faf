import { expect, test } from 'vitest';
import { until } from '../../../test/phone';
import { ida, type SignUpPhone, signUpPhone } from '../../../test/rooms/signUp';
import { showPage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { authAdvancePassLogin } from '../signIn/loginButton';
import { keepVerification } from './verification';

const UNVERIFIED = '{"status":"error","msg":"Please verify your email address."}';
const ann = { login: 'Ann@b.example', password: 'Tea-4567' };

/** The message that follows a tap on that link of the code page. */
async function tapped(phone: SignUpPhone, label: string): Promise<string> {
  const links = Array.from(document.querySelectorAll<HTMLElement>('.page.shown a'));
  links.find((link) => link.textContent === label)?.click();
  const message = await phone.told();
  phone.press('OK');
  return message;
}

const own = { name: 'Ann', email: 'ann@b.example', password: ann.password, verifyCode: '123123' };
const ofIda = { name: 'Ida', email: ida.email, password: ida.password, verifyCode: '456456' };

test.each([
  ['has signed up on this phone', ann.login, own, 'Ann'],
  ['signs in on a phone on which another one has signed up last', ann.login, ofIda, ''],
  ['has a new phone', ann.login, undefined, ''],
  ['has signed up on this phone, and types her phone number', '5550100', own, 'Ann'],
])('The code page is for her who %s', async (_, login, record, name) => {
  const phone = await signUpPhone({ emailVerification: '1' });
  if (record) keepVerification(record);
  showPage('page1');
  phone.plan({ method: 'login', answer: UNVERIFIED });
  await authAdvancePassLogin('7', login, ann.password, '0');
  await until('the code page', () => phone.page() === 'emailverification');
  if (record === ofIda) {
    phone.type({ verificationText: ofIda.verifyCode });
    expect(await tapped(phone, 'Confirm')).toContain('Verification code not matched.');
  }
  const told = await tapped(phone, 'Resend code');
  const sent = Object.fromEntries(phone.received().at(-1)?.fields ?? []);
  expect([sent.email?.toLowerCase(), sent.name, sent.password]).toEqual([own.email, name, ann.password]);
  expect(sent.verifyCode).toMatch(record === own ? /^123123$/ : /^\d{6}$/);
  expect(told).toContain(sent.verifyCode);
  expect(sent.verifyCode).not.toBe(ofIda.verifyCode);

  phone.plan({ method: 'confirmVerifyUserEmail', answer: '{"status":"success"}' });
  phone.type({ verificationText: sent.verifyCode ?? '' });
  phone.send();
  await until('the login page', () => phone.page() === 'page1');
  expect(phone.received().at(-1)?.fields).toContainEqual(['email', sent.email]);
  expect(persistent.get('verifyCode')).toBeNull();
});
