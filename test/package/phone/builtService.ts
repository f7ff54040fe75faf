/** The stand-in service behind a phone that loads the built package: a server of its own, in the test's process. */
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { bodyOf, typeOf, typeOfReply } from '../../../preview/plugin';
import { handlerOf, serve } from '../../../preview/service/services';
import { forget, type World, worldOf } from '../../../preview/world';

export interface Reply {
  status: number;
  body: string | Buffer;
}

export interface BuiltService {
  /** `planned`, `received` and `state` of the stand-ins. */
  world: World;
  /**
   * Has the last word on every reply but the pictures of the package. It may hold one back for as long as it likes.
   * `method` is the service's, or else the path; it is empty for what the browser loads by itself, such as a picture.
   */
  tamper?: (usual: Reply, path: string, method: string) => Reply | Promise<Reply>;
  close(): void;
}

export async function startService(): Promise<BuiltService> {
  const server = createServer(async (request, response) => {
    const url = new URL(request.url ?? '/', 'http://service');
    const path = url.pathname.replace(/^\/phone\/[^/]+\//, '');
    const send = ({ status, body }: Reply, type: string, cache = 'no-store') =>
      response.writeHead(status, { 'Content-Type': type, 'Cache-Control': cache }).end(body);
    if (request.method !== 'POST' && !handlerOf(path))
      return send(await packaged(path), typeOf(path), 'max-age=3600');
    // What a stand-in can't make sense of fails as it would at a real service.
    let method = '';
    const usual = await bodyOf(request)
      .then((body) => {
        const served = serve(service.world, path, body, url.searchParams);
        if (/^(empty|script)$/.test(`${request.headers['sec-fetch-dest']}`))
          method = service.world.received.at(-1)?.method ?? path;
        return served;
      })
      .catch((error): Reply => ({ status: 500, body: String(error) }));
    const reply = (await service.tamper?.(usual, path, method)) ?? usual;
    send(reply, typeOfReply(path, reply.body));
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  const { port } = server.address() as AddressInfo;
  const service: BuiltService = {
    world: worldOf(`built${port}`, `127.0.0.1:${port}`),
    close() {
      server.close().closeAllConnections();
      forget(service.world.id);
    },
  };
  return service;
}

const packaged = (path: string): Promise<Reply> =>
  readFile(`dist/www/${path}`).then(
    (body) => ({ status: 200, body }),
    () => ({ status: 404, body: '' }),
  );
