/*
 * These tests drive the education page on a fake phone. `open` starts it with the study aids named
 * in a small definition, `phone.plan` sets the answer for an address, and the operations are then
 * called by name as the page's own handlers do. What is judged is what the user meets: cards,
 * lines, alerts, dialogs and the page level.
 */
import { expect, test, vi } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { type } from '../../../test/screens';
import { all, byId } from '../../platform/elements';
import { call } from '../../platform/operations';
import { session } from '../../platform/stores';
import { geteducation } from './education';

/**
 * One spy serves the whole file. `open` resets it, so each test sees only its own alerts.
 */
const alert = vi.spyOn(window, 'alert');
const KHAN = 'outside/khan/api/v1';
const WORDS = 'outside/thesaurus/api/v1/references/thesaurus/xml';

/**
 * One name opens that aid at once, while several draw the list first. The page levels below depend
 * on this.
 */
function open(aids: string) {
  alert.mockReset().mockImplementation(() => {});
  const phone = startPhone({
    definition: `<Education indexval="0"><EducationId>${aids}</EducationId></Education>`,
  });
  geteducation(0);
  return phone;
}

test('Videos are found by category and played; those without a stream are left out', async () => {
  const phone = open('Dictionary, KhanAcademy');
  // With two aids there is a list, and its row bears the aid's name as its id.
  byId('KhanAcademy')!.click();
  await until('the categories', () => byId('KhanSelect'));
  // Neither field is filled in yet, so the search ends in an alert.
  await call('SearchKhanVideos');
  expect(alert.mock.calls).toEqual([['Please select option to search.']]);
  // The first video has no stream and must vanish. The title of the second holds markup and
  // parentheses: it must show as plain text, and unwrapping the padded reply must not stop at its
  // brackets.
  const videos = [
    { translated_title: 'Gone' },
    { translated_title: '<b>(Tea)', download_urls: { m3u8: 'a/b/tea1.m3u8' } },
  ];
  phone.plan({ method: `${KHAN}/topic/small-business/videos`, body: `cb(${JSON.stringify(videos)});` });
  type({ KhanSelect: 'small-business' });
  await call('SearchKhanVideos');
  // Level 3 is the list of aids, then the search form, then the videos.
  expect([all('.page.shown .card').map((card) => card.textContent), session.get('pageLevel')]).toEqual([
    ['<b>(Tea)'],
    '3',
  ]);
  all('.page.shown .card')[0]!.click();
  // The id comes from the last part of the stream's address, "tea1.m3u8" without its ending. The
  // video without a stream takes up no position, so the first card plays it.
  expect(phone.calls.at(-1)).toMatchObject({ name: 'YouTube', args: [{ videoid: 'tea1', videoInfo: '' }] });
});

test.each([
  [{ body: 'cb(null)' }],
  [{ body: 'cb([])' }],
  [{ body: 'cb({"description":"x"})' }],
  [{ status: 404 }],
])('A typed name wins over the category, and finds no match in %j', async (reply) => {
  const phone = open('KhanAcademy');
  await until('the categories', () => byId('KhanSelect'));
  // The name is put in small letters and its first space becomes a hyphen; the second space is
  // encoded.
  phone.plan({ method: `${KHAN}/videos/pouring-a%20heart`, ...reply });
  type({ KhanSelect: 'small-business' });
  type({ search_KhanAcademyCat: 'Pouring a Heart' });
  await call('SearchKhanVideos');
  expect(alert.mock.calls).toEqual([['No Match Found!\nPlease Try Again']]);
  // The level is still that of the search form, so no empty list of videos was opened over it.
  expect([session.get('pageLevel'), all('.quorvel-loader')[0]?.hidden]).toEqual(['1', true]);
});

test('A search that is lost is not told as one without a match', async () => {
  const phone = open('KhanAcademy');
  await until('the categories', () => byId('KhanSelect'));
  // A 500 tells nothing about the name, unlike the 404 above, so a dialog is expected and no
  // alert.
  phone.plan({ method: `${KHAN}/videos/tea`, status: 500 });
  type({ search_KhanAcademyCat: 'Tea' });
  await call('SearchKhanVideos');
  expect([alert.mock.calls, phone.dialogs().length]).toEqual([[], 1]);
});

test('Without playlists the user is told, and a name that is no study aid calls nothing', async () => {
  // "alert" is a function of `window`, so calling whatever the definition names would show up in
  // the spy.
  const phone = open('alert');
  phone.plan({ method: `${KHAN}/playlists`, body: 'null' });
  await call('KhanAcademy');
  expect([alert.mock.calls, byId('KhanForm')]).toEqual([[['Please Connect To Internet']], null]);
});

test('The thesaurus shows each entry with its own lines, suggests words, and tells of a failure', async () => {
  const phone = open('Dictionary');
  const lookUp = async (word: string) => {
    type({ search: word });
    await call('SearchDictionary');
    return all('#result :is(h2, li)').map((line) => line.textContent);
  };
  // The planned address shows that the word is trimmed, put in small letters and encoded. Of the
  // two definitions only the first is drawn.
  phone.plan({
    method: `${WORDS}/tea%2Fcup`,
    body: '<l><entry id="a"><term><hw>a</hw></term><fl>noun</fl><mc>one</mc><mc>two</mc><syn>tea, <it>chai</it>, brew</syn></entry><entry id="b"><mc>three</mc><vi>so <it>hot</it></vi></entry></l>',
  });
  expect(await lookUp(' Tea/cup ')).toEqual([
    'Tea/cup',
    'Main Entry: aPart of Speech: nounDefinition: oneSynonyms: tea, chai, brew',
    'Main Entry: bDefinition: threeSentences:--1 --so hot',
  ]);
  const suggestions = ['bru Suggestions: ', 'brew', 'harbour', 'warm'];
  expect(await lookUp('bru')).toEqual(suggestions);
  phone.plan({ method: `${WORDS}/brew`, status: 503 });
  // A failed look-up leaves the earlier result in place, and one dialog tells of it.
  expect([await lookUp('brew'), phone.dialogs().length]).toEqual([suggestions, 1]);
});
