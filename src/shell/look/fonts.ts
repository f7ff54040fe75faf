import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { checkNetworkConnection } from '../alerts';

declare module '../../platform/operations' {
  interface Operations {
    dynamicCSS: typeof dynamicCSS;
    gFontsCheck: typeof gFontsCheck;
    gFontsLoad: typeof gFontsLoad;
  }
}

/** Switches the style sheet of a module on, in place of another module's; an empty name takes it off. */
export function dynamicCSS(name: string): void {
  document.getElementById('dynamic')?.setAttribute('href', name && `css/${name}.css`);
}

/** The font class to apply: a web font gives way to a shipped one while the device is offline. */
export const gFontsCheck = (font: string): string =>
  gFonts.has(font) && !checkNetworkConnection('true') ? 'georgia' : font;

/** Loads the web fonts. Offline they are left for a later build of the home screen. */
export function gFontsLoad(): void {
  if (!checkNetworkConnection('true')) return;
  let link = document.getElementById('g-fonts') as HTMLLinkElement | null;
  if (!link) {
    link = document.createElement('link');
    link.id = 'g-fonts';
    link.rel = 'stylesheet';
    document.head.append(link);
  }
  // Loaded fonts stay as they are; after a failure they are asked for again.
  if (link.sheet) return;
  const families = Array.from(gFonts.values(), (family) => family.replaceAll(' ', '+'));
  link.setAttribute('href', `https://${settings.webFontHost}/css?family=${families.join('|')}`);
}

/** The style classes that name a web font, each with the family that the web-font service serves. */
const gFonts = new Map([
  ['permanentmarker', 'Permanent Marker'],
  ['lobster', 'Lobster'],
  ['indieflower', 'Indie Flower'],
  ['pacifico', 'Pacifico'],
  ['orbitron', 'Orbitron'],
  ['dancingscript', 'Dancing Script'],
  ['dosis', 'Dosis'],
  ['poiretone', 'Poiret One'],
  ['kaushanscript', 'Kaushan Script'],
  ['satisfy', 'Satisfy'],
  ['courgette', 'Courgette'],
  ['seaweedscript', 'Seaweed Script'],
]);

expose({ dynamicCSS, gFontsCheck, gFontsLoad });
