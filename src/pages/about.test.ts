/*
 * Draws the about page from small definitions and checks what appears and what a tap asks of the
 * host. Each test goes through open, which starts a phone, puts its content behind a heading and
 * draws the page with index 0.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { all } from '../platform/elements';
import { session } from '../platform/stores';
import { getAboutUs } from './about';

function open(content: string) {
  // The heading is the first title, wherever it stands.
  const heading = '<heading><title>Us</title></heading>';
  const phone = startPhone({ definition: `<aboutUs indexval="0">${heading}${content}</aboutUs>` });
  // A colour that no test expects: an icon that took it would fail the last test, which wants
  // 'inherit' when the page sets none.
  session.set('pageIconColor', 'red');
  getAboutUs(0);
  return phone;
}

const link = (path: string, type: string) =>
  `<url><urlPath>${path}</urlPath><urlType>${type}</urlType><urlImage>icon-x</urlImage></url>`;

test('A founder is reached in the ways that he has', () => {
  const phone =
    open(`<founderList><row><image>none</image><label>Ada</label><title>Cook</title><text>Hi</text>
${link('www.a.example', 'weburl')}${link('12', 'phone')}${link('a@b.example', 'email')}${link('ada', 'skype')}${link('x', 'email')}${link('zz', 'fax')}</row>
<row><image>b.png</image><label>Bob</label></row></founderList>`);
  const links = all('.links a');
  for (const one of links) one.click();
  // Six links are defined, but the path 'x' has a single character and isn't drawn.
  expect(links).toHaveLength(5);
  expect(phone.calls.map(({ name, args }) => [name, ...args])).toEqual([
    ['showhttp://www.a.example@@@@@true'],
    ['showtel:12'],
    ['showmailto:a@b.example'],
    ['callSkype', 'ada'],
  ]);
  // Ada has links but no photo, as her image is 'none'; Bob has a photo but no links. Each
  // therefore counts one.
  expect(all('.founder').map((one) => one.querySelectorAll('.photo, .links').length)).toEqual([1, 1]);
  expect(all('.about-page h1')[0]?.textContent).toBe('Us');
});

test('Texts that are too short to be meant stay away', () => {
  // The spaces around the text don't count towards its length: 'abc' is left out with 3
  // characters, 'abcd' is drawn with 4.
  const mission = (text: string) => `<row><label>${text}</label><text> ${text} </text></row>`;
  open(
    `<Description> ab </Description><foundedYear>7</foundedYear><missionList>${mission('abc')}${mission('abcd')}</missionList>`,
  );
  expect(all('.prose')).toEqual([]);
  expect(all('.card').map((card) => card.innerText.split(/\s+/).filter(Boolean))).toEqual([['abcd', 'abcd']]);
});

test.each([
  ['', ''],
  ['#336699,#ffffff', 'rgb(255, 255, 255)'],
])('The founded line comes first, its icon in the colour of "%s"', (icon, colour) => {
  open(`<aboutIcon>${icon}</aboutIcon><foundedYear>1998</foundedYear><foundedTitle>Since</foundedTitle><foundedIcon>icon-x</foundedIcon>
<missionList><row><text>Later</text></row></missionList>`);
  expect(all('.card')[0]?.textContent?.trim()).toBe('Since : 1998');
  // Of two colours in the setting the second one is the icon's, read back in its rgb form.
  expect(all('.card i')[0]?.style.color).toBe(colour || 'inherit');
});
