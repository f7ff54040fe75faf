/** Tells the service what a user owns. An order is kept until it has arrived: it is what brings the edition to a new phone. */
import { appIdField, askService, type ServiceField } from '../../../platform/service';
import { keptRecord, persistent } from '../../../platform/stores';
import { sendOnce } from '../../../shell/sendOnce';
import { type EditionRecord, getPageIdentifierNewsstand } from '../section';
import type { Kind, StorePurchase } from './purchase';

declare module '../../../platform/stores' {
  interface PersistentKeys {
    /** The fields of each order that the service has not answered, as JSON. */
    newsstandUnsentOrders: string;
  }
}

/** "forever" is an edition that a subscriber has collected. */
export type Order = Omit<StorePurchase, 'kind'> & { kind: Kind | 'forever' };
type Fields = readonly ServiceField[];

/** Answers whether the order has arrived. */
export function sendOrder(order: Order, editions: readonly EditionRecord[]): Promise<boolean> {
  const fields = fieldsOf(order, editions);
  keep([...othersThan(fields), fields]);
  return send(fields, false);
}

/** Ends once each has been answered or lost, also one that was on its way. */
export async function sendUnsentOrders(): Promise<void> {
  await Promise.all(unsent().map((fields) => send(fields, true)));
}

const underWay = new Map<string, Promise<boolean>>();

function send(fields: Fields, quiet: boolean): Promise<boolean> {
  const order = JSON.stringify(fields);
  const sending = underWay.get(order) ?? sendNow(order, fields, quiet).finally(() => underWay.delete(order));
  underWay.set(order, sending);
  return sending;
}

const sendNow = (order: string, fields: Fields, quiet: boolean): Promise<boolean> =>
  sendOnce(order, {
    quiet,
    async send() {
      await askService({ service: 'newsstand-soap', method: 'createOrderSubscription', fields });
      keep(othersThan(fields));
    },
    // The edition is the user's all the same, and the order goes out again with the next visit.
    failed() {},
  });

const unsent = (): Fields[] => keptRecord<Fields[]>('newsstandUnsentOrders') ?? [];
const othersThan = (fields: Fields) =>
  unsent().filter((order) => JSON.stringify(order) !== JSON.stringify(fields));
const keep = (orders: Fields[]): void => persistent.set('newsstandUnsentOrders', JSON.stringify(orders));

function fieldsOf(
  { user, index, editionId, kind, totalPrice, currency }: Order,
  editions: readonly EditionRecord[],
): Fields {
  const isAlbum = kind === 'album';
  const payment = {
    periodType: kind,
    currency,
    paymentType: 'inApp',
    totalPrice,
    transictionId: `PAY-${editionId}`,
  };
  const list = editions.map(({ id, full, image, summary, title }) => ({
    editionId: id,
    fullFileType: full.source,
    fullFile: full.address,
    fullFileTypeGen: full.kind,
    image,
    price: '0',
    language: '',
    ...(isAlbum && { summary, heading: title }),
  }));
  return [
    appIdField(),
    ['pageId', getPageIdentifierNewsstand(index)],
    ['userEmail', user],
    ['newsstandJson', JSON.stringify(payment)],
    ['subscriptionList', JSON.stringify(list)],
    ['heading', editions.map(({ title }) => title).join(), 'cdata'],
    ['summary', editions.map(({ summary }) => summary).join(), 'cdata'],
    ...(isAlbum ? [['orderId', persistent.get('unicDeviceIdWithTime')] as const] : []),
  ];
}
