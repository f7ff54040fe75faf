/*
 * Puts a café app on its home screen and gives tests the means to work it: read what is shown,
 * search, choose from a list, plan what the service answers and read what it received. startCafe
 * comes first, because it starts the phone and stores the service address from which planDocument
 * builds its links.
 */
import { onTestFinished } from 'vitest';
import { text } from '../../src/catalogue/quorvel_language';
import { resetCommerce } from '../../src/commerce/state';
import { all } from '../../src/platform/elements';
import { persistent } from '../../src/platform/stores';
import { copySettings } from '../../src/shell/definition/settingsTable';
import { withoutFirstPage } from '../../src/shell/start/firstPage';
import { startNow } from '../../src/shell/start/getStarted';
import { state } from '../../src/shell/state';
import { smallDefinition } from '../definition';
import { type Phone, startPhone, until } from '../phone';
import '../../src/shell';
import '../../src/home';
import '../../src/commerce';
import '../../src/food';
import '../../src/shop';

/** An app of a text page, two food pages and a shop, on its home screen. The service sells what the demo's café does. */
export function startCafe(settings: Record<string, string> = {}, sections = ''): Phone {
  const entries = {
    pageid: 'textpage,foodordering,foodordering,ecommerce',
    pageNewid: 'A,B,C,D',
    iconName: 'a,b,c,d',
  };
  const definition = smallDefinition({ ...entries, layout: 'list', ...settings }, sections);
  const phone = startPhone({ definition, page: settings.layout === 'slidemenu' ? 'index2' : 'index' });
  // Both are kept before the settings are copied. The texts get their old values back when the
  // test ends; the address returns to the store right after the copying, whatever that wrote under
  // the key, so that it still names this test's own service.
  const [service, texts] = [persistent.get('reseller'), { ...text }];
  onTestFinished(() => void Object.assign(text, texts));
  copySettings(state.masterData as Document, 'firstLaunch');
  copySettings(state.masterData as Document, 'launch');
  persistent.set('reseller', service);
  resetCommerce();
  withoutFirstPage(startNow);
  return phone;
}

/** What the shown screen holds of that selector and doesn't hide. */
export const shown = (selector: string): HTMLElement[] =>
  all(`.page.shown ${selector}`).filter((element) => !element.closest('[hidden]'));

/** The texts of an element's parts, joined by "|". */
export const partsOf = (element: Element | undefined): string =>
  Array.from(element?.children ?? [], (part) => part.textContent?.trim())
    .filter(Boolean)
    .join('|');

export async function boxesShown(): Promise<string[]> {
  // Reading at once could give an empty list, as the products may still be on their way.
  await until('the products', () => shown('.product_box').length);
  return shown('.product_box').map(partsOf);
}

/** The next call of that method names a document with this content. */
export function planDocument(phone: Phone, method: string, content: string, delay?: number): void {
  // The method's answer is only a link, and the second plan serves the document under the path in
  // that link. A fresh UUID keeps two planned documents apart, and the delay holds back the
  // document, not the link.
  const path = `generated/planned-${crypto.randomUUID()}.xml`;
  phone.plan({ method, answer: `http://${persistent.get('reseller')}/${path}` });
  phone.plan({ method: path, body: `<data>${content}</data>`, delay });
}

/**
 * The first field of each call is left out: the fields a=1, b=2 and c=3 become "b=2&c=3".
 */
export const sentTo = (phone: Phone, method: string): string[] =>
  phone
    .received()
    .filter((call) => call.method === method)
    .map((call) =>
      call.fields
        .slice(1)
        .map((field) => field.join('='))
        .join('&'),
    );

export function search(field: Element | null | undefined, keyword: string): void {
  (field as HTMLInputElement).value = keyword;
  // Setting a value from code fires no event, so the Enter key is sent by hand.
  field?.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter' }));
}

export function choose(list: Element | undefined, position: number): void {
  (list as HTMLSelectElement).selectedIndex = position;
  // A position set from code fires no change event either; positions count from 0.
  list?.dispatchEvent(new Event('change'));
}
