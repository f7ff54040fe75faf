import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { amountIn, formatCurrency } from '../../commerce/money';
import type { Content, Markup } from '../../platform/markup';
import { session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { amountLine, card, type Own, subheading } from '../../ui';
import { quoteId } from '../store/quote';
import type { Pair } from '../store/replies';
import { logFailure, storeCall } from '../store/requests';

declare module '../../platform/stores' {
  /** The store's totals at the last listing of the cart. The client adds nothing up. */
  interface SessionKeys {
    magentocurrency: string;
    magentosubtotal: string;
    magentodelivery: string;
    magentotax: string;
    magentodiscount: string;
    magentogrosstotal: string;
    cart_Total_Price_Title: string;
    cart_Total_Price_Value: string;
  }
}

interface Row {
  label: string;
  id: string;
  key: `magento${'subtotal' | 'delivery' | 'tax' | 'discount' | 'grosstotal'}`;
  /** The store's title of that total. */
  title: RegExp;
  /** The id of a row that shows only where the quote has such a total. */
  row?: string;
  /** Otherwise as the store sends it. */
  withCents?: true;
}

const ROWS: readonly Row[] = [
  { label: 'Subtotal', id: 'subtotal', key: 'magentosubtotal', title: /^Subtotal$/ },
  {
    label: 'Delivery Charge',
    id: 'delivery',
    key: 'magentodelivery',
    title: /^Shipping & Handling \(Flat Rate - Fixed\)$/,
    row: 'deliverycharges',
    withCents: true,
  },
  { label: 'Tax', id: 'tax', key: 'magentotax', title: /^TAX$/, row: 'taxcharges' },
  {
    label: 'Discount',
    id: 'discount',
    key: 'magentodiscount',
    title: /Discount/,
    row: 'discountcharges',
    withCents: true,
  },
  { label: 'Grand Total', id: 'gtotal', key: 'magentogrosstotal', title: /^Grand Total$/ },
];

/** The rows without their amounts. */
export const totalsCard = (title: string, own: Own = {}, below?: Content): Markup =>
  card(
    [
      subheading(title),
      ROWS.map(({ label, id, row }) =>
        amountLine(label, '', { id: row, amountId: id, total: id === 'gtotal' }),
      ),
      below,
    ],
    own,
  );

/** For the coupon and the checkout. */
export function showKeptTotals(page: ShownForm): void {
  for (const row of ROWS) {
    const amount = session.get(row.key);
    showTotal(page, row, row.row && amountIn(amount) === 0 ? null : amount);
  }
}

export function emptyTotals(page: ShownForm): void {
  for (const row of ROWS) showTotal(page, row, null);
}

/** When the new totals don't come: the kept ones are those of other lines, or of another customer. */
export function forgetTotals(cart: ShownForm): void {
  for (const { key } of ROWS) session.remove(key);
  emptyTotals(cart);
}

function showTotal(page: ShownForm, { id, row = '' }: Row, amount: string | null): void {
  page.element(row)?.toggleAttribute('hidden', amount === null);
  page
    .element(id)
    ?.replaceChildren(amount === null ? '' : `${session.get('magentocurrency') ?? '$'}${amount}`);
}

/** Every cart gets the store's flat rate. */
export async function getMagentoDeliveryCharges(): Promise<void> {
  if (!checkNetworkConnection()) return;
  await storeCall('mobile_cart_shipping.setshippingmethod', {
    quoteId: quoteId(),
    method: 'flatrate_flatrate',
  }).catch(logFailure);
}

export async function getTotalCartPrice(cart: ShownForm = shownForm()): Promise<void> {
  keepTotals([]);
  await loadScreen({
    quiet: true,
    into: cart.element('user_tab3'),
    load: () => storeCall('cart.totals', quoteId(), 'text/json'),
    draw({ fault, maps }) {
      if (fault !== null) return forgetTotals(cart);
      const totals = maps.map(totalOf);
      for (const row of ROWS) {
        const sent = totals.filter(([title]) => row.title.test(title)).at(-1)?.[1];
        if (sent === undefined && !row.row) continue;
        const amount = sent !== undefined && row.withCents ? formatCurrency(sent, 1) : sent;
        session.set(row.key, amount ?? '0');
        showTotal(cart, row, amount ?? null);
      }
      keepTotals(totals);
    },
    failed(error) {
      logFailure(error);
      forgetTotals(cart);
    },
  });
}

/** Title and amount are read within one total, so a total of an unknown kind shifts no others. */
function totalOf(entries: Pair[]): Pair {
  const values = entries.map(([, value]) => value);
  const isAmount = (value: string) => /^[-$\d.,\s]*$/.test(value);
  return [values.find((value) => !isAmount(value)) ?? '', values.find(isAmount) || '0'];
}

function keepTotals(totals: readonly Pair[]): void {
  session.set('cart_Total_Price_Title', JSON.stringify(totals.map(([title]) => title)));
  session.set('cart_Total_Price_Value', JSON.stringify(totals.map(([, amount]) => amount)));
}
