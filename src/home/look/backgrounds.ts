import { givenIn, valueIn } from '../../platform/definition';
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { pictureAt } from '../../shell/look/screenValue';
import { state } from '../../shell/state';
import { backgroundForScreen } from './backgroundImages';
import { setPalette } from './palette';

declare module '../../platform/operations' {
  interface Operations {
    backgroundCalling: typeof backgroundCalling;
    setAppBackgroundColorOrImage: typeof setAppBackgroundColorOrImage;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The background in use: pictures, or one or two colours. */
    appBackground: string;
    /** The landscape background, kept by the terms page. */
    appIpadBackground: string;
    /** How the background shows, while it has pictures. */
    backgroundType: 'image' | 'annimation';
    /** The kind of background that the definition names. */
    backgroundType_image_color: string;
  }
}

/** Sets the app's background from the app definition. */
export function setAppBackgroundColorOrImage(): void {
  const type = valueIn(state.masterData, 'backgroundType') ?? '';
  session.set('backgroundType_image_color', type);
  setPalette();
  state.contentNameToAppend = document.querySelector('.snap-content') ? '#content' : 'body';
  if (type === 'custom_color') {
    stopRotation();
    return paint('none', givenIn(state.masterData, 'appBackground') ?? '');
  }
  const background = backgroundForScreen();
  session.set('appBackground', background);
  draw(background);
}

/** Draws the background for the terms page and for a failed launch, before the home screen sets its own. */
export function backgroundCalling(): void {
  const background = givenIn(state.masterData, 'appBackground') ?? splashPicture('portrait');
  const landscape = valueIn(state.masterData, 'appIpadBackground') ?? splashPicture('landscape');
  session.set('appIpadBackground', landscape.trim() ? landscape : background);
  session.set('appBackground', background);
  draw(background);
}

/** Draws a background by its form: an address has a dot, and a comma parts several addresses or two colours. */
function draw(background: string): void {
  stopRotation();
  const parts = background.split(',').filter((part) => part.trim());
  if (background.includes('.')) {
    session.set('backgroundType', parts.length > 1 ? 'annimation' : 'image');
    showPicture(parts[0] ?? '');
    if (parts.length > 1) rotate(parts);
  } else {
    session.remove('backgroundType');
    if (parts.length > 1) paint(`linear-gradient(${parts[0]}, ${parts[1]})`, '');
    else paint('none', background);
  }
}

const PICTURE_TIME = 5000;
/** The one rotation of the app: a new background ends it. */
let rotation: ReturnType<typeof setInterval> | undefined;

/** Shows pictures in turn. A turn of the device may put another list into the state meanwhile. */
function rotate(pictures: string[]): void {
  state.imagesforbackchange = pictures;
  let next = 1;
  rotation = setInterval(() => {
    if (next >= state.imagesforbackchange.length) next = 0;
    showOnceLoaded(state.imagesforbackchange[next] ?? '');
    next++;
  }, PICTURE_TIME);
}

function stopRotation(): void {
  clearInterval(rotation);
}

/** On a slow network the present picture stays until the next one is there. */
function showOnceLoaded(address: string): void {
  const picture = new Image();
  picture.onload = () => {
    if (state.imagesforbackchange.includes(address)) showPicture(address);
  };
  picture.src = address;
}

export function showPicture(address: string): void {
  paint(pictureAt(address), '');
}

/** Shown where the app's own pictures can't be had. */
export const splashPicture = (orientation: 'portrait' | 'landscape'): string =>
  `images/splash-${orientation}.png`;

/** Paints the page's ground, and with a slide menu also the content that lies over it. */
function paint(image: string, colour: string): void {
  document.documentElement.classList.toggle('on-picture', image.startsWith('url'));
  for (const ground of all('html, .snap-content')) {
    ground.style.backgroundImage = image;
    ground.style.backgroundColor = colour;
  }
}

expose({ backgroundCalling, setAppBackgroundColorOrImage });
