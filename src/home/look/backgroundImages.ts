import { elementsIn, givenIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { screenValue } from '../../shell/look/screenValue';
import { state } from '../../shell/state';

declare module '../../platform/operations' {
  interface Operations {
    Setbackground_Img: typeof Setbackground_Img;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** The screen's present orientation and size class, such as "Port_XHDPI_720x1280px". */
    CheckDevice_Screen_AppBackground(): string;
  }
}

/** The background made for each size class; a phone without a class of its own takes the app's plain one. */
const sizes: Record<string, string> = {
  Port_MDPI_320x480px: 'bg_320_480',
  Port_HDPI_480x800px: 'bg_480_800',
  Port_XHDPI_720x1280px: 'bg_720_1280',
  Port_TAB_720x1280px: 'bg_720_1280',
  Port_TAB_600x1024px: 'bg_640_1136',
  Port_XXHDPI_1080x1920px: 'bg_1242_2208',
  Port_XXXHDPI: 'bg_1536_2048',
  Land_HDPI_800x480px: 'bg_800_480',
  Land_XHDPI_1280x720px: 'bg_1334_750',
  Land_TAB_1280x720px: 'bg_1334_750',
  Land_TAB_1024x600px: 'bg_1136_640',
  Land_XXHDPI_1920x1080px: 'bg_2208_1242',
  Land_XXXHDPI: 'bg_2048_1536',
};

/** The background of the app for a size class: pictures, colours or one of either, as the owner gave it. */
export function Setbackground_Img(sizeClass: string): string {
  const definition = state.masterData;
  const portrait = givenIn(definition, 'appBackground') ?? '';
  const landscape = givenIn(definition, 'appIpadBackground') ?? '';
  const sized = (): string | null => {
    if (givenIn(definition, 'backgroundType') === 'library_image') return givenIn(definition, 'bgImage');
    if (/^(Port|Land)_Default_TAB$/.test(sizeClass)) return landscape;
    const size = sizes[sizeClass];
    return size ? givenIn(elementsIn(definition, 'customBackgroundImage')[0], size) : portrait;
  };
  return screenValue(sized(), portrait, landscape);
}

export const backgroundForScreen = (): string =>
  Setbackground_Img(toaster.CheckDevice_Screen_AppBackground());

expose({ Setbackground_Img });
