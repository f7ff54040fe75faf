/*
 * Builds the app's header bar on a simulated phone and reads the result back from the page. The
 * tests start a phone with a small definition, call setHeaderBarColorOrImage and then look at the
 * bar, its title or its icon. Where the stores matter they are filled after the start and before
 * the build, since the build reads the app's name from them. Two tests start a second phone and
 * still count on a value stored under the first.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { persistent, session } from '../platform/stores';
import { setHeaderImage } from '../shell/header/headerLook';
import { setHeaderBarColorOrImage } from './appHeader';

/**
 * Looked up afresh at each call, because a build replaces the bar and an element kept from before
 * would be stale.
 */
const bar = () => document.querySelector<HTMLElement>('header.bar');
const title = () => document.getElementById('pageTitle');

const colours =
  '<headerBarTextColor>#102030</headerBarTextColor><headerBarBackgroundColor>#f0e0d0</headerBarBackgroundColor>';
const image =
  '<navigationBarType>image</navigationBarType><nav_header_image_name>images/portrait.png</nav_header_image_name>';

test('A bar in colours carries the name in the colours, font and size of the theme; a second build leaves one bar', () => {
  startPhone({
    definition: `${colours}<headerBarFont>verdana</headerBarFont><navigationBarType> </navigationBarType>`,
  });
  persistent.set('AppName', 'Bread & Butter');
  persistent.set('appUpdateIcon', 'icon-gift');
  setHeaderBarColorOrImage();
  // The second build has to remove the first bar before it adds its own, or two would be counted.
  setHeaderBarColorOrImage();
  expect(document.querySelectorAll('header.bar')).toHaveLength(1);
  expect(title()?.textContent).toBe('Bread & Butter');
  expect(title()?.className).toBe('verdana mediumHeaderBar');
  // In decimal, #102030 is 16, 32, 48 and #f0e0d0 is 240, 224, 208.
  expect(bar()?.style).toMatchObject({ color: 'rgb(16, 32, 48)', backgroundColor: 'rgb(240, 224, 208)' });
  expect(document.querySelector('#reload i')?.className).toBe('icon-bell-alt');
});

test('A header image carries the name itself and follows the screen; without any image the bar keeps its name', () => {
  const phone = startPhone({
    definition: `${colours}${image}<customHeaderImage><header_2048_88>images/wide".png</header_2048_88></customHeaderImage>`,
  });
  // At 390 the general image is expected, at 2050 the one named for 2048.
  phone.methods.Header_CheckDevice_ScreenResolution = () => 390;
  persistent.set('AppName', 'Bakery');
  setHeaderBarColorOrImage();
  expect(bar()?.style.backgroundImage).toBe('url("images/portrait.png")');
  expect(title()?.textContent).toBe(' ');
  phone.methods.Header_CheckDevice_ScreenResolution = () => 2050;
  setHeaderImage();
  // The quote in the file name has to be escaped, or it would end the url early.
  expect(bar()?.style.backgroundImage).toBe('url("images/wide\\".png")');

  // The type asks for an image but none is named, so the name must stay; "Bakery" is still stored
  // from above.
  startPhone({ definition: `${colours}<navigationBarType>image</navigationBarType>` });
  setHeaderBarColorOrImage();
  expect(title()?.textContent).toBe('Bakery');
  expect(bar()?.className).toContain('headerColor');
});

test('An app without a header bar gets none, and inner pages are told', () => {
  startPhone({ definition: '<navigationBarType>none</navigationBarType>' });
  setHeaderBarColorOrImage();
  expect(bar()).toBeNull();
  expect(session.get('hideHeaderBar')).toBe('true');
});

test('The slide menu keeps the bar of its start page, in the colours of the theme', () => {
  startPhone({ page: 'index4', definition: `${colours}<navIconColor>#00ff00</navIconColor>` });
  persistent.set('layout', 'slidemenu');
  persistent.set('appUpdateIcon', 'icon-gift');
  setHeaderBarColorOrImage();
  expect(document.getElementById('open-left')).not.toBeNull();
  expect(bar()?.style.color).toBe('rgb(16, 32, 48)');
  const icon = () => document.querySelector<HTMLElement>('#slideheaderIcon i')?.style.color;
  expect(icon()).toBe('rgb(0, 255, 0)');

  // #ffeedd is 255, 238, 221, close to the bar's 240, 224, 208, so the icon takes the text's
  // colour instead.
  startPhone({ page: 'index2', definition: `${colours}<navIconColor>#ffeedd</navIconColor>` });
  setHeaderBarColorOrImage();
  expect(icon(), 'an icon that would vanish on the bar').toBe('inherit');
});
