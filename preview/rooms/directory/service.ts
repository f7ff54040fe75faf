import { lastSegment } from '../../../src/platform/addresses';
import type { PathHandler, Service } from '../../service/handlers';
import type { World } from '../../world';
import { accountOf, refusalOf } from '../accounts/users';
import { directorySoap } from './directory-soap';
import { guideOf, keepPicture } from './guideState';

const appUserSoap: Service = {
  // An unknown address and a refused password get the same answer. A stored profile is spread
  // last, so its name, address and picture replace the account's name and the empty defaults.
  checkUserActiveStatusNew({ email, password }, world) {
    const account = accountOf(world, email);
    if (!account || refusalOf(account, password)) return 'Invalid username or password';
    const profile = guideOf(world).profiles[account.email];
    return JSON.stringify({
      email: account.email,
      name: account.name,
      address: '',
      profileImage: '',
      ...profile,
    });
  },
};

export const services = { 'directory-soap': directorySoap, 'app-user-soap': appUserSoap };

/** What the stand-in host sends of a listing. The pictures are the new ones, in Base64. */
export interface SentListing {
  /**
   * Told apart by position alone, so the order must stay as the host sends it.
   */
  values: string[];
  pictures: string[];
}

/**
 * Serves new and changed listings alike. Value 31 is the id: if a place has it, that id is kept,
 * otherwise the next number is taken.
 */
const saveListing: PathHandler = (body, world) => {
  const { values, pictures }: SentListing = JSON.parse(body);
  // By the numbers of HOST.md.
  const value = (number: number) => String(values[number - 1] ?? '');
  const list = (number: number) => value(number).split(',').filter(Boolean);
  const guide = guideOf(world);
  const earlier = guide.places.find(({ id }) => id === value(31));
  // Of the earlier pictures, those whose file name is in value 29 stay. The new ones are added
  // after them.
  const kept = earlier?.pictures.filter((picture) => list(29).includes(lastSegment(picture))) ?? [];
  const place = {
    id: earlier?.id ?? String(guide.nextId++),
    category: value(1),
    header: value(2),
    summary: value(3),
    detail: value(4),
    emails: list(6),
    sites: list(8),
    phones: list(10),
    address: value(12),
    latitude: value(33) || '53.2712',
    longitude: value(34) || '-9.0489',
    owner: value(26),
    pictures: [...kept, ...pictures.map((picture) => keepPicture(world, picture))],
    more: Object.fromEntries(MORE.map((name, at) => [name, value(15 + at)])),
  };
  // The old entry is dropped and the new one appended, so a changed listing moves to the end. For
  // a new one the filter removes nothing.
  guide.places = [...guide.places.filter((one) => one !== earlier), place];
  return 'success';
};

/**
 * The order is the numbering: the first name takes value 15 and the last value 21. A name put in
 * between would shift those after it.
 */
const MORE = [
  'youtubeUrl',
  'rssFeedUrl',
  'radioPlsUrl',
  'customTrackUrl',
  'customTrackName',
  'customTrackDescription',
  'mapThirdParty',
];

export interface SentProfile {
  user: string;
  name: string;
  address: string;
  /** In Base64. */
  picture: string;
}

/** Answers the address of the stored picture. */
function saveProfile(body: string, world: World): string {
  const { user, name, address, picture }: SentProfile = JSON.parse(body);
  const profileImage = keepPicture(world, picture);
  // Replaces the whole profile under the user's key, which has to equal the account's email for
  // checkUserActiveStatusNew to find it.
  guideOf(world).profiles[user] = { name, address, profileImage };
  return profileImage;
}

/**
 * A request is acknowledged without being stored. Pictures are found by the last segment of the
 * path and decoded from Base64; an unknown name gives an empty buffer.
 */
export const paths: Record<string, PathHandler> = {
  'directory/listing': saveListing,
  'directory/profile': saveProfile,
  'directory/request': () => 'success',
  'media/services/*': (_body, world, _query, path) =>
    Buffer.from(guideOf(world).pictures[lastSegment(path)] ?? '', 'base64'),
};
