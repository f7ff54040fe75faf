/*
 * Points the map script, the geocoding service and the place search at the preview's own host.
 */
import type { RoomSettings } from '../../standInSettings';

/**
 * The path `maps/api.js` has to match the key in `service.ts` under which the script is served.
 */
export const settingsAt: RoomSettings = (host) => ({
  mapsScript: `http://${host}/maps/api.js`,
  mapsService: `http://${host}`,
  mapsKey: 'stand-in-key',
  placeService: `http://${host}`,
});
