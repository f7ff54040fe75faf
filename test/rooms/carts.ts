import { onTestFinished, vi } from 'vitest';
import { optionField, type ProductOption, rememberOptions } from '../../src/commerce/product/options';
import { html } from '../../src/platform/markup';
import { type PersistentKeys, persistent } from '../../src/platform/stores';
import { appendHtml } from '../../src/shell/appendHtml';
import { until } from '../phone';
import { shown } from './catalogue';

/** As much of a product page as an add reads; `chosen` holds a position for each option, 0 for none. */
export function productPage(
  price: string,
  quantity: string,
  options: ProductOption[] = [],
  chosen: number[] = [],
): void {
  rememberOptions(options);
  const fields = options.map((option) => optionField(option, html``));
  const page = html`<b id="productPrice">${price}</b><input id="quantity" value="${quantity}"><div id="configurableProduct">${fields}</div>`;
  appendHtml(page, 3, 3);
  shown('select').forEach((list, i) => {
    (list as HTMLSelectElement).selectedIndex = chosen[i] ?? 0;
  });
}

export const stored = (...keys: (keyof PersistentKeys & string)[]): (string | null)[] =>
  keys.map((key) => persistent.get(key));

/** The rows of the payment details that are shown, as "label=amount". */
export const summary = (): string[] =>
  shown('.pay-mobile-cart .ui-amount').map((row) =>
    Array.from(row.children, (part) => part.textContent).join('='),
  );

/** No overlay lies over the screen, and no amounts are on their way. */
export const settled = (): Promise<void> =>
  until('the screen to settle', () => {
    const isBusy = !document.querySelector<HTMLElement>('.quorvel-loader')?.hidden;
    return !isBusy && shown('[aria-busy="true"]').length === 0;
  });

export function type(values: Record<string, string>): void {
  for (const [id, value] of Object.entries(values)) (shown(`#${id}`)[0] as HTMLInputElement).value = value;
}

export const BILLING = {
  bfname: 'Ada Byrne',
  bpNo: '0871234567',
  bemail: 'ada@example.com',
  bsAddress: '5 Quay Street',
  bCity: 'Galway',
  bState: 'Connacht',
  bZip: 'H91',
  bCountry: 'IE',
};

/** Stands in for an operation during one test. */
export function replaced(name: string) {
  const operation = vi.fn();
  vi.stubGlobal(name, operation);
  onTestFinished(() => void vi.unstubAllGlobals());
  return operation;
}
