/** The stand-in service: what the `service.ts` of every room in `preview/rooms` answers. */

import { pause } from '../../src/platform/pause';
import { inArabic } from '../arabicDemo';
import { released, type World } from '../world';
import { readEnvelope, writeReply } from './envelope';
import { generatedDocument, type PathHandler, type RoomService, uploadedFile, type Wire } from './handlers';

const rooms = Object.values(import.meta.glob<RoomService>('../rooms/**/service.ts', { eager: true }));
const paths: Record<string, PathHandler> = Object.assign(
  { 'generated/*': generatedDocument, 'uploaded/*': uploadedFile },
  ...rooms.map((room) => room.paths),
);

/** Answers a request as planned, or else as the stand-ins do. */
export async function serve(world: World, path: string, bytes: Buffer, query: URLSearchParams) {
  const body = bytes.toString();
  const wire = wireOf(path);
  const { method, fields } = wire?.read(body) ?? {
    method: path,
    fields: [...query].filter(([name]) => name !== '_'),
  };
  world.received.push({ service: wire?.service ?? '', method, fields, body });
  const at = world.planned.findIndex((planned) => planned.method === method);
  const planned = world.planned[at];
  if (planned && !planned.keep) world.planned.splice(at, 1);
  if (planned?.held) await released(world);
  if (planned?.delay) await pause(planned.delay);
  if (planned?.status) return { status: planned.status, body: planned.body ?? '' };
  if (planned?.body !== undefined) return { status: 200, body: planned.body };
  const reply = (answer: string) => ({
    status: wire?.isFault?.(answer) ? 500 : 200,
    body: (wire?.write ?? writeReply)(method, answer),
  });
  if (planned?.answer !== undefined) return reply(planned.answer);
  if (!wire) {
    const content = handlerOf(path)?.(body, world, query, path, bytes);
    if (content === undefined) return { status: 404, body: '' };
    return { status: 200, body: typeof content === 'string' ? inLanguageOf(world, content) : content };
  }
  const handler = wire.methods[method];
  if (!handler) return { status: 500, body: `The stand-in service ${wire.service} has no method ${method}` };
  return reply(inLanguageOf(world, handler(Object.fromEntries(fields), world)));
}

/** None for a path that no room answers. The longest beginning that fits counts. */
export function handlerOf(path: string): PathHandler | undefined {
  const beginnings = Object.keys(paths).filter(
    (key) => key.endsWith('*') && path.startsWith(key.slice(0, -1)),
  );
  return paths[path] ?? paths[beginnings.sort().at(-1) ?? ''];
}

/** None for a path that is one request by itself. */
function wireOf(path: string): Wire | undefined {
  const service = /^services\/(.+)$/.exec(path)?.[1];
  if (!service) return rooms.find((room) => room.wires?.[path])?.wires?.[path];
  const methods = Object.assign({}, ...rooms.map((room) => room.services?.[service]));
  return { service, methods, read: readEnvelope, write: writeReply };
}

/** The demo app's content, in the language that was chosen for this phone. */
export const inLanguageOf = (world: World, content: string): string =>
  world.changes.lang === 'sa' ? inArabic(content) : content;
