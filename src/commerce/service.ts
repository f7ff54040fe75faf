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

/**
 * The generated document that the reply names, or the reply itself where it is one of the method's status `words`.
 * Rejects on any other reply.
 */
export async function askDocument<const Word extends string = never>(
  service: CommerceService,
  method: string,
  fields: readonly ServiceField[],
  words: readonly Word[] = [],
): Promise<Document | NoInfer<Word>> {
  const reply = (await ask(service, method, fields)).trim();
  return words.find((word) => word === reply) ?? documentAt(reply);
}

/** A generated document. A reply that is no address would otherwise be looked for among the package's files. */
export async function documentAt(address: string): Promise<Document> {
  if (!address.trim()) throw new EmptyAnswer('The reply is empty');
  if (!/^https?:\/\//i.test(address.trim())) throw new Error('The reply names no document');
  return fetchDocument(secured(address.trim()));
}
