/*
 * Points the eventful and bandsintown settings at the outside paths on the given host.
 */
import type { RoomSettings } from '../../standInSettings';

export const settingsAt: RoomSettings = (host) => ({
  eventfulApi: `http://${host}/outside/eventful`,
  eventfulAppKey: 'eventful-key',
  bandsintownApi: `http://${host}/outside/bandsintown`,
  bandsintownAppId: 'bands-app',
});
