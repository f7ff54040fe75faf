/*
 * Points the Magento settings at the given host, with the one API user declared here.
 */
import type { RoomSettings } from '../../standInSettings';

export const API_USER = { username: 'quorvel-app', apiKey: '4071956' };

export const settingsAt: RoomSettings = (host) => ({
  magentoHost: host,
  magentoUser: API_USER.username,
  magentoPass: API_USER.apiKey,
});
