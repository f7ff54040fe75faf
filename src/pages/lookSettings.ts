import { textIn } from '../platform/definition';
import { html, type Markup, prepared } from '../platform/markup';
import { isRightToLeft } from '../shell/language';
import { channels, isLight } from '../shell/look/colours';
import { gFontsCheck } from '../shell/look/fonts';

/** How the owner wants a page's texts: a font class, a size class, a colour and an alignment, each of them if set. */
interface TextLook {
  font?: string;
  size?: string;
  colour?: string;
  align?: string;
}

/** Reads a setting "font,size,colour,alignment". */
export function textLook(section: Element | null, setting: string): TextLook {
  const [font = '', size, colour, align] = textIn(section, setting)
    .split(',')
    .map((field) => field.trim());
  return { font: gFontsCheck(font), size, colour, align };
}

/** The attributes that give an element a look, beside classes and styles of its own. */
export const dressed = (look: TextLook, classes = '', styles: Styles = {}): Markup =>
  html`class="${[classes, look.font, look.size].filter(Boolean).join(' ')}" style="${styleOf({
    color: look.colour,
    'text-align': look.align && alignment(look.align),
    ...styles,
  })}"`;

type Styles = Record<string, string | undefined>;

const styleOf = (styles: Styles): string =>
  Object.entries(styles)
    .map(([name, value]) => value && `${name}:${value}`)
    .filter(Boolean)
    .join(';');

/** "left" also stands where nobody chose an alignment: an app that reads from right to left has such texts on the right. */
export const alignment = (setting: string | null): string =>
  setting === 'center' ? 'center' : setting === 'right' || isRightToLeft() ? 'right' : 'left';

/** Reads a setting "ground,#rrggbb,side": the ground and the colour of icons. The ground may hold commas itself. */
export function iconLook(section: Element | null, setting: string) {
  const [, ground, digits, side] = /^(.*?),#([^,]*),?(.*)$/.exec(textIn(section, setting).trim()) ?? [];
  return { ground, colour: digits && `#${digits}`, side };
}

interface Ground {
  /** The setting of the ground: a colour, "none", or the address of a picture. */
  upright: string;
  /** The setting of the picture for a phone held sideways; "none" leaves the other one. */
  sideways: string;
}

/** A page in the look of its section, on a ground of its own. */
export function ownPage(
  section: Element | null,
  settings: Ground,
  look: { text: TextLook; classes: string; styles?: Styles },
  content: Markup,
): Markup {
  const ground = textIn(section, settings.upright).trim();
  const colour = ground.startsWith('#') ? ground : undefined;
  const picture = colour || ground === 'none' || !ground ? '' : ground;
  const sideways = textIn(section, settings.sideways).trim();
  const text = look.text.colour;
  const ink = text && channels(text).join(' ');
  const theme = text && (isLight(text) ? 'light-text' : 'dark-text');
  const classes = ['own-page', picture && 'on-photo', colour && 'on-colour', theme, look.classes];
  return html`<div ${dressed(look.text, classes.filter(Boolean).join(' '), { 'background-color': colour, '--ink': ink, ...look.styles })}>
${picture && photo(picture, sideways === 'none' || !sideways ? picture : sideways)}${content}</div>`;
}

/** Lies still behind the page while that scrolls. */
const photo = (upright: string, sideways: string): Markup =>
  html`<picture class="page-photo"><source media="(orientation: landscape)" srcset="${prepared(
    sideways.replaceAll(' ', '%20'),
  )}"><img src="${prepared(upright)}" alt=""></picture>`;
