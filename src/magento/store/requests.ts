import { envelopeText, type ServiceField } from '../../platform/service';
import { settings } from '../../platform/settings';
import { session } from '../../platform/stores';
import { fetchText } from '../../platform/web';
import './keys';
import { type Reply, readReply } from './replies';

/** Calls a resource of the store. An object goes as JSON. Rejects when no reply comes, but not on a fault. */
export const storeCall = (
  resource: string,
  args: object | string | number | null,
  contentType?: 'text/json',
): Promise<Reply> =>
  postToStore(
    'call',
    [
      ['sessionId', session.get('magentoSessionId') ?? ''],
      ['resourcePath', resource],
      ['args', args && typeof args === 'object' ? JSON.stringify(args) : (args ?? '')],
    ],
    { contentType },
  );

/** The id of a new session; empty when the store gives none. */
export async function storeLogin(): Promise<string> {
  const fields: ServiceField[] = [
    ['username', settings.magentoUser],
    ['apiKey', settings.magentoPass],
  ];
  const reply = await postToStore('login', fields, { namespace: storeAddress('/services/ecomm-soap#login') });
  return reply.textOf('loginReturn') ?? '';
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
  return readReply(await fetchText(address, { body, contentType }));
}

const storeAddress = (path: string): string => `${settings.scheme}://${settings.magentoHost}${path}`;

/** The error names the address, never what was sent. */
export const logFailure = (error: unknown): void => console.warn(`Magento: ${error}`);
