/*
 * Checks how the sign-in values of a definition reach the login page. Each test draws the page
 * through `styled` and then reads the result in two places: classes and inline colours on the
 * block, and `--login-` variables on the document's root.
 */
import { expect, test } from 'vitest';
import { smallDefinition } from '../../../test/definition';
import { startPhone } from '../../../test/phone';
import { showPage } from '../../platform/pages';
import { getLoginPage } from '../loginPage';
import { loginPageDesign } from './loginDesign';

/** The styled login page; a style sheet stands for that of the app, which tests don't load. */
function styled(values: Record<string, string>): HTMLElement {
  const elements = Object.entries(values).map(([name, value]) => `<${name}>${value}</${name}>`);
  startPhone({ definition: smallDefinition({}, `<loginfield>${elements.join('')}</loginfield>`) });
  (document.getElementById('contentHolder1') as HTMLElement).innerHTML = getLoginPage().toString();
  showPage('page1');
  // Has to follow the drawing, because it styles the blocks that it finds in the document.
  loginPageDesign();
  return document.querySelector('.quorvel-login') as HTMLElement;
}

/**
 * Gives an empty string for a variable that isn't set.
 */
const variable = (name: string) => document.documentElement.style.getPropertyValue(`--login-${name}`);

test('The lists of the definition give classes and colours, whatever commas the colours hold', () => {
  const block = styled({
    loginBackground: '#fbf3e7',
    loginIpadBackground: 'images/wide.png',
    loginHeading: 'georgia,largeHeading,#112233,left',
    loginContent: 'arial,smallContent,#445566,right',
    loginFieldBgColor: 'rgba(1,2,3,0.5),#ffffff',
    loginIcon: 'rgba(25,180,239,1),#fff,left',
    loginButton: 'dosis,mediumHeading,rgba(25,180,239,1),#fff',
    loginBorderColor: '#998877',
    loginLayout: '3',
  });
  expect([...block.classList]).toEqual(
    expect.arrayContaining(['arial', 'smallContent', 'theme-3', 'content-right', 'heading-left']),
  );
  // The colour is read back in another notation: #445566 is 68, 85, 102.
  expect(block.style.color).toBe('rgb(68, 85, 102)');
  const heading = block.querySelector<HTMLElement>('.heading');
  expect([heading?.className, heading?.style.color]).toEqual([
    'heading georgia largeHeading',
    'rgb(17, 34, 51)',
  ]);
  // The button's colours are missing here because they go into variables; only font and size
  // become classes.
  expect(block.querySelector('.button a')?.className).toBe('ui-btn dosis mediumHeading');
  // The ground is a colour, so the wide picture stays unused although the definition names one.
  expect(['ground', 'picture', 'wide-picture', 'icon-ground', 'icon'].map(variable)).toEqual([
    '#fbf3e7',
    '',
    '',
    'rgba(25,180,239,1)',
    '#fff',
  ]);
  expect(['button', 'on-button', 'field', 'on-field', 'border'].map(variable)).toEqual([
    'rgba(25,180,239,1)',
    '#fff',
    'rgba(1,2,3,0.5)',
    '#ffffff',
    '#998877',
  ]);
});

test('One picture serves both ways of holding the phone, and the colour of an earlier look goes', () => {
  styled({ loginBackground: '#fbf3e7' });
  // The comma belongs to the file name: a ground is read as one value, not as a list. "none" is no
  // picture, so the upright one stands in for it.
  styled({ loginBackground: 'images/a,b.png', loginIpadBackground: 'none' });
  // Drawn twice on purpose: the first look set this variable, and a picture has to clear it.
  expect(variable('ground')).toBe('');
  expect(variable('picture')).toMatch(/^url\("http.*\/images\/a,b\.png"\)$/);
  expect(variable('wide-picture')).toBe(variable('picture'));
});

test('A definition without any look leaves the theme’s', () => {
  const block = styled({});
  // The exact list also shows that empty font and size values add no class, while layout and sides
  // fall back to 1 and center.
  expect([...block.classList]).toEqual([
    'quorvel-login',
    'login-page',
    'theme-1',
    'content-center',
    'heading-center',
  ]);
  // Empty values remove their variables instead of setting them blank, so the style sheet's own
  // fallbacks can apply.
  expect(document.documentElement.style.cssText).not.toContain('--login-');
});
