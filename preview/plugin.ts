/** Serves the stand-in phones to the preview and to the tests: the package's files, and the service behind them. */
import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { type Plugin, runnerImport, type ViteDevServer } from 'vite';
import { raw } from '../src/platform/markup';
import type { StartPage } from '../src/platform/startPages';
import { READING_PAGE, readingPage } from '../src/reading/epub/readingPage';
import { extraScripts } from '../src/start/extraScripts';
import { startPage, startPageNames } from '../src/start/template';
import { packageFile } from '../tools/package';
import { forget, type Planned, release, type World, worldOf } from './world';

export function standIns(): Plugin {
  return {
    name: 'quorvel-stand-ins',
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        answer(server, request, response).then((done) => done || next(), next);
      });
    },
  };
}

/** The preview's own page, at the root of the server. */
export function previewPage(): Plugin {
  return {
    name: 'quorvel-preview',
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        if (request.url !== '/') return next();
        response.setHeader('Content-Type', 'text/html; charset=utf-8');
        response.end(await server.transformIndexHtml('/', readFileSync('preview/index.html', 'utf8')));
      });
    },
  };
}

async function answer(
  server: ViteDevServer,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  const url = new URL(request.url ?? '/', `http://${request.headers.host}`);
  const [, id, path] = /^\/phone\/([^/]+)\/(.*)$/.exec(url.pathname) ?? [];
  if (!id || path === undefined) return false;
  const world = worldOf(id, url.host);
  const send = (body: string | Buffer, type: string, status = 200) => {
    response.writeHead(status, { 'Content-Type': type, 'Cache-Control': 'no-store' });
    response.end(body);
    return true;
  };

  if (path === 'control') return send(control(world, String(await bodyOf(request))), 'application/json');
  const { serve, handlerOf, inLanguageOf } = await standInService();
  if (request.method === 'POST' || handlerOf(path)) {
    const reply = await serve(world, path, await bodyOf(request), url.searchParams);
    return send(reply.body, typeOfReply(path, reply.body), reply.status);
  }
  const name = path.replace(/\.html$/, '') as StartPage;
  if (startPageNames.includes(name)) {
    // The settings stand apart: the rooms' hosts load ahead of all that `phone.ts` imports, and some use the runtime.
    const sources = ['/preview/phoneSettings.ts', '/preview/phone.ts', '/src/start/main.ts'];
    const extra = extraScripts[world.script ?? ''];
    for (const script of [extra, extraScripts[extra?.companion ?? '']])
      if (script) sources.push(`/src/${script.entry}`);
    const scripts = sources.map((source) => raw(`<script type="module" src="${source}"></script>`));
    return send(
      await server.transformIndexHtml(url.pathname, startPage(name, scripts)),
      'text/html; charset=utf-8',
    );
  }
  if (path === `${READING_PAGE}.html`) {
    const script = raw('<script type="module" src="/src/reading/epubload.ts"></script>');
    return send(readingPage(script), typeOf(path));
  }
  const file = await packageFile(path, url.searchParams.get('script') ?? world.script);
  if (!file) return send('', 'text/plain', 404);
  const isDefinition = path === 'quorvel.xml';
  return send(isDefinition ? inLanguageOf(world, definition(world, file.toString())) : file, typeOf(path));
}

type StandInService = typeof import('./service/services');
let loading: Promise<{ module: StandInService }> | undefined;

/** The service finds its rooms by a pattern of file names, which the bundler of this configuration can't follow. */
async function standInService(): Promise<StandInService> {
  loading ??= runnerImport<StandInService>('./preview/service/services.ts', { logLevel: 'error' });
  return (await loading).module;
}

/** Stands for the service's host in addresses of the demo app: a relative one would name a file of the package. */
const DEMO_SERVICE = 'service.quorvel.example';

/** The definition as this phone gets it: served by this world's service, with the changes asked for. */
export function definition(world: World, shipped: string): string {
  const changes = { reseller: world.host, ...world.changes };
  return Object.entries(changes).reduce(
    (text, [name, value]) =>
      text.replace(new RegExp(`<${name}>[^<]*</${name}>`), () => `<${name}>${value}</${name}>`),
    (world.definition ?? shipped).replaceAll(DEMO_SERVICE, world.host),
  );
}

/** Plans replies, changes the definition, tells what was received: for the preview's controls and the tests. */
function control(world: World, body: string): string {
  const order = JSON.parse(body || '{}') as {
    plan?: Planned;
    definition?: string;
    changes?: Record<string, string>;
    script?: string;
    forget?: boolean;
    release?: boolean;
  };
  if (order.forget) forget(world.id);
  if (order.release) release(world);
  if (order.plan) world.planned.push(order.plan);
  if (order.definition !== undefined) world.definition = order.definition;
  if (order.changes) world.changes = order.changes;
  if (order.script) world.script = order.script;
  return JSON.stringify({ received: world.received });
}

export function bodyOf(request: IncomingMessage): Promise<Buffer> {
  return new Promise((resolve, reject) => {
    const parts: Buffer[] = [];
    request.on('data', (part) => parts.push(part));
    request.on('end', () => resolve(Buffer.concat(parts)));
    request.on('error', reject);
  });
}

const TYPES: Record<string, string> = {
  css: 'text/css; charset=utf-8',
  html: 'text/html; charset=utf-8',
  xml: 'text/xml; charset=utf-8',
  png: 'image/png',
  jpg: 'image/jpeg',
  mp4: 'video/mp4',
  wav: 'audio/wav',
  svg: 'image/svg+xml',
  js: 'text/javascript; charset=utf-8',
  json: 'application/json',
};
export const typeOf = (path: string, otherwise = 'application/octet-stream'): string =>
  TYPES[path.split('.').at(-1) as string] ?? otherwise;

export const typeOfReply = (path: string, body: string | Buffer): string =>
  typeOf(path, typeof body === 'string' && body.startsWith('<!doctype html') ? TYPES.html : TYPES.xml);
