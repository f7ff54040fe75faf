import { textIn } from '../../platform/definition';
import { addClasses, all, hide } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { inkOn, isLight } from '../../shell/look/colours';
import { gFontsCheck } from '../../shell/look/fonts';
import { pictureAt } from '../../shell/look/screenValue';
import { loginSection } from './loginSettings';

declare module '../../platform/operations' {
  interface Operations {
    loginPageDesign: typeof loginPageDesign;
  }
}

/**
 * Gives every account block in the document the look that the app owner chose for the sign-in. Call it after a block
 * was drawn. What the owner left open keeps the theme's look.
 */
export function loginPageDesign(): void {
  const section = loginSection();
  const look = (name: string): string[] => partsOf(textIn(section, name));
  const address = (name: string): string => textIn(section, name).trim();
  paintGround(address('loginBackground'), address('loginIpadBackground'), look('loginContent')[2]);
  paintControls(look);
  const [headingFont, headingSize, headingColour, headingSide] = look('loginHeading');
  const [font, size, colour, side] = look('loginContent');
  const [buttonFont, buttonSize] = look('loginButton');
  for (const block of all('.quorvel-login')) {
    setType(block, font, size, colour);
    addClasses(
      block,
      `theme-${look('loginLayout')[0] || 1} content-${side || 'center'} heading-${headingSide || 'center'}`,
    );
    for (const heading of all('.heading', block)) setType(heading, headingFont, headingSize, headingColour);
    for (const button of all('.button a', block)) setType(button, buttonFont, buttonSize);
  }
  hide('iconDiv');
}

/** Draws an account screen into the holder of its own page, in that look. The page levels stay as they are. */
export function drawBlock(holderId: string, screen: Markup): void {
  const holder = document.getElementById(holderId);
  if (holder) holder.innerHTML = screen.toString();
  loginPageDesign();
}

/** A colour, or a picture with another for phones that are held sideways. */
function paintGround(ground: string, wideGround: string, textColour = '#fff'): void {
  const picture = isPicture(ground) ? ground : '';
  setColour('ground', ground);
  setStyle('picture', picture && addressOf(picture));
  setStyle('wide-picture', picture && addressOf(isPicture(wideGround) ? wideGround : picture));
  // No text gets lost in a picture.
  setColour('veil', picture && `rgb(${isLight(textColour) ? '0 0 0' : '255 255 255'} / 0.45)`);
}

function paintControls(look: (name: string) => string[]): void {
  const [iconGround, icon] = look('loginIcon');
  const [, , button, buttonText] = look('loginButton');
  const [field, fieldText] = look('loginFieldBgColor');
  setColour('icon-ground', iconGround);
  setColour('icon', icon);
  setColour('button', button);
  setColour('on-button', buttonText || (isColour(button) ? inkOn(button) : ''));
  setColour('field', field);
  setColour('on-field', fieldText);
  setColour('border', look('loginBorderColor')[0]);
}

/** The values of a comma list; the commas within a colour such as rgba(0,0,0,1) part nothing. */
const partsOf = (list: string): string[] => list.split(/,(?![^(]*\))/).map((part) => part.trim());

const isColour = (value: string | undefined): value is string =>
  Boolean(value) && CSS.supports('color', value as string);
const isPicture = (value: string): boolean => value !== '' && value !== 'none' && !isColour(value);

/** A style sheet would look for the picture beside itself. */
const addressOf = (picture: string): string =>
  pictureAt(Object.assign(document.createElement('a'), { href: picture }).href);

const setColour = (name: string, value = ''): void => setStyle(name, isColour(value) ? value : '');

/**
 * Looks go to the style sheet by variables of the document, so that they also reach what is drawn later. An empty value
 * takes one away.
 */
const setStyle = (name: string, value: string): void =>
  document.documentElement.style.setProperty(`--login-${name}`, value);

function setType(element: HTMLElement, font = '', size = '', colour = ''): void {
  addClasses(element, `${font && gFontsCheck(font)} ${size}`);
  if (colour) element.style.color = colour;
}

expose({ loginPageDesign });
