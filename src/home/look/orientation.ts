import { orientation } from '../../platform/hostEvents';
import { call, expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { setHeaderImage } from '../../shell/header/headerLook';
import { isAppLocked } from '../../shell/navigation/loginGate';
import { isIconGrid } from '../../shell/start/layoutContainers';
import { isReadingTerms } from '../../shell/start/terms';
import { state } from '../../shell/state';
import { backgroundForScreen } from './backgroundImages';
import { showPicture, splashPicture } from './backgrounds';

declare module '../../platform/operations' {
  interface Operations {
    handleOrientationForViews: typeof handleOrientationForViews;
    handleOrientation: typeof handleOrientation;
  }
}

/** Fits the headers, the background and the icon grid to the device's orientation. */
export function handleOrientationForViews(): void {
  const before = session.get('orientationstatus');
  const upright = recordOrientation();
  if (!state.masterData) return;
  restyleHeaders();
  session.set('appBackground', backgroundForScreen());
  // The home screen's build has drawn the grid for this orientation: drawing it again would turn its pages back.
  const turned = before !== null && before !== session.get('orientationstatus');
  if (turned && showsIconGrid()) {
    call('callOnOrientation');
    // Some web views tell their new height a moment later.
    setTimeout(() => call('callOnOrientation'), 100);
  }
  if (upright === undefined) return;
  if (session.get('backgroundType') === 'image') fitPicture(upright);
  const pictures = session.get(upright ? 'appBackground' : 'appIpadBackground');
  if (session.get('backgroundType') === 'annimation' && pictures) {
    state.imagesforbackchange = pictures.split(',');
    showPicture(state.imagesforbackchange[0] ?? '');
  }
}

/** The same for the slide menu, where pictures that take turns are the same in both orientations. */
export function handleOrientation(): void {
  const upright = recordOrientation();
  if (!state.masterData) return;
  restyleHeaders();
  const type = session.get('backgroundType');
  if (upright === undefined || !type) return;
  if (type === 'image') session.set('appBackground', backgroundForScreen());
  fitPicture(upright);
}

/** Whether the device is held upright; undefined for an orientation that no web view should report. */
function recordOrientation(): boolean | undefined {
  const degrees = orientation();
  session.set('orientationstatus', String(degrees));
  if (degrees === 0 || degrees === 180) return true;
  return Math.abs(degrees) === 90 ? false : undefined;
}

function restyleHeaders(): void {
  setHeaderImage();
  call('resetEcomHeader');
  call('resetNewsHeader');
  call('resetDirectoryHeader');
}

/** The paged grid, while neither the terms nor a sign-in screen are in its place. */
const showsIconGrid = (): boolean =>
  isIconGrid(persistent.get('layout')) &&
  !isReadingTerms() &&
  !isAppLocked() &&
  persistent.get('layoutHeader') !== 'YES';

/** A colour in the place of one orientation's picture leaves the other orientation's in view. */
function fitPicture(upright: boolean): void {
  const [picture = ''] = (session.get('appBackground') ?? '').split(',');
  if (!checkNetworkConnection('true')) showPicture(splashPicture(upright ? 'portrait' : 'landscape'));
  else if (picture.includes('.')) showPicture(picture);
}

expose({ handleOrientationForViews, handleOrientation });
