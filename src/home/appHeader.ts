import { givenIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { addHeaderBar, removeHeaderBars } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { fillSlideMenuUpdateIcon, headerBar, Showhideupdatebutton } from '../shell/header/headerBar';
import { setHeaderImage } from '../shell/header/headerLook';
import { onSlideMenu } from '../shell/layout';
import { state } from '../shell/state';

declare module '../platform/operations' {
  interface Operations {
    setHeaderBarColorOrImage: typeof setHeaderBarColorOrImage;
  }
}

declare module '../platform/stores' {
  interface SessionKeys {
    /** "text", "image" or "none", as the definition has it. */
    navigationBarType: string;
    /** "true" when the theme has no header bar: inner pages then bring their own. */
    hideHeaderBar: string;
  }
}

/** Builds the app's header bar and gives it the look of the theme. The slide menu's bar stands in the start page. */
export function setHeaderBarColorOrImage(): void {
  const type = givenIn(state.masterData, 'navigationBarType') ?? 'text';
  session.set('navigationBarType', type);
  if (onSlideMenu()) fillSlideMenuUpdateIcon();
  else if (type !== 'none') {
    removeHeaderBars();
    addHeaderBar(headerBar({ suffix: '', title: persistent.get('AppName') ?? '' }));
    Showhideupdatebutton();
  }
  if (type.trim() === 'none') session.set('hideHeaderBar', 'true');
  setHeaderImage();
}

expose({ setHeaderBarColorOrImage });
