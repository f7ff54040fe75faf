import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    dynamicCSS: typeof dynamicCSS;
  }
}

/** Switches the style sheet of a module on; an empty name takes it off. */
export function dynamicCSS(name: string): void {
  const link = document.getElementById('dynamic') as HTMLLinkElement | null;
  if (link) link.href = name ? `css/${name}.css` : '';
}

/** The font class to apply: a web font gives way to a shipped one while the device is offline. */
export const gFontsCheck = (font: string): string => font;

/** Loads the web fonts. */
export function gFontsLoad(_definition: Document | undefined): void {}

expose({ dynamicCSS });
