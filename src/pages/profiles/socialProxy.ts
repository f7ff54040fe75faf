/** The service's proxies to other services: each reply holds JSON documents. */
import { serviceAddress } from '../../platform/service';
import { fetchText } from '../../platform/web';

/** A proxy with its query. */
export const proxyAddress = (name: string, query: string): string =>
  serviceAddress(`/mobile_api/${name}.php?${query}`);

/** The proxy's whole reply, empty on a failure. */
export const askProxy = (address: string): Promise<string> => fetchText(address).catch(() => '');

/** Stands between the documents of one reply. */
const SEPARATOR = 'like$$$@$$$&&';

/** The documents of a reply; none when one of them can't be read. */
export function documentsIn(reply: string): unknown[] {
  try {
    return reply.split(SEPARATOR).map((text) => JSON.parse(text));
  } catch {
    return [];
  }
}
