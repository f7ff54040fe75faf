/** The pages that do little more than show their section: menu, call-me and QR code; and the booking form. */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { all } from '../platform/elements';
import { session } from '../platform/stores';
import { getCallMe } from './callme';
import { getmenu } from './menu';
import { OpenTable } from './opentable';
import { getqrcode } from './qrcode';

// The first dish has only a blank as its image address, which must count as no picture: hence 0
// and 1 pictures in the list.
test('A dish opens by itself, without its picture', () => {
  startPhone({
    definition: `<menu indexval="2"><MenuItems indexval="0"><itemHeader>Tea</itemHeader><itemImage> </itemImage></MenuItems>
<MenuItems indexval="1"><itemHeader>Pie</itemHeader><itemPrice>€ 3</itemPrice><itemImage>p.png</itemImage><itemDescription><![CDATA[<i>warm</i>]]></itemDescription></MenuItems></menu>`,
  });
  getmenu(2);
  expect(all('.dish').map((dish) => dish.querySelectorAll('img').length)).toEqual([0, 1]);
  all('.dish')[1]?.click();
  const [detail] = all('.dish-detail');
  // The description is markup in the definition, so "warm" must show without its tags, between the
  // name and the price.
  expect(detail?.innerText.split(/\n+/)).toEqual(['Pie', 'warm', '€ 3']);
  expect([session.get('pageLevel'), detail?.querySelector('img')]).toEqual(['2', null]);
});

test('A tap calls the number as it is written; a row with a blank caption is left out', () => {
  const row = (text: string, number: string) =>
    `<callMeFieldrow><text>${text}</text><imgurl>icon-phone</imgurl><subtext>${number}</subtext></callMeFieldrow>`;
  // The two captions differ: a single blank leaves the row out, while an empty text keeps it. So
  // only the second number is called, with its blanks and brackets unchanged.
  const phone = startPhone({
    definition: `<callMe indexval="0"><title>Call</title>${row(' ', '1')}${row('', '+2 (3) 4')}</callMe>`,
  });
  getCallMe(0);
  for (const link of all('.call-me .ui-row')) link.click();
  expect(phone.requests()).toEqual(['showtel:+2 (3) 4']);
});

test('The QR code is 250 pixels wide; without one the page is empty', () => {
  // Page 1 has a section but no image address, to show that the frame is still drawn, with nothing
  // in it.
  startPhone({ definition: '<QR indexval="0"><QrImgUrl>q.png</QrImgUrl></QR><QR indexval="1"></QR>' });
  getqrcode(0);
  expect(document.querySelector<HTMLImageElement>('.qr-code img')?.width).toBe(250);
  getqrcode(1);
  expect(all('.qr-code')[0]?.childElementCount).toBe(0);
});

test('An id from a listing stays within the address of the booking form', () => {
  const phone = startPhone();
  OpenTable('42');
  // This id tries to add a parameter and to close the script tag, so it needs escaping for the
  // address as well as for the markup.
  OpenTable('1&x="></script><script>');
  const [plain, odd] = phone.calls.map(({ args }) => String(args[0]));
  expect(plain).toMatch(
    /<script src="https:\/\/[^"/]+\/frontdoor\/default\.aspx\?rid=42&amp;restref=42&amp;hover=1"><\/script>$/,
  );
  // One opening tag means that the id added none; the next check shows its characters
  // percent-encoded, with "&" as %26.
  expect(odd?.match(/<script/g)).toHaveLength(1);
  expect(odd).toContain('rid=1%26x%3D%22%3E%3C%2Fscript%3E%3Cscript%3E&amp;');
});
