/**
 * What one phone and its service know: each preview and each test file has a world of its own, so that they
 * don't disturb each other. It is addressed by the path /phone/<id>/.
 */
export interface World {
  id: string;
  /** Host name and path at which this world's service answers. */
  host: string;
  /** The app definition that this phone gets instead of the shipped one. */
  definition?: string;
  /** Changes made to the shipped definition: the text of these elements. */
  changes: Record<string, string>;
  /** The name of the extra script that this phone's start pages load. */
  script?: string;
  /** What the next calls of a method get, in place of the stand-in's own answer. */
  planned: Planned[];
  received: Received[];
  /** State of the services (users, orders …), by service. */
  state: Record<string, unknown>;
}

/** The key that the stand-in phones share with the stand-in user service. */
export const USER_SERVICE_KEY = '5f1d'.repeat(16);

export interface Planned {
  /** The method of a service, or the path of another request. */
  method: string;
  answer?: string;
  /** The whole reply, when it isn't an envelope. */
  body?: string;
  status?: number;
  /** Milliseconds before the reply. */
  delay?: number;
  /** The reply waits until a test releases it. */
  held?: boolean;
  /** Serves one call unless it is kept. */
  keep?: boolean;
}

export interface Received {
  service: string;
  method: string;
  /** The fields in the order of sending. */
  fields: [name: string, value: string][];
  body: string;
}

const worlds = new Map<string, World>();

export function worldOf(id: string, host: string): World {
  let world = worlds.get(id);
  if (!world) {
    world = { id, host: `${host}/phone/${id}`, changes: {}, planned: [], received: [], state: {} };
    worlds.set(id, world);
  }
  return world;
}

export function forget(id: string): void {
  const world = worlds.get(id);
  if (world) release(world);
  worlds.delete(id);
}

/** Lets the held replies go, also those that nobody has asked for yet. */
export function release(world: World): void {
  for (const planned of world.planned) planned.held = false;
  for (const go of heldIn(world).splice(0)) go();
}

export const released = (world: World): Promise<void> => new Promise((go) => heldIn(world).push(go));

const heldIn = (world: World) => stateOf<(() => void)[]>(world, 'held replies', () => []);

/** State that a service keeps in this world. */
export function stateOf<State>(world: World, service: string, start: () => State): State {
  world.state[service] ??= start();
  return world.state[service] as State;
}
