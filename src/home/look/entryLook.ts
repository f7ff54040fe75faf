import { html, type Markup, prepared } from '../../platform/markup';
import { persistent, session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { state } from '../../shell/state';
import { hiddenParts } from './theme';

/** The look of the home entries, as the last home build left it in the stores. */
export interface EntryLook {
  textColor: string;
  iconColor: string;
  backgroundColor: string;
  /** Empty when the theme sets none. */
  borderColor: string;
  /** "border" while the theme takes the borders off. */
  border: string;
  /** The background of whatever has one: the navigation colour, or none at all. */
  ground: Declarations;
  /** Whether the title has the background; otherwise the whole entry. */
  titleGround: boolean;
  iconDisplay: 'inline' | 'none';
  /** Where the pictures of the icons lie: on the service, or on the device while it is offline. */
  folder: string;
}

export function entryLook(): EntryLook {
  const backgroundColor = session.get('navBackgroundColor') ?? '#000000';
  const hasGrounds = session.get('iconbackgrounddisplayval') !== 'none';
  return {
    textColor: session.get('navTextColor') ?? '#fff',
    iconColor: session.get('navIconColor') ?? '#fff',
    backgroundColor,
    borderColor: session.get('navBorderColor') ?? '',
    border: state.setBorderStyle,
    ground: hasGrounds ? { 'background-color': backgroundColor } : NO_GROUND,
    titleGround: session.get('showMatrixBackgrondText') !== 'NO',
    iconDisplay: hiddenParts().icons ? 'none' : 'inline',
    folder: checkNetworkConnection('false') ? (persistent.get('iconPath') ?? '') : state.documentPath,
  };
}

export const NO_GROUND = { background: 'none' };

type Declarations = Record<string, string | false>;

/** An inline style; declarations without a value are left out. */
export function style(declarations: Declarations): Markup {
  const given = Object.entries(declarations).filter(([, value]) => value);
  return html`style="${prepared(given.map(([name, value]) => `${name}:${value}`).join(';'))}"`;
}

/** An icon value with a dot names a picture, any other is a class of the icon font. */
export const isPicture = (icon: string): boolean => icon.includes('.');

export const pictureAddress = (look: EntryLook, icon: string): string => `${look.folder}/${icon}`;

/** Draws icons that differ only in their value. */
export function iconForm(
  look: EntryLook,
  picture: Declarations,
  glyph: Declarations,
  classes = '',
): (icon: string) => Markup {
  const [pictureStyle, glyphStyle] = [style(picture), style({ color: look.iconColor, ...glyph })];
  return (icon) =>
    isPicture(icon)
      ? html`<img class="${look.border}" border="0" src="${prepared(pictureAddress(look, icon))}" ${pictureStyle} alt="">`
      : html`<i class="pageIcon ${classes} ${prepared(icon)}" ${glyphStyle}></i>`;
}
