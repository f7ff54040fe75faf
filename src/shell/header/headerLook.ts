import { givenIn } from '../../platform/definition';
import { addClasses, all } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { gFontsCheck } from '../look/fonts';
import { pictureAt } from '../look/screenValue';
import { state } from '../state';
import { set_headerbackground_image } from './headerImages';

declare module '../../platform/operations' {
  interface Operations {
    setHeaderImage: typeof setHeaderImage;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** The screen's present width in pixels. */
    Header_CheckDevice_ScreenResolution(): number;
  }
}

/** Gives every header bar on screen the colours or the image of the theme. */
export function setHeaderImage(): void {
  dressHeaders(all('header.bar'));
}

/**
 * Gives header bars the look of the theme: its colours and the title in its font, or its image, which
 * carries the app's name itself.
 */
export function dressHeaders(bars: readonly HTMLElement[]): void {
  readTheme();
  const image = headerImage();
  const ground = state.headerBarBackgroundColor;
  for (const bar of bars) {
    bar.classList.toggle('headerImage', image !== '');
    bar.classList.toggle('headerColor', image === '');
    bar.style.color = state.headerBarTextColor;
    bar.style.backgroundImage = image ? pictureAt(image) : 'none';
    bar.style.backgroundColor = image && ground.trim() === 'none' ? 'transparent' : ground;
    const title = bar.querySelector('h1');
    if (image) {
      if (title) title.textContent = ' ';
      bar.querySelector('#logo')?.remove();
    } else {
      addClasses(title, `${gFontsCheck(state.headerBarFont)} ${state.headerBarSize}`);
      for (const icon of all('.headerIcon i', bar)) icon.className = 'icon-bell-alt';
    }
  }
}

/** Copies the header settings; one that the definition lacks keeps its value. */
function readTheme(): void {
  for (const name of THEME) state[name] = givenIn(state.masterData, name) ?? state[name];
}

const THEME = [
  'headerBarTextColor',
  'headerBarBackgroundColor',
  'headerBarFont',
  'headerBarSize',
  'nav_header_image_name',
] as const;

/** The address of the header image; empty for a bar in colours, also when an image was meant but none is given. */
const headerImage = (): string =>
  givenIn(state.masterData, 'navigationBarType')?.trim() === 'image'
    ? set_headerbackground_image(toaster.Header_CheckDevice_ScreenResolution())
    : '';

expose({ setHeaderImage });
