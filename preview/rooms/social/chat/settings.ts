/*
 * Points the chat at the realtime client that this host serves.
 */
import type { RoomSettings } from '../../../standInSettings';

export const settingsAt: RoomSettings = (host) => ({
  chatClientScript: `http://${host}/realtime/client.js`,
  chatWidgetHost: 'chat.quorvel.example',
});
