import { expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { smallDefinition } from '../../../test/definition';
import { startPhone, until } from '../../../test/phone';
import { openProtectedStores, secrets } from '../../platform/protectedStore';
import { loadData } from '../../shell/code';
import { state } from '../../shell/state';
import '../../start/main';

const inArabicDigits = demoUser.phone.replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'.charAt(Number(digit)));

test.each([demoUser.phone, inArabicDigits])(
  'With the phone number %s into the app and through its next start, the password stays out of sight',
  async (number) => {
    const definition = smallDefinition({ autoLogin: 'true', addvanceLogin: '1', autoLoadFirstPage: 'NO' });
    const phone = startPhone({ definition });
    await openProtectedStores();
    const isHome = () => document.getElementById('contentHolder1')?.textContent?.includes('Story');
    const field = (name: string) => document.querySelector<HTMLInputElement>(`#page1 [name=${name}]`);
    loadData();
    await until('the login page', () => field('Password'));
    for (const [name, value] of [
      ['EmailId', number],
      ['Password', demoUser.password],
    ] as const) {
      (field(name) as HTMLInputElement).value = value;
    }
    document.querySelector<HTMLElement>('.login-page .button a')?.click();
    await until('the home screen', isHome);

    // Another start: the service confirms a user who signed in by phone.
    state.resrictLogin = 'true';
    document.getElementById('contentHolder1')?.replaceChildren();
    loadData();
    await until('the home screen again', isHome);
    expect(state.resrictLogin).toBe('false');

    expect(secrets.get('loginpassword')).toBe(demoUser.password);
    const seen = [
      { ...localStorage },
      { ...sessionStorage },
      document.documentElement.outerHTML,
      phone.calls,
    ];
    expect(JSON.stringify(seen)).not.toContain(demoUser.password);
    const wire = phone.received().filter(({ service }) => service === 'Appuser');
    expect(wire.map(({ method }) => method)).toEqual(['login', 'passwordexpirecheck']);
    expect(wire.map(({ body }) => body).join()).not.toContain(demoUser.password);
  },
);
