import { expect, test } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { startPhone, until } from '../../test/phone';
import { html } from '../platform/markup';
import { persistent, session } from '../platform/stores';
import '../start/main';
import { appendHtml } from '../shell/appendHtml';
import { loadData } from '../shell/code';
import { logoutFromApp } from './logout';
import { markSignedIn } from './signedIn';

test.each(['list', 'bottom', 'slidemenu'])(
  'Signing out starts a "%s" app anew, for nobody',
  async (layout) => {
    const page = layout === 'slidemenu' ? 'index2' : 'index';
    const phone = startPhone({ page, definition: smallDefinition({ layout, autoLoadFirstPage: 'NO' }) });
    loadData();
    const hasHome = () =>
      Array.from(document.querySelectorAll('#contentHolder1, #footerbootom, #mainmenu')).some((holder) =>
        holder.textContent?.includes('Story'),
      );
    await until('the home screen', hasHome);
    markSignedIn({ user: 'nora@b.example' });
    persistent.set('userIdForAdvanceLogin', '12');
    persistent.set('loyalityCardUserEmail', 'nora@b.example');
    appendHtml(html`Her orders`, 2, 2);
    logoutFromApp();
    expect(phone.kept).toMatchObject({ loginStatus: '', userStatus: '' });
    expect({ ...localStorage }).toMatchObject({ isLogin: 'null', userLoginStatus: 'false', userid: '' });
    for (const key of ['fooduserid', 'userIdForAdvanceLogin']) expect(localStorage).not.toHaveProperty(key);
    await until('the home is taken down', () => !hasHome());
    await until('the home screen again', hasHome);
    expect(document.querySelectorAll('header.bar')).toHaveLength(1);
    // The pages of the user who has left are out of reach.
    expect(session.get('pageLevel')).toBe('0');
    expect(persistent.get('loyalityCardUserEmail')).toBeNull();
  },
);
