/*
 * Runs the Twitter page against a simulated phone with planned answers of the service. The tests
 * tell apart the two shapes of an answer, a list of tweets or a bare account, and check the head,
 * the entries and the page level that each leads to. The rest covers answers without an account
 * and lists with gaps. Each answer is planned before the account is asked for.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { all } from '../../platform/elements';
import { session } from '../../platform/stores';
import '../../media/photo/openLargeImage';
import { shownTexts } from '../../../test/screens';
import { followTwitter, gettwitterPage, gettwitterPageData } from './twitter';

/**
 * The name holds a piece of markup, to prove that it is shown as text.
 */
const user = {
  name: 'Café <b>',
  screen_name: 'cafe',
  profile_image_url: 'images/logo.png',
  followers_count: 9,
  statuses_count: 4,
};
/**
 * The id goes into XML, so an "&" in it must be written as a reference; the page then asks for the
 * plain "cafe & co".
 */
const row = (id: string) => `<twitterrow><TwitUserId>${id}</TwitUserId></twitterrow>`;
const phoneWith = (...ids: string[]) =>
  startPhone({ definition: `<TwitBlock indexval="0">${ids.map(row).join('')}</TwitBlock>` });

test('The only account opens at once, with its tweets as plain text and their first pictures', async () => {
  const phone = phoneWith('cafe &amp; co');
  const media = [{ media_url: 'images/star-on-big.png' }, { media_url: 'b.png' }];
  // The second tweet has no user, yet its entry shows the name, because the account of the first
  // tweet serves them all.
  const tweets = [
    { text: '&lt;i>One</i> &amp; &amp;lt;', user, extended_entities: null },
    { text: 'Two', extended_entities: { media } },
  ];
  phone.plan({ method: 'twitterUser', answer: JSON.stringify(tweets) });
  gettwitterPage(0);
  await until('the account', () => shownTexts('.profile').length);
  expect(phone.received()).toMatchObject([{ service: 'soap', fields: [['username', 'cafe & co']] }]);
  // The head joins the "@" to the name, while the entries have a space between them.
  expect(shownTexts('h2, h3')).toEqual(['Café <b>@cafe', 'Café <b>@ cafe', 'Café <b>@ cafe']);
  expect(shownTexts('.figures p')).toEqual(['4 Tweets', '9 Followers']);
  // References are replaced in one pass: "&amp;lt;" ends as "&lt;" and doesn't go on to become
  // "<".
  expect(shownTexts('.feed-entry p')).toEqual(['<i>One</i> & &lt;', 'Two']);
  // Of the two pictures of the second tweet just the first has a link, so one call to the host is
  // expected.
  for (const picture of all('.feed-entry a')) picture.click();
  expect(phone.calls.filter(({ kind }) => kind === 'plugin')).toMatchObject([
    { name: 'Photo', action: '', args: [{ videoid: 0, videoInfo: 'images/star-on-big.png' }] },
  ]);
  all('.profile .ui-btn')[0]?.click();
  expect(phone.requests()).toEqual([
    'showhttps://twitter.com/intent/follow?screen_name=cafe%20%26%20co@@@@@true',
  ]);
  expect(session.get('pageLevel')).toBe('2');
});

test('An account chosen from the list stands above it, and its follow page above that', async () => {
  const phone = phoneWith('a', 'b');
  gettwitterPage(0);
  // A bare account instead of a list draws the head alone, and its tweets count as 0 although
  // statuses_count is 4.
  phone.plan({ method: 'twitterUser', answer: JSON.stringify(user) });
  all('.tiles > a')[1]?.click();
  await until('the account', () => shownTexts('.profile').length);
  expect([session.get('pageLevel'), shownTexts('.figures p')]).toEqual(['2', ['0 Tweets', '9 Followers']]);
  followTwitter();
  expect(session.get('pageLevel')).toBe('3');
});

// An empty list, an object without a name, null, a text that is no JSON and a tweet without a user
// each take their own way to the same alert.
test.each(['[]', '{}', 'null', 'Fatal error', '[{"text":"No user"}]'])(
  'The answer %s is no account',
  async (answer) => {
    const phone = phoneWith();
    phone.plan({ method: 'twitterUser', answer });
    await gettwitterPageData('a');
    expect(phone.dialogs()).toEqual([expect.stringMatching(/^Server Response\s+Data not found on server !/)]);
    expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
  },
);

test('A timeline with a gap and a text of digits is drawn', async () => {
  const phone = phoneWith();
  // The leading null has to be dropped, or the account would be looked for in it; the number has
  // to become text before its signs are replaced.
  phone.plan({ method: 'twitterUser', answer: JSON.stringify([null, { text: 2024, user }, null]) });
  await gettwitterPageData('a');
  expect(shownTexts('.feed-entry p')).toEqual(['2024']);
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
});
