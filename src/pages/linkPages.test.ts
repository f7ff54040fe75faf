/*
 * Runs the pages of `linkPages.ts` through their entry operations and compares what the host is
 * asked. One link opens at once, several become tiles and none leaves an empty page. `row` and
 * `keyed` write the two shapes of definition that most pages read, and `open` loads one, calls the
 * entry and waits for either outcome. Importing `./linkPages` registers the entries that `call`
 * finds by name.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { call } from '../platform/operations';
import { activePage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { pageTypes } from '../shell/pageTypes';
import './linkPages';
import './website';

type Case = readonly [type: keyof typeof pageTypes, section: string, asked: string];

/**
 * Escaped for the definition's XML; `SHOWN` holds the decoded form, so the quotes and the
 * apostrophe must reach the host intact.
 */
const ADDRESS = 'http://a.example/it&apos;s?&quot;x&quot;';
const SHOWN = `showhttp://a.example/it's?"x"@@@@@true`;
/**
 * Takes the name before the icon, whereas `rowsOf` in `linkPages.ts` takes the icon first.
 */
const row = (tag: string, name: string, icon: string, address: string, text = ADDRESS) =>
  `<${tag}><${name}>A</${name}><${icon}>icon-a</${icon}><${address}>${text}</${address}></${tag}>`;
/**
 * The keys in the list element name the other elements: `keyed('cmsId', 'a')` gives `cmsId` with
 * "a", then `aName` and `aUrl`.
 */
const keyed = (list: string, keys: string) =>
  `<${list}>${keys}</${list}>${keys
    .split(',')
    .map((key) => `<${key}Name>A</${key}Name><${key}Url>${ADDRESS}</${key}Url>`)
    .join('')}`;
const BOOKS = [
  'showhttps://quran.com/',
  'showhttps://www.holy-bhagavad-gita.org/',
  'showhttps://www.biblegateway.com/passage/?search=John+1&version=KJV',
];

/** Opens the page and waits for the list or for what it asks the host. */
async function open(type: Case[0], section: string) {
  const { section: tag, entry } = pageTypes[type];
  const phone = startPhone({ definition: `<${tag} indexval="2">${section}</${tag}>` });
  // Leaves out "removewebsite:", which the religious and social pages send before they read their
  // rows and which would end the wait below too early.
  const asked = () =>
    phone.calls
      .filter((one) => one.name !== 'removewebsite:')
      .map(({ name, args }) => [name, ...args].join(' '));
  call(entry, 2);
  // A single link may draw no page at all, so a request to the host has to end the wait as well.
  await until('the page', () => activePage() || asked().length > 0);
  const tiles = Array.from(document.querySelectorAll<HTMLElement>('.tiles > a'));
  return { phone, asked, tiles };
}

const cases: Case[] = [
  ['cms', keyed('cmsId', 'a'), SHOWN],
  ['eecommerce', keyed('ecomsId', 'a'), SHOWN],
  ['scheduling', keyed('schedulingId', 'a'), SHOWN],
  ['opentable', row('OpentableRow', 'opentableName', 'opentableIconName', 'opentableUrl'), SHOWN],
  ['survey', row('SurveyRow', 'SurveyName', 'SurveyImg', 'SurveyUrl'), SHOWN],
  ['linkedin', row('linkedinrow', 'linkedinName', 'imgurl', 'page_url'), SHOWN],
  ['social', row('youtubeRow', 'youtube_name', 'youtube_icon', 'youtube'), SHOWN],
  ['facebook', row('facebookrow', 'facebookName', 'imgurl', 'page_url'), SHOWN],
  [
    'facebook',
    `${row('facebookrow', 'facebookName', 'imgurl', 'page_url')}<OpenFacebookFeed>NO</OpenFacebookFeed>`,
    `getFacebookFeeds http://a.example/it's?"x"`,
  ],
  [
    'donation',
    row('donationFieldrow', 'donationPageName', 'donationIconName', 'donationPage'),
    `openWebUrl http://a.example/it's?"x"`,
  ],
  [
    'foursquare',
    row('foursquareFieldrow', 'foursquarePageName', 'foursquareIconName', 'foursquarePage'),
    `openWebUrl http://a.example/it's?"x"`,
  ],
  ['religious', '<religiousId>quran</religiousId>', `${BOOKS[0]}@@@@@true`],
];

test.each(cases)('The only link of the page %s opens without a list', async (type, section, asked) => {
  const page = await open(type, section);
  expect([page.asked(), page.tiles.length]).toEqual([[asked], 0]);
  // Only the website view counts as a level above; `getFacebookFeeds` and `openWebUrl` leave the
  // level unset.
  expect(session.get('pageLevel')).toBe(asked.startsWith('show') ? '1' : null);
});

test('Of several links each tile opens its own, above the list', async () => {
  // Three keys but two names: the third tile has an empty label and must still open its book.
  const section = `<religiousId>quran,gita,bible</religiousId><religiousName>Quran,Gita</religiousName>`;
  const { tiles, asked } = await open('religious', section);
  expect(tiles.map((tile) => tile.innerText.trim())).toEqual(['Quran', 'Gita', '']);
  for (const tile of tiles) tile.click();
  expect(asked()).toEqual(BOOKS.map((book) => `${book}@@@@@true`));
  expect(session.get('pageLevel')).toBe('2');
});

test('Social profiles are listed by network, without unset addresses', async () => {
  // `replace` changes only the first ">A<", which is the name, so each tile's label tells which
  // profile it came from.
  const profile = (network: string, address: string) =>
    row(`${network}Row`, `${network}_name`, `${network}_icon`, network, address).replace(
      '>A<',
      `>${address}<`,
    );
  // YouTube stands first here but Facebook leads the list, so the order isn't that of the
  // definition. The Google address gets no tile.
  const section = `${profile('youtube', 'y.b/ab')}${profile('google', 'g.b/a')}${profile('facebook', 'f.b/ab')}`;
  const { tiles } = await open('social', section);
  expect(tiles.map((tile) => tile.innerText.trim())).toEqual(['f.b/ab', 'y.b/ab']);
});

test('A page without links is empty', async () => {
  const { tiles } = await open('survey', '');
  expect([tiles.length, activePage()?.id, session.get('pageLevel')]).toEqual([0, 'page2', '1']);
});

// Positions below 5 are tabs: at 3 `openInTab` sends the request and ends the page there, so no
// level is set. At 6 it returns false and the link takes the usual way through `openOwnersLink`,
// which asks the host for the same address but sets level 1.
test.each([
  ['3', ['bottomhttp://www.book.example'], null],
  ['6', ['bottomhttp://www.book.example'], '1'],
])('The schedule at home position %s', async (position, requests, level) => {
  persistent.set('layout', 'bottom');
  session.set('pageIndex', position);
  const { phone } = await open('scheduling', '<schedulingId>a</schedulingId><aUrl>www.book.example</aUrl>');
  expect([phone.requests(), session.get('pageLevel')]).toEqual([requests, level]);
});
