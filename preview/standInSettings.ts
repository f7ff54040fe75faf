import type { Settings } from '../src/platform/settings';
import { USER_SERVICE_KEY } from './world';

/** What the `settings.ts` of a room in `preview/rooms` exports as `settingsAt`: it leads outside services to stand-ins. */
export type RoomSettings = (host: string) => Partial<Settings>;

const rooms = import.meta.glob<RoomSettings>('./rooms/**/settings.ts', { eager: true, import: 'settingsAt' });

/** The settings of a stand-in phone whose service answers at that host name and path. */
export const standInSettings: RoomSettings = (host) =>
  Object.assign(
    { developmentServiceHost: host, userServiceKey: USER_SERVICE_KEY },
    ...Object.values(rooms).map((settingsAt) => settingsAt(host)),
  );
