import { beforeEach, expect, test } from 'vitest';
import { smallDefinition } from '../../../test/definition';
import { startPhone } from '../../../test/phone';
import { text } from '../../catalogue/quorvel_language';
import { secrets } from '../../platform/protectedStore';
import { type PersistentKeys, persistent } from '../../platform/stores';
import { getLoginPage, loginPageDetails } from '../loginPage';

const section = (inner: string) => `<loginfield indexval="0">${inner}</loginfield>`;

/** Draws the login page of an app with these sections. */
function draw(sections = ''): HTMLElement {
  startPhone({ definition: smallDefinition({}, sections) });
  const holder = document.getElementById('contentHolder1') as HTMLElement;
  holder.innerHTML = getLoginPage().toString();
  loginPageDetails();
  return holder.querySelector('.login-page') as HTMLElement;
}

const kept = (...keys: (keyof PersistentKeys & string)[]) => keys.map((key) => persistent.get(key));
const facebook = (page: HTMLElement) => page.querySelector<HTMLElement>('.smo-button')?.hidden === false;

beforeEach(() => {
  text.invalidusernameorpassword = 'Invalid username or password';
});

test('An app without the section has a complete login page', () => {
  const page = draw();
  const labels = Array.from(page.querySelectorAll<HTMLElement>('.heading, a, p'), (part) =>
    part.textContent?.replace(/\s/g, ' '),
  );
  expect(labels).toContain('Sign In');
  expect(labels).toContain('Login');
  expect(labels).toContain('Do not have an account? Sign up Now');
  expect(Array.from(page.querySelectorAll('input'), (field) => field.placeholder)).toEqual([
    'Username/Email',
    'Password',
    '',
  ]);
  expect(kept('emailverification', 'SignUpautoaproval', 'paymentMethod')).toEqual(['0', '1', null]);
  expect(facebook(page)).toBe(false);
});

test('The owner’s section counts as it stands, with what it leaves out', () => {
  const page = draw(
    section(
      '<signintext>Hi &amp; welcome</signintext><loginpassword>Secret word</loginpassword><forgotpwdtext>Lost? </forgotpwdtext>' +
        '<accounttext>&lt;em&gt;New?&lt;/em&gt;</accounttext><loginsignuptext>&lt;b&gt;</loginsignuptext>' +
        '<enableFacebookNow>On</enableFacebookNow><emailVerification>1</emailVerification>',
    ),
  );
  expect(page.querySelector('.heading')?.textContent).toBe('Hi & welcome');
  expect(page.querySelector('.button a')?.textContent).toBe('');
  expect(page.querySelector('.text p')?.innerHTML).toContain('<em>New?</em>');
  expect(page.querySelector('.text a')?.textContent).toBe('<b>');
  expect(facebook(page)).toBe(true);
  expect(kept('forgotpwdtext', 'emailverification')).toEqual(['Lost? ', '1']);
  // The label of the password field and the password share a name.
  expect([persistent.get('loginpassword'), secrets.get('loginpassword')]).toEqual(['Secret word', null]);
});

test.each(['on', 'ON', 'Off'])('Facebook is not offered for "%s"', (value) => {
  expect(facebook(draw(section(`<enableFacebookNow>${value}</enableFacebookNow>`)))).toBe(false);
});

test('A payment method brings its settings and the owner’s messages; without one the sign-up is free again', () => {
  const settings =
    '<LanguageSettings indexval=""><Invalid_user_name_or_password>No, sorry</Invalid_user_name_or_password></LanguageSettings>';
  const app = (method: string) =>
    section(
      `<paymentMethod>${method}</paymentMethod><editionPrice>5</editionPrice><secretKey>salt</secretKey>`,
    ) + settings;
  draw(app(' ab '));
  expect([...kept('paymentMethod', 'editionPrice'), text.invalidusernameorpassword]).toEqual([
    null,
    null,
    'Invalid username or password',
  ]);
  draw(app('payu'));
  expect([...kept('paymentMethod', 'editionPrice'), text.invalidusernameorpassword]).toEqual([
    'payu',
    '5',
    'No, sorry',
  ]);
  expect(secrets.get('secretKey')).toBe('salt');
  expect(JSON.stringify({ ...localStorage })).not.toContain('"salt"');
  draw(app(' '));
  expect(kept('paymentMethod')).toEqual(['']);
});
