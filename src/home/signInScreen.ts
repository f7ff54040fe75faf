import { drawer } from '../platform/drawer';
import { hide, show } from '../platform/elements';
import { call } from '../platform/operations';
import { makePopup } from '../platform/popups';
import { dropFirstPage } from '../shell/start/firstPage';
import { setHeaderBarColorOrImage } from './appHeader';
import { setAppBackgroundColorOrImage } from './look/backgrounds';

/** Shows the sign-in in place of the home screen, in an app that is for its users only. */
export function showSignInScreen(): void {
  dropFirstPage();
  for (const part of ['reload', 'open-left', 'chatZopim']) hide(part);
  show('logo');
  drawer.disable();
  setTimeout(() => {
    setHeaderBarColorOrImage();
    setAppBackgroundColorOrImage();
    show('logo');
    hide('reload');
  }, 300);
  const holder = document.getElementById('contentHolder1');
  if (holder) holder.innerHTML = String(call('getLoginPage') ?? '');
  makePopup('popup-outside-page2');
  call('loginPageDetails');
  call('checkRegisterOption');
}
