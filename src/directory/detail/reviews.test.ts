/*
 * Plays a user against a simulated phone and checks how reviews are shown, sent and carried over a
 * sign-in. The tests start the directory, enter it, open a list and only then the reviews, since
 * each screen is reached from the one before. Replies are planned before the press that asks for
 * them, and `sent` gives the requests that went out.
 */
import { expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { repliesIn } from '../../../test/leftovers';
import { until } from '../../../test/phone';
import {
  alerted,
  back,
  CATEGORIES,
  enter,
  enterSignedIn,
  opens,
  press,
  sent,
  shown,
  startDirectory,
  storeUser,
  textsOf,
  xml,
} from '../../../test/rooms/directory';
import { isBusy, level, noticed, type } from '../../../test/screens';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';

const POST = 'insertListingReviewMobile';

test('Reviews are shown as text, with a half-filled bar for an odd rating', async () => {
  const phone = startDirectory();
  persistent.set('fbuserName', 'Me');
  await enter();
  await opens('createDirSubDetailService');
  // The name "null" gives way to the stored `fbuserName`, here "Me". A rating of 4.5 is no whole
  // number from 1 to 5 and is drawn as 2.5, so the bars are 3/5 = 60% and 2.5/5 = 50% wide.
  const reviews = [
    { name: 'Ann', reviewText: '&lt;b&gt;Good', rating: 3 },
    { name: 'null', reviewText: 'Fine', rating: 4.5 },
  ];
  phone.plan({
    method: 'directoryReviewRatingXml',
    answer: `<reviewRating>${reviews.map((one) => `<review>${xml(one)}</review>`).join('')}</reviewRating>`,
  });
  await opens('showDataReview');
  expect(textsOf('.ui-row-text')).toEqual(['Ann <b>Good', 'Me Fine']);
  expect(shown('.star-bar > *').map(({ style }) => style.width)).toEqual(['60%', '50%']);
});

test('A review needs stars, outlasts a failure, goes out once and returns to the list', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  await opens('createDirSubDetailService');
  await opens('showDataReview', 1);
  type({ directoryComment: ' Fish & chips ' });
  press(POST);
  expect(await alerted(phone)).toContain('Please select ratings');
  // Index 3 is the fourth star, which goes out as `rating=4`.
  shown('#directoryStars button')[3]?.click();
  phone.plan({ method: POST, status: 500 });
  press(POST);
  expect(await alerted(phone)).toContain('Server not responding');
  phone.plan({ method: POST, answer: 'failed' });
  press(POST);
  await noticed();
  press(POST);
  press(POST);
  expect(await alerted(phone)).toContain('Successfully submitted');
  // The first two requests are those answered with status 500 and with "failed". A single entry
  // after them proves that the double press sent once. The ampersand becomes " and " between the
  // blanks that it already had, hence the double blanks.
  expect(sent(phone, POST).slice(2)).toEqual([
    [
      'appId=7',
      'pageId=101',
      'categoryId=1',
      'dirPageId=services_1_1',
      `email=${demoUser.email}`,
      'review=Fish  and  chips',
      'rating=4',
      `name=${demoUser.name}`,
      'appOwnerName=Olga',
      'appOwnerEmail=owner@shop.example',
      'dirName=Guide',
      'listingName=The Salt Plate',
      'categoryName=Eat and drink',
      'appName=Corner Shop',
    ],
  ]);
  expect(level()).toBe(2);
});

test('A review that waited for a sign-in is given up when the app is closed', async () => {
  startDirectory();
  await enter();
  await opens('createDirSubDetailService');
  await opens('showDataReview');
  await opens(POST);
  // Closing the app loses the session store with the draft, but not the persistent
  // `reviewandpost`, which the next entry has to clear.
  sessionStorage.clear();
  storeUser();
  await call('getService', 0);
  await until('the categories anew', () => persistent.get('reviewandpost') === null && !isBusy());
  expect([level(), shown('.directory-category').length > 0]).toEqual([1, true]);
});

test('After a sign-in the review returns as it was written, also when the categories are slow', async () => {
  const phone = startDirectory();
  await enter();
  await opens('createDirSubDetailService');
  await opens('showDataReview');
  shown('#directoryStars button')[3]?.click();
  type({ directoryComment: 'A "fine" place' });
  await opens(POST);
  expect(shown('.login-page')).toHaveLength(1);
  storeUser();
  phone.plan({ method: CATEGORIES, delay: 200 });
  await call('getService', 0);
  await until('the reviews', () => shown('#directoryStars').length);
  // The mark is used up, while the listing's id has to stay: the draft is only given back for that
  // listing.
  expect([level(), persistent.get('reviewandpost'), persistent.get('listIdForRR')]).toEqual([2, null, '102']);
  press(POST);
  expect(await alerted(phone)).toContain('Successfully submitted');
  // Fields 5 and 6, counted from 0, are the comment and the stars.
  expect(sent(phone, POST)[0]?.slice(5, 7)).toEqual(['review=A "fine" place', 'rating=4']);
});

test('The review of another listing goes out beside a slow one, whose success leaves it on screen', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  await opens('createDirSubDetailService');
  const review = async (row: number) => {
    await opens('showDataReview', row);
    shown('#directoryStars button')[3]?.click();
  };
  await review(0);
  phone.plan({ method: POST, held: true });
  press(POST);
  await back();
  await review(1);
  phone.release();
  await repliesIn();
  // The first review succeeds while the second listing's form is open, so it may neither go back a
  // level nor show an alert.
  expect([level(), phone.dialogs()]).toEqual([3, []]);
  press(POST);
  expect(await alerted(phone)).toContain('Successfully submitted');
  // The second field, `pageId`, carries the listing's id, so two values mean two listings.
  expect(new Set(sent(phone, POST).map(([, listing]) => listing)).size).toBe(2);
});
