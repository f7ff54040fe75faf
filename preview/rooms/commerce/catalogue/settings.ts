import type { RoomSettings } from '../../../standInSettings';

export const settingsAt: RoomSettings = (host) => ({ countryService: `http://${host}/country` });
