import { stateOf, type World } from '../world';

/** What the `service.ts` of a room in `preview/rooms` may export. Several rooms may add methods to one service. */
export interface RoomService {
  /** By the word in their address. */
  services?: Record<string, Service>;
  /** By path; one that ends in "*" takes every path that begins so. */
  paths?: Record<string, PathHandler>;
  /** Services that speak something else than envelopes, by path. */
  wires?: Record<string, Wire>;
}

/** The answer of a method: the text of the reply's `return` element. */
export type ServiceMethod = (fields: Record<string, string>, world: World) => string;
export type Service = Record<string, ServiceMethod>;

/** Requests that are no service calls: they answer with the whole body. */
export type PathHandler = (
  body: string,
  world: World,
  query: URLSearchParams,
  path: string,
  /** The body as it came, for `keepUpload`. */
  bytes?: Buffer,
) => string | Buffer;

/** How a service that has methods speaks: what it reads from a request, and how it writes an answer. */
export interface Wire {
  service: string;
  methods: Service;
  read(body: string): { method: string; fields: [name: string, value: string][] };
  write(method: string, answer: string): string;
  /** Tells the answers that go out with an error status. */
  isFault?(answer: string): boolean;
}

/** Keeps a document that was made for one request; the answer is its address. */
export function generated(world: World, document: string): string {
  return `http://${world.host}/generated/${documentsOf(world).push(document) - 1}.xml`;
}

export const generatedDocument: PathHandler = (_body, world, _query, path) =>
  documentsOf(world)[Number(/\d+/.exec(path))] ?? '';

const documentsOf = (world: World) => stateOf(world, 'generated', (): string[] => []);

/** The fields of a multipart form that are no files, in their order. */
export const multipartFields = (body: string): [name: string, value: string][] =>
  Array.from(body.matchAll(/; name="([^"]*)"\r\n\r\n([\s\S]*?)\r\n--/g), ([, name = '', value = '']) => [
    name,
    value,
  ]);

/** Keeps the file of a multipart form, which is its last part; the answer is its path, without a leading "/". */
export function keepUpload(world: World, form: Buffer | undefined, extension: 'jpg' | 'mp4'): string {
  const start = form?.indexOf('\r\n\r\n', form.indexOf('; filename="')) ?? 0;
  const file = form?.subarray(start + 4, form.lastIndexOf('\r\n--')) ?? '';
  return `uploaded/${uploadsOf(world).push(file) - 1}.${extension}`;
}

export const uploadedFile: PathHandler = (_body, world, _query, path) =>
  uploadsOf(world)[Number(/\d+/.exec(path))] ?? '';

const uploadsOf = (world: World) => stateOf(world, 'uploaded', (): (Buffer | string)[] => []);
