import { serviceAddress } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText, session } from '../../platform/stores';
import { hasListLook } from '../pageSettings';

export const LOGO = 'images/logo.png';
export const EMPTY_SLOT = 'images/hyper-local/no-image.png';

const NO_IMAGE = '/images/no-image.jpg';
/** The address of a picture that has no file. */
const BARE_FOLDER = '/media/services/';

/** What a place shows for the address that the service has sent. */
export function pictureFor(place: keyof typeof RULES, address: string): string {
  const { isMissing, otherwise, withoutDefault }: Rule = RULES[place];
  const owners = session.get('defaultImgEnable') === '1' && session.get('dirDefaultImg');
  const isReplaced = owners && !withoutDefault && isOnHost(address, NO_IMAGE, allHosts());
  const picture = isReplaced ? owners : address;
  return isMissing(picture) ? otherwise() : picture;
}

/** Plain lists leave out the service's "no image", unless the owner has a picture for that. */
export const isLeftOut = (picture: string): boolean => isSparing() && picture.includes('no-image');

export const isSparing = (): boolean => hasListLook() && session.get('defaultImgEnable') !== '1';

interface Rule {
  isMissing(picture: string): boolean;
  otherwise(): string;
  /** The owner's default picture must not look like one of the listing's own. */
  withoutDefault?: boolean;
}

const isEmptyRow = (picture: string): boolean =>
  picture.length <= 1 || isOnHost(picture, BARE_FOLDER, [keptText('reseller'), settings.builderHost]);

const RULES = {
  category: { isMissing: (picture) => picture.trim() === '', otherwise: () => LOGO },
  subcategory: {
    isMissing: (picture) => picture.length <= 1 || isOnHost(picture, BARE_FOLDER, [settings.builderHost]),
    otherwise: () => LOGO,
  },
  row: { isMissing: isEmptyRow, otherwise: () => serviceAddress(NO_IMAGE) },
  filteredRow: { isMissing: isEmptyRow, otherwise: () => LOGO },
  detail: { isMissing: (picture) => picture === '', otherwise: () => serviceAddress(NO_IMAGE) },
  firstSlot: {
    isMissing: (picture) => picture.trim() === '' || isOnHost(picture, NO_IMAGE, [settings.builderHost]),
    otherwise: () => EMPTY_SLOT,
    withoutDefault: true,
  },
} satisfies Record<string, Rule>;

const allHosts = (): string[] => [keptText('reseller'), settings.builderHost, settings.secondImageHost];

const isOnHost = (address: string, path: string, hosts: string[]): boolean =>
  hosts.some((host) => host !== '' && address.replace(/^https:/, 'http:') === `http://${host}${path}`);
