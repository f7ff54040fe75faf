import { envelopeText, type ServiceField } from '../../platform/service';
import { settings } from '../../platform/settings';
import { session } from '../../platform/stores';
import { fetchText, RequestError } from '../../platform/web';
import './keys';
import { type Reply, readReply } from './replies';

/**
 * Calls a resource of the store. An object goes as JSON. Rejects when no reply comes, but not on a fault. A session that
 * has expired is renewed, and the call repeated once: the store has done nothing for the first.
 */
export async function storeCall(
  resource: string,
  args: object | string | number | null,
  contentType?: 'text/json',
): Promise<Reply> {
  const sessionId = session.get('magentoSessionId') ?? '';
  const send = (id: string) =>
    postToStore(
      'call',
      [
        ['sessionId', id],
        ['resourcePath', resource],
        ['args', args && typeof args === 'object' ? JSON.stringify(args) : (args ?? '')],
      ],
      { contentType },
    );
  const reply = await send(sessionId);
  return reply.fault?.includes('Session expired') ? send(await sessionAfter(sessionId)) : reply;
}

let renewal: Promise<void> | undefined;

/** Several calls can find the same session expired. */
async function sessionAfter(expired: string): Promise<string> {
  if ((session.get('magentoSessionId') ?? '') === expired) {
    renewal ??= openSession().finally(() => {
      renewal = undefined;
    });
    await renewal;
  }
  return session.get('magentoSessionId') ?? '';
}

/** Its id is empty when the store gives none. */
export async function openSession(): Promise<void> {
  const fields: ServiceField[] = [
    ['username', settings.magentoUser],
    ['apiKey', settings.magentoPass],
  ];
  const reply = await postToStore('login', fields, { namespace: storeAddress('/services/ecomm-soap#login') });
  if (reply.fault !== null) throw new Error(`The store refuses the app: ${reply.fault}`);
  session.set('magentoSessionId', reply.textOf('loginReturn') ?? '');
}

export async function postToStore(
  method: string,
  fields: readonly ServiceField[],
  { namespace, contentType = 'text/xml' }: { namespace?: string; contentType?: string } = {},
): Promise<Reply> {
  // Without a host the path would be taken for one, and be sent the key.
  if (!settings.magentoHost) throw new Error('The setting magentoHost is missing');
  const address = storeAddress(`/api/soap#${method}`);
  const body = envelopeText(method, namespace ?? address, fields);
  return readReply(await fetchText(address, { body, contentType }).catch(sentFault));
}

/** The store sends its faults with an error status. Any other reply of that kind is a lost request. */
function sentFault(error: unknown): string {
  if (error instanceof RequestError && error.reply.includes('faultstring>')) return error.reply;
  throw error;
}

const storeAddress = (path: string): string => `${settings.scheme}://${settings.magentoHost}${path}`;

/** The error names the address, never what was sent. */
export const logFailure = (error: unknown): void => console.warn(`Magento: ${error}`);
