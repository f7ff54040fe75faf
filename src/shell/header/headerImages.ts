import { elementsIn, givenIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { screenValue } from '../look/screenValue';
import { state } from '../state';

declare module '../../platform/operations' {
  interface Operations {
    set_headerbackground_image: typeof set_headerbackground_image;
  }
}

/** From which screen width on an app's header image of that size is shown. Some widths share one that was made for another. */
const sizes: readonly (readonly [from: number, size: string])[] = [
  [230, 'header_320_44'],
  [541, 'header_480_44'],
  [640, 'header_640_88'],
  [730, 'header_720_44'],
  [750, 'header_750_88'],
  [1090, 'header_980_88'],
  [1242, 'header_1334_88'],
  [1281, 'header_1280_44'],
  [1334, 'header_750_88'],
  [1536, 'header_1334_88'],
  [1925, 'header_1536_88'],
  [2048, 'header_2048_88'],
  [2208, 'header_980_88'],
];

/** The address of the header image for a screen width in pixels; empty when the app has none. */
export function set_headerbackground_image(width: number): string {
  const definition = state.masterData;
  const portrait = givenIn(definition, 'nav_header_image_name') ?? '';
  const size = sizes.filter(([from]) => from <= width).pop()?.[1];
  const sized = size ? givenIn(elementsIn(definition, 'customHeaderImage')[0], size) : portrait;
  return screenValue(sized, portrait, givenIn(definition, 'nav_header_ipad_image_name') ?? '');
}

expose({ set_headerbackground_image });
