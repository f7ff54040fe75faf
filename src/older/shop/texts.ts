import { addTexts, text } from '../../catalogue/quorvel_language';
import { applyShopTexts, type CopiedText } from '../../shop/ecommerce';
import { basicPageTexts } from '../../shop/frame/pageTexts';

declare module '../../catalogue/quorvel_language' {
  interface CatalogueTexts {
    Add: string;
  }
}

addTexts({ Add: 'Add' });

// Other English defaults. In an Arabic app the shop's entry replaces them.
Object.assign(text, {
  subtotal_mcom: 'Subtotal',
  payment_method_mcom: 'Payment Method',
  order_status_mcom: 'Order Status',
  out_of_stock_mcom: 'Out Of Stock',
  settings_mcom: 'Settings',
  empty_mcom: 'Empty search',
} satisfies Partial<typeof text>);

const COPIED: readonly CopiedText[] = [
  'instructions_mcom',
  'logout_mcom',
  'notifications_mcom',
  'offers_mcom',
  'wishlist_mcom',
  'settings_mcom',
  'tc_mcom',
  'privacy_policy_mcom',
];

/** A page may reword only half of what it may in the current shop, and one text of the payment screen. */
export const applyOlderTexts = (index: number | string): void =>
  applyShopTexts(
    index,
    basicPageTexts,
    { you_can_order_by_calling_mcom: 'you_can_order_by_calling_food' },
    COPIED,
  );
