/*
 * Follows a scan from the host's callback to the place that takes it: the code field of a card or
 * the result screen. Marks in `session` play the card that waits for a scan, and blocks drawn with
 * `codeBlock` play its field and button. The outcome is read from the document, the session and
 * the calls and requests recorded by the phone of `startPhone`. `ValidUrl` is also tested alone,
 * with a table of texts.
 */
import { expect, test, vi } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { byId } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { holderOf } from '../../shell/navigation/screens';
import { barcodeScanner, getBarCodeText } from './scanner';
import { ValidUrl } from './ValidUrl';

test.each([
  ['quorvel.example', true],
  ['HTTPS://a--b.quorvel.example:8080/a/%20/?x=1&y=2#top', true],
  ['300.1.1.999', true],
  ['localhost', false],
  ['a-.example', false],
  ['quorvel.example/a b', false],
  ['quorvel.example\n', false],
  ['ftp://quorvel.example', false],
  ['a1'.repeat(50_000), false],
  [`${'ab.'.repeat(2000)}!`, false],
])('address test %#', (text, isAddress) => {
  expect(ValidUrl(text)).toBe(isAddress);
});

/**
 * No space may come between the field and the button: the first test reads the field as the
 * button's `previousSibling`.
 */
const codeBlock = (end = '', attributes?: Markup) =>
  html`<input id="StampTxtFld${end}"><button id="stampCardBtn${end}" ${attributes}></button>`;

test('the points card gets a scan before a stamp card, and each gets one', async () => {
  startPhone();
  const pressed: string[] = [];
  appendHtml(html`${['', 'Member'].map((end) => codeBlock(end))}`, 3, 3);
  byId('contentHolder3')!.onclick = ({ target }) =>
    pressed.push(
      `${(target as Element).id} ${((target as Element).previousSibling as HTMLInputElement).value}`,
    );
  // With both marks set, `barcode_view` looks at the points card first and removes its mark, so
  // "11" goes there and the second scan to the stamp card.
  session.set('memberfromLoyalty', 'true');
  session.set('fromLoyalty', 'true');
  getBarCodeText('11', 'QR_CODE');
  getBarCodeText('quorvel.example', 'QR_CODE');
  // `enterCode` clicks the button 10 ms after it fills the field, so the clicks have to be
  // awaited.
  await until('both buttons', () => pressed.length === 2);
  expect(pressed).toEqual(['stampCardBtnMember 11', 'stampCardBtn quorvel.example']);
  expect([session.get('codeValue'), session.get('barcodeURL')]).toEqual([
    'quorvel.example',
    'quorvel.example',
  ]);
  expect(document.querySelector('.scan-result')).toBeNull();
});

test('a card that is gone swallows one scan; the next is shown as text and copied', () => {
  const phone = startPhone();
  session.set('memberfromLoyalty', 'true');
  // No code block is drawn, yet the mark is used up, so the next scan reaches the result screen.
  getBarCodeText('first', 'EAN_13');
  expect(document.querySelector('.scan-result')).toBeNull();
  getBarCodeText('<b>4 2</b>', '');
  expect(document.querySelector('.scan-result .card')?.textContent).toBe('Item:"<b>4 2</b>"Format: ""');
  expect(document.querySelector('textarea')?.value).toBe('Item: <b>4 2</b> Format: ');
  vi.spyOn(document, 'execCommand')
    .mockImplementationOnce(() => {
      throw new Error('refused');
    })
    .mockReturnValueOnce(false)
    .mockReturnValueOnce(true);
  // The three taps meet a throw, a false and a true in turn; only the last may reach the host.
  for (let taps = 0; taps < 3; taps++) byId('scan-copy-btn')?.click();
  expect(phone.calls.filter(({ name }) => name === 'copyBarcodeText')).toHaveLength(1);
});

test.each(['fromLoyalty', 'memberfromLoyalty'] as const)(
  "the scanner tool's own scan is shown, though a card has left %s behind",
  (mark) => {
    const phone = startPhone();
    session.set(mark, 'true');
    // This host answers within the call, so the test passes only if `barcodeScanner` removes the
    // marks before it starts the scanner.
    phone.methods.callBarCodeReader = () => getBarCodeText('4711', 'QR_CODE');
    barcodeScanner();
    expect(document.querySelector('.scan-result')?.textContent).toContain('4711');
  },
);

test.each([
  ['gone', []],
  ['redeemed', [codeBlock('', html`disabled`)]],
  ['below another screen', [codeBlock(), html`An offer of a beacon`]],
])('a scan for a stamp card that is %s is not kept for the next typed code', (_, screens) => {
  startPhone();
  // Each screen goes into the next holder, so the second one covers the first. Without screens
  // nothing is drawn, and `enterCode` finds no field.
  for (const [at, screen] of screens.entries()) appendHtml(screen, holderOf(3 + at), 3);
  session.set('fromLoyalty', 'true');
  getBarCodeText('4711', 'QR_CODE');
  expect([session.get('fromLoyalty'), session.get('FromScaner'), session.get('codeValue')]).toEqual([
    null,
    null,
    null,
  ]);
});

test.each([
  ['quorvel.example/menu', 'http://quorvel.example/menu'],
  ['HTTPS://quorvel.example/Menu', 'https://quorvel.example/Menu'],
])('the scanned address %s opens as a website', (scanned, address) => {
  const phone = startPhone();
  getBarCodeText(scanned, 'QR_CODE');
  document.querySelector<HTMLElement>('.scan-link')?.click();
  expect(phone.requests()).toEqual([`show${address}@@@@@true`]);
});
