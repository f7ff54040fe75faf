/*
 * Runs the review page against a simulated phone, from the list of sites to a review that has been
 * sent. Most tests draw the form with `getreviewData`, type into it with `fill`, and send it
 * either by a tap or by calling `saveReview` directly. Answers are planned on the phone before the
 * request goes out; a delay or a held answer opens a gap in which the user can leave, send again
 * or change page. The checks then look at the dialogs, the requests received and what the form
 * holds.
 */
import { expect, test } from 'vitest';
import { type Phone, startPhone, until } from '../../test/phone';
import { shownTexts } from '../../test/screens';
import { all, byId } from '../platform/elements';
import { activePage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { leaveScreen } from '../platform/visits';
import { chosenStars } from '../platform/widgets/starRating';
import { getreview, getreviewData, saveReview } from './review';

const FORM = `<reviewlist><reviewFormName>Rate</reviewFormName><reviewIcon>icon-star</reviewIcon><email>owner@a.example</email>
<reviewname>Who?</reviewname><reviewemail>E-mail</reviewemail><reviewsubmit>Send</reviewsubmit><subject>A "new" one</subject></reviewlist>`;
/**
 * The date has a time in it so that a test can see the screen keep the day alone.
 */
const review = (ratting: number | string, name = 'Ana', comments = 'Good') => ({
  name,
  comments,
  ratting,
  date: '2016-05-03 10:22:11',
});

/**
 * The section becomes page 0, so the tests using this open index 0. The id 7 is the one that a
 * sent review must carry as `appId`.
 */
const phoneWith = (section: string): Phone => {
  const phone = startPhone({ definition: `<review indexval="0">${section}</review>` });
  persistent.set('applicationID', '7');
  return phone;
};

/**
 * Stars count from 1, so 3 clicks the button at position 2. With 0 nothing is clicked, and stars
 * chosen earlier stay chosen.
 */
function fill(stars: number, name: string, email: string, comment = ''): void {
  if (stars) all('#star1 button')[stars - 1]?.click();
  (byId('reviewName') as HTMLInputElement).value = name;
  (byId('reviewEmail') as HTMLInputElement).value = email;
  (byId('reviewRemark') as HTMLTextAreaElement).value = comment;
}
const send = () => all('.review-form .ui-btn')[0]?.click();

test('Review sites are listed before the own reviews, which open above the list, and stay there when drawn again', async () => {
  const site = '<mouthshut><link>http://m.example</link><mouthshutName>M</mouthshutName></mouthshut>';
  // Mouthshut stands before Yelp here, yet the tiles must come as Y, M: the order is that of the
  // page's own table of sites, not that of the definition.
  phoneWith(`${FORM}${site}<yelp><yelpLink>http://y.example</yelpLink><yelpName>Y</yelpName></yelp>`);
  getreview(0);
  expect(shownTexts('.tiles > a')).toEqual(['Y', 'M', 'Rate']);
  all('.tiles > a')[2]?.click();
  await until('the reviews', () => byId('star1'));
  expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page3', '2']);
  // The form is on the screen already, so this drawing has to replace it and not open a level 3.
  await getreviewData(0);
  expect(session.get('pageLevel')).toBe('2');
});

test('The reviews of other users are plain text below their average', async () => {
  const phone = phoneWith(FORM);
  const markup = '<img src=x onerror=alert(1)>';
  // One rating is the string "4": it must count as a number, giving (5 + 4 + 4) / 3 = 4.33.
  const reviews = [review(5, 'Ana', markup), review('4'), review(4)];
  phone.plan({ method: 'getReviewData', answer: JSON.stringify(reviews) });
  getreview(0);
  await until('the reviews', () => byId('star1'));
  expect(shownTexts('.review-head p')).toEqual(['4.33 Ratings', '3 Reviews']);
  expect(all('.star-bar > span').map((bar) => bar.style.width)).toEqual(['100%', '80%', '80%']);
  expect(shownTexts('.review')[0]).toBe(`${markup}\n\nAna\n\n2016-05-03`);
});

test.each(['null', '', '{"error":1}', 'Fatal error'])(
  'The answer "%s" stands for no reviews',
  async (answer) => {
    // The empty section has no `reviewlist` row, so the button falls back to its built-in label,
    // "Submit".
    phoneWith('').plan({ method: 'getReviewData', answer });
    getreviewData('0');
    await until('the form', () => byId('star1'));
    expect(shownTexts('.review-head p')).toEqual(['0 Ratings', '0 Reviews']);
    expect(shownTexts('.ui-btn')).toEqual(['Submit']);
  },
);

test('A form with a mistake is not sent and keeps its texts', async () => {
  const phone = phoneWith(FORM);
  await getreviewData(0);
  // Each of the three rounds meets a later check: no stars, then stars without a name, then a name
  // with a bad address.
  fill(0, '', 'a@b');
  send();
  fill(2, '', 'a@b');
  send();
  // The 0 leaves the two stars of the round before, so only the address is still wrong.
  fill(0, 'Bo', 'a@b');
  send();
  // A dialog's text starts with its title; the message is the next piece after the line breaks.
  expect(phone.dialogs().map((dialog) => dialog.split(/\n+/)[1])).toEqual([
    '*Please select ratings',
    '*Name field cannot be left blank',
    'Enter a valid E-mail address',
  ]);
  // The one request is the loading of the list; none of the three taps may add a
  // `saveReviewDetails`.
  expect(phone.received().map(({ method }) => method)).toEqual(['getReviewData']);
  expect(chosenStars(byId('star1'))).toBe(2);
});

test('A sent review is thanked for once the service has it, and the form is empty again', async () => {
  const phone = phoneWith(`${FORM}<autoApprove>0</autoApprove>`);
  await getreviewData(0);
  fill(3, 'Bo & Co', 'bo@a.example');
  phone.plan({ method: 'saveReviewDetails', answer: 'ok', delay: 50 });
  send();
  // The answer is still 50 ms away, so thanks at this point would have come before the service had
  // the review.
  expect(phone.dialogs()).toEqual([]);
  await until('the new screen', () => phone.dialogs().length > 0 && !chosenStars(byId('star1')));
  expect(phone.dialogs()).toEqual([expect.stringContaining('Thanks for submitting your review.')]);
  // The comment was left empty and goes out as a single blank. The subject is the one from the
  // definition, with its quotes intact after passing through the button.
  expect(phone.received()[1]?.fields).toEqual([
    ['appId', '7'],
    ['name', 'Bo & Co'],
    ['emailId', 'bo@a.example'],
    ['ratting', '3'],
    ['comments', ' '],
    ['subject', 'A "new" one'],
    ['ownerEmail', 'owner@a.example'],
  ]);
  expect(phone.received()[1]?.body).toContain('#saveReviewDetails/"');
});

test('A review that could not be sent stays in the form', async () => {
  const phone = phoneWith(`${FORM}<autoApprove>0</autoApprove>`);
  await getreviewData(0);
  fill(4, 'Bo', 'bo@a.example', 'Fine');
  // The old element is kept because the redrawn form has the same id; only a different element
  // proves that the screen was drawn again.
  const form = byId('star1');
  phone.plan({ method: 'saveReviewDetails', status: 500 });
  send();
  await until('the new screen', () => byId('star1') !== form && chosenStars(byId('star1')) === 4);
  expect(phone.dialogs()).toEqual([expect.stringMatching(/^Oops\s+Server not responding/)]);
  expect(byId<HTMLTextAreaElement>('reviewRemark')?.value).toBe('Fine');
});

test('Reviews that come late do not call the user back', async () => {
  const phone = phoneWith(FORM);
  // The delay makes sure that the user has left before the reviews arrive.
  phone.plan({ method: 'getReviewData', answer: 'null', delay: 50 });
  const loading = getreviewData(0);
  leaveScreen();
  await loading;
  expect(activePage()).toBe(null);
});

test('A review is posted once, also while the list is slow to come again', async () => {
  const phone = phoneWith(`${FORM}<autoApprove>0</autoApprove>`);
  await getreviewData(0);
  fill(4, 'Bo', 'bo@a.example');
  // Holding the list keeps the first sending unfinished after its thanks, since it waits for the
  // redrawing.
  phone.plan({ method: 'getReviewData', answer: 'null', held: true });
  // Both calls read the same filled form and pass its checks, so it is `sendOnce` that must let
  // just one through.
  const sending = [saveReview('', 0), saveReview('', 0)];
  await until('the thanks', () => phone.dialogs().length > 0);
  // The form was emptied right after the thanks, so this call finds no stars and ends at the check
  // for mistakes.
  sending.push(saveReview('', 0));
  phone.release();
  await Promise.all(sending);
  expect(phone.received().filter(({ method }) => method === 'saveReviewDetails')).toHaveLength(1);
});

test('Who has left while his review was on its way is not called back', async () => {
  const phone = phoneWith(FORM);
  await getreviewData(0);
  fill(3, 'Bo', 'bo@a.example');
  const sending = saveReview('Review', 0);
  leaveScreen();
  await sending;
  // A second `getReviewData` at the end would mean that the list was drawn again for somebody who
  // had left.
  expect(phone.received().map(({ method }) => method)).toEqual(['getReviewData', 'saveReviewDetails']);
});

test('A review of another page goes out meanwhile, and is not taken for the one that has arrived', async () => {
  const phone = startPhone({
    definition: [0, 1]
      .map((n) => `<review indexval="${n}">${FORM}<autoApprove>0</autoApprove></review>`)
      .join(''),
  });
  await getreviewData(0);
  fill(3, 'Bo', 'bo@a.example');
  // The first review waits at the service while the second is written, sent and answered.
  phone.plan({ method: 'saveReviewDetails', answer: 'ok', held: true });
  const first = saveReview('First', 0);
  await getreviewData(1);
  fill(4, 'Al', 'al@a.example');
  // The key given to `sendOnce` contains the page index, so the pending review of page 0 doesn't
  // block page 1.
  const second = saveReview('Second', 1);
  await until(
    'both',
    () => phone.received().filter(({ method }) => method === 'saveReviewDetails').length === 2,
  );
  await second;
  // Typed after the second review is done: this is the text that the late answer to the first one
  // must not wipe out.
  fill(5, 'Al', 'al@a.example');
  phone.release();
  await first;
  // The single dialog is the thanks for the second review; the first gets none because its page is
  // no longer shown.
  expect([phone.dialogs().length, byId<HTMLInputElement>('reviewName')?.value]).toEqual([1, 'Al']);
});
