import { appIdField } from '../../platform/service';
import type { AmountText } from '../money';
import { askDocument, type CommerceService } from '../service';
import { totalField } from './totals';

/** The document of a charge for that total. Null where there is none, for which each method has a word of its own. */
export async function chargeDocument(
  service: CommerceService,
  method: string,
  none: string,
  total: AmountText,
): Promise<Document | null> {
  const words = [none, '', 'null', 'none'];
  const charge = await askDocument(service, method, [appIdField(), totalField(total)], words);
  return typeof charge === 'string' ? null : charge;
}
