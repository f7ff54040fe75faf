import { documentIn } from './definition';
import { settings } from './settings';

/** Web requests of the page. All of them fail on an HTTP error status as on a lost connection. */

export interface Exchange {
  method?: 'GET' | 'POST';
  body?: string | FormData;
  contentType?: string;
  headers?: Record<string, string>;
  /** Gives up after this time (ms), not after that of the settings, and drops the late reply. */
  within?: number;
  /** Leaves the address of a GET as it is, without the time that passes caches over. */
  asGiven?: boolean;
}

/** A request that failed: its HTTP status, or 0 when no reply came. */
export class RequestError extends Error {
  constructor(
    readonly status: number,
    address: string,
    /** What came with it. */
    readonly reply = '',
  ) {
    // The message goes to the console, and a query can hold the key of an outside service.
    const [place] = address.split('?');
    super(status ? `${status} ${place}` : `No reply from ${place}`);
  }
}

/** The reply's text. Caches are passed over. */
export async function fetchText(address: string, exchange: Exchange = {}): Promise<string> {
  return (await fetchReply(address, exchange)).responseText;
}

/** The finished request, for those who need more of the reply than its text. */
export function fetchReply(
  address: string,
  exchange: Exchange,
  form: '' | 'arraybuffer' = '',
): Promise<XMLHttpRequest> {
  return new Promise((resolve, reject) => {
    const request = open(address, exchange);
    request.responseType = form;
    request.timeout = exchange.within ?? settings.requestWait;
    if (holdsFile(exchange)) waitWhileSending(request);
    request.onload = () =>
      succeeded(request)
        ? resolve(request)
        : reject(new RequestError(request.status, address, form ? '' : request.responseText));
    request.onerror = () => reject(new RequestError(0, address));
    request.ontimeout = request.onerror;
    send(request, exchange, reject);
  });
}

export async function fetchJson<Reply>(address: string, exchange: Exchange = {}): Promise<Reply> {
  return JSON.parse(await fetchText(address, exchange));
}

/** JSON that comes wrapped in a call. It is read as text, so that nothing from outside runs in the page. */
export async function fetchPaddedJson<Reply>(address: string, exchange: Exchange = {}): Promise<Reply> {
  const reply = await fetchText(address, exchange);
  const isPadded = /^[^[{]*\(/.test(reply);
  return JSON.parse(isPadded ? reply.slice(reply.indexOf('(') + 1, reply.lastIndexOf(')')) : reply);
}

/** A document that the service made for one request and named in its answer. */
export async function fetchDocument(address: string, exchange: Exchange = {}): Promise<Document> {
  return documentIn(await fetchText(address, exchange));
}

function open(address: string, exchange: Exchange): XMLHttpRequest {
  const request = new XMLHttpRequest();
  const method = exchange.method ?? (exchange.body === undefined ? 'GET' : 'POST');
  request.open(method, method === 'GET' && !exchange.asGiven ? uncached(address) : address);
  if (exchange.contentType) request.setRequestHeader('Content-Type', exchange.contentType);
  for (const [name, value] of Object.entries(exchange.headers ?? {})) request.setRequestHeader(name, value);
  return request;
}

const holdsFile = ({ body }: Exchange): boolean =>
  body instanceof FormData && Array.from(body.values()).some((value) => value instanceof File);

/** A film takes minutes on a bad network: its time limit counts from the last piece that went out. */
function waitWhileSending(request: XMLHttpRequest): void {
  const [start, limit] = [performance.now(), request.timeout];
  request.upload.onprogress = () => {
    request.timeout = performance.now() - start + limit;
  };
}

function send(request: XMLHttpRequest, exchange: Exchange, reject: (error: unknown) => void): void {
  try {
    request.send(exchange.body ?? null);
  } catch (error) {
    reject(error);
  }
}

// A file address takes no query; the web view keeps no copies of files anyway.
const uncached = (address: string): string =>
  address.startsWith('http') ? `${address}${address.includes('?') ? '&' : '?'}_=${Date.now()}` : address;

/** Files report the status 0 also when they were read. */
const succeeded = (request: XMLHttpRequest): boolean =>
  request.status === 0 ? Boolean(request.response) : request.status >= 200 && request.status < 300;
