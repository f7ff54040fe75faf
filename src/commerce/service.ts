import { EmptyAnswer } from '../platform/emptyAnswer';
import { askService, type ServiceField, secured } from '../platform/service';
import { fetchDocument } from '../platform/web';

export type CommerceService = 'food-soap' | 'ecomm-soap';

/** The reply's text: a status word, a JSON text or the address of a generated document. */
export const ask = (
  service: CommerceService,
  method: string,
  fields: readonly ServiceField[],
): Promise<string> => askService({ service, method, fields });

/** A generated document. A reply that is no address would otherwise be looked for among the package's files. */
export async function documentAt(address: string): Promise<Document> {
  if (!address.trim()) throw new EmptyAnswer('The reply is empty');
  if (!/^https?:\/\//i.test(address.trim())) throw new Error('The reply names no document');
  return fetchDocument(secured(address.trim()));
}
