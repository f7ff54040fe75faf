import { expect, test } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { startPhone, until } from '../../test/phone';
import { shown } from '../../test/screens';
import { call } from '../platform/operations';
import { session } from '../platform/stores';
import '../start/main';
import { loadData } from '../shell/code';
import { openPage } from '../shell/navigation/openPage';
import { currentUser } from '../shell/start/userCheck';
import { markSignedIn } from './signedIn';

test.each([
  ['newsstand', () => call('logoutNewstand')],
  ['news', () => call('Logout')],
  ['ecommerce', () => call('logoutCallBack', 2)],
  ['foodordering', () => call('logOutCallBackfood', 2)],
  ['services', () => call('logoutCallBack_service', 2)],
])('The logout of a %s page that is for signed-in users ends at its sign-in', async (type, logOut) => {
  const pages = {
    pageid: `textpage,${type}`,
    pageNewid: 'Story,Ours',
    iconName: 'icon-home,icon-home',
    pageIdentifierBecon: `textpage_1_1,${type}_2_1`,
  };
  const definition = smallDefinition(
    { ...pages, autoLoadFirstPage: 'NO' },
    `<${type} indexval="0"><autoLogin>YES</autoLogin></${type}>`,
  );
  const phone = startPhone({ definition });
  loadData();
  await until('the home screen', () => shown('#contentHolder1')[0]?.textContent.includes('Ours'));
  markSignedIn({ user: 'nora@quorvel.example' });
  openPage(1);
  await until('the page', () => shown('#contentHolder1').length === 0);
  logOut();
  if (type === 'news') phone.press('Yes');
  await until('the sign-in', () => shown('.login-page').length > 0);
  expect([currentUser(), session.get('pageIndex')]).toEqual(['', '1']);
});
