/*
 * Checks how theme settings of a definition become session values, class lists and button styles.
 * Each case starts a phone with a small definition, runs one of the copy functions and reads what
 * it left in the session store, in `state` or in its result. Nothing is drawn except one link,
 * which lets the browser parse the button style.
 */
import { expect, test } from 'vitest';
import { smallDefinition } from '../../../test/definition';
import { startPhone } from '../../../test/phone';
import { session } from '../../platform/stores';
import { state } from '../../shell/state';
import { copyNavigationTheme, copyPageTheme, hiddenParts } from './theme';

// A value of two characters or fewer, such as "No", counts as nothing given, so no session value
// is written. Items are compared with their spaces, so "border" counts in "text,border" but not in
// "text, border".
test.each([
  ['No', ['', 'none given'], ''],
  [' ', ['', 'none given'], ''],
  ['text,border', ['start', 'none'], ' textHide', 'border'],
  ['text, border', ['start', 'none given'], ' textHide'],
  ['icon,YES', ['none', 'none given'], ' iconHide backgroundHide'],
  ['compress', ['start', 'none given'], ''],
])('What hideLayout "%s" hides', (hideLayout, [backgrounds, borders], classes, border = '') => {
  startPhone({ definition: smallDefinition({ hideLayout }) });
  copyNavigationTheme();
  // The fallbacks stand for a key that was not written, which differs from "start" and "none".
  expect(session.get('iconbackgrounddisplayval') ?? '').toBe(backgrounds);
  expect(session.get('iconborderdisplayval') ?? 'none given').toBe(borders);
  expect([hiddenParts().classes, state.setBorderStyle]).toEqual([classes, border]);
  expect(hiddenParts().compressed).toBe(hideLayout === 'compress');
});

test('The navigation class list', () => {
  const settings = { navigationFont: 'verdana', layoutOption: 'Rounded,Centered', layoutAlign: 'center' };
  startPhone({ definition: smallDefinition({ ...settings, hideLayout: 'text' }) });
  // The expected order is hidden parts, font, size, options, alignment. No size is given, so
  // "mediumNav" is the default.
  expect(copyNavigationTheme().trim().split(/\s+/)).toEqual([
    'textHide',
    'verdana',
    'mediumNav',
    'rounded-option',
    'centered-option',
    'center-align',
  ]);
});

test('Buttons of modules have the colours of the theme', () => {
  const button = () => {
    copyPageTheme();
    document.body.innerHTML = `<a ${state.primaryColor}>Buy</a>`;
    return document.querySelector('a')?.style;
  };
  startPhone({ definition: smallDefinition() });
  expect([button()?.cssText, state.primaryColor]).toEqual(['', '']);
  startPhone({ definition: smallDefinition({ primaryButtonBgColor: '#19B4ef' }) });
  // In hexadecimal 19, B4 and EF are 25, 180 and 239. Without a `buttonTextColor` the link gets no
  // text colour of its own.
  expect([button()?.backgroundColor, button()?.color]).toEqual(['rgb(25, 180, 239)', '']);
  startPhone({ definition: smallDefinition({ primaryButtonBgColor: '#19B4ef', buttonTextColor: '#fff' }) });
  expect([button()?.borderColor, button()?.color]).toEqual(['rgb(25, 180, 239)', 'rgb(255, 255, 255)']);
  expect(button()?.getPropertyPriority('color')).toBe('important');
});
