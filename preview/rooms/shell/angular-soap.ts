import { readFileSync } from 'node:fs';
import type { Service } from '../../service/handlers';
import type { World } from '../../world';

/** App definitions and their updates. */
export const angularSoap: Service = {
  // Raise the version in public/quorvel.xml and start the demo app again: it updates itself.
  autoUpdateAppXml: ({ prevVersion }, world) =>
    world.definition !== undefined || publishedVersion(world) === prevVersion
      ? 'No update available'
      : `http://${world.host}/quorvel.xml??true`,
};

const publishedVersion = (world: World): string | undefined =>
  world.changes.version ?? /<version>(.*?)</.exec(readFileSync('public/quorvel.xml', 'utf8'))?.[1];
