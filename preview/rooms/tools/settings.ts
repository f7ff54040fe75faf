/*
 * Leads three outside services to paths under the given host; `toolsHost` alone comes without a
 * scheme.
 */
import type { RoomSettings } from '../../standInSettings';

export const settingsAt: RoomSettings = (host) => ({
  toolsHost: `${host}/outside/tools`,
  khanAcademyApi: `http://${host}/outside/khan`,
  thesaurusApi: `http://${host}/outside/thesaurus`,
  thesaurusApiKey: '00000000-0000-4000-8000-000000000000',
});
