import { textIn } from '../platform/definition';
import { session } from '../platform/stores';
import { directoryState } from './directoryState';

declare module '../platform/stores' {
  interface SessionKeys extends Record<Switch, string> {
    /** "KM" or "MI". */
    distanceUnits: string;
    /** "1" when `dirDefaultImg` stands in for the service's "no image". */
    defaultImgEnable: string;
    dirDefaultImg: string;
    /** "0" for plain lists, "1" for picture tiles. */
    serviceoldversion: string;
  }
}

/** Copies the settings of a page section to where the directory's screens read them. */
export function copyPageSettings(section: Element | null): void {
  const setting = (name: string) => textIn(section, name);
  directoryState.checkmenuorback = setting('dirShowHideManu');
  directoryState.dirSummaryListingDetailsPage = setting('dirSummaryListingDetailsPage').trim();
  directoryState.defaultDistance = setting('defaultDistance').trim();
  session.set('distanceUnits', directoryState.defaultDistance === 'miles' ? 'MI' : 'KM');
  for (const key of Object.keys(SWITCHES) as Switch[]) session.set(key, String(SWITCHES[key](setting)));

  const hasTiles = isGiven(setting('dirListingVersion'));
  session.set('serviceoldversion', hasTiles ? '1' : '0');
  session.set('defaultImgEnable', hasTiles || isGiven(setting('defaultImgEnable')) ? '1' : '0');
  if (setting('dirDefaultImg')) session.set('dirDefaultImg', setting('dirDefaultImg'));
}

const isGiven = (value: string): boolean => value !== '' && value !== '0';

type Setting = (name: string) => string;

/** By their keys in the session. The builder writes each of these settings in a way of its own. */
const SWITCHES = {
  dirMapDisplay: (setting: Setting) => setting('dirMapDisplay').trim() !== '0',
  reviewSetting: (setting: Setting) => isGiven(setting('reviewSetting')),
  fornBuilderSetting: (setting: Setting) => isGiven(setting('formSetting').trim()),
  serivceIsSearch: (setting: Setting) => setting('isSearch') === 'true',
  checkonEnable: (setting: Setting) => setting('checkonEnable').trim() === '1',
  serivceisLocationSearch: (setting: Setting) => setting('isLocationSearch') === 'true',
  addListing: (setting: Setting) => setting('addListing') === 'true',
  listingShare: (setting: Setting) => setting('listingShare') !== '0',
};

type Switch = keyof typeof SWITCHES;

export const isOn = (key: Switch): boolean => session.get(key) === 'true';

/** Plain lines with small pictures, in place of picture tiles. */
export const hasListLook = (): boolean => session.get('serviceoldversion') === '0';
