import { appIdField } from '../../platform/service';
import type { AmountText } from '../money';
import { ask, type CommerceService, documentAt } from '../service';
import { totalField } from './totals';

/** The document of a charge for that total. Null where there is none, for which each method has a word of its own. */
export async function chargeDocument(
  service: CommerceService,
  method: string,
  none: string,
  total: AmountText,
): Promise<Document | null> {
  const reply = (await ask(service, method, [appIdField(), totalField(total)])).trim();
  return [none, '', 'null', 'none'].includes(reply) ? null : documentAt(reply);
}
