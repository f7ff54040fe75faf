/** The stand-in real-time database with its client, and the store of the chat's pictures. */
import type { PathHandler, RoomService } from '../../../service/handlers';
import { stateOf, type World } from '../../../world';

/** It asks twice a second where a real one is told, and hands a phone its own records at once. */
const client: PathHandler = (_body, { host }) => `
window.quorvelRealtime = { reference(address) {
  const at = (action) => 'http://${host}/realtime/' + action + '?at=' + encodeURIComponent(address);
  const listeners = new Set();
  return {
    toString: () => address,
    onChildAdded(added) {
      const seen = new Set();
      const hear = (child) => seen.has(child.key) || (seen.add(child.key), added(child));
      let from = 0;
      const ask = async () => {
        const children = await fetch(at('children') + '&from=' + from)
          .then((reply) => reply.json()).then((list) => list.filter(Boolean)).catch(() => []);
        if (!listeners.has(hear)) return;
        from += children.length;
        children.forEach(hear);
        setTimeout(ask, 500);
      };
      listeners.add(hear);
      ask();
      return () => listeners.delete(hear);
    },
    async append(value) {
      const child = { key: Math.random().toString(36).slice(2), value };
      listeners.forEach((hear) => hear(child));
      const reply = await fetch(at('append'), { method: 'POST', body: JSON.stringify(child) });
      if (!reply.ok) throw new Error('The record was refused');
    },
  };
} };`;

/** By address. They belong to no one phone's world: that is how two phones meet. */
const rooms = new Map<string, object[]>();

/**
 * The number gives a speaker the record's key, picture, device id and chatID: Mara's 3 becomes
 * old-3, person-3.png and device-3. Each number may occur once, because the client skips a child
 * whose key it has already seen.
 */
const TALK = [
  ['Nora', 1, 'Is the table by the window free this morning?'],
  ['Mara', 3, 'It is now. The cardamom buns are just out of the oven.'],
  ['Tomas', 4, 'Keep two for me. The ferry is ten minutes late!'],
] as const;

/**
 * The first request for an address, whether it reads or appends, opens the room with its own copy
 * of the talk.
 */
function roomAt(query: URLSearchParams): object[] {
  const address = query.get('at') ?? '';
  const room =
    rooms.get(address) ??
    TALK.map(([name, person, text]) => ({
      key: `old-${person}`,
      value: {
        name,
        text,
        image: `images/demo/person-${person}.png`,
        id: `device-${person}`,
        chatID: person,
      },
    }));
  // Without this a new room would be lost after the reply, and a record appended to it with it.
  rooms.set(address, room);
  return room;
}

/**
 * Unlike the rooms, pictures belong to one world. They are keyed by the full path under which they
 * are requested.
 */
const picturesOf = (world: World) => stateOf(world, 'chat pictures', () => new Map<string, Buffer>());

export const services: RoomService['services'] = {
  'utility-soap': {
    uploadpic({ image = '', uuid }, world) {
      picturesOf(world).set(`media/chatroom/${uuid}.jpg`, Buffer.from(image, 'base64'));
      return `${uuid}.jpg`;
    },
  },
};

/**
 * The client sends as from the number of children it has received. A fresh room holds three, so
 * from=3 gives an empty list until a fourth is appended. This works because records are only added
 * at the end; removing one would make clients miss a later one.
 */
export const paths: RoomService['paths'] = {
  'realtime/client.js': client,
  'realtime/children': (_body, _world, query) =>
    JSON.stringify(roomAt(query).slice(Number(query.get('from')))),
  'realtime/append': (body, _world, query) => String(roomAt(query).push(JSON.parse(body))),
  'media/chatroom/*': (_body, world, _query, path) => picturesOf(world).get(path) ?? '',
};
