/*
 * Drives reviews and the wishlist through their named operations, as a signed-in customer or as a
 * guest. The tests plan what the service answers, then look at the dialogs, the page and the
 * requests that were sent.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { loadStyles, until } from '../../../test/phone';
import { boxesShown, planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { FOOD, NORA, openAsCustomer, SHOP, type, typed } from '../../../test/rooms/customer';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';

afterEach(() => void vi.unstubAllGlobals());

// A row holds the module, the operations that open and post the form, the service that must
// receive the review, and the global function that must be called after success.
test.each([
  [FOOD, 'postReviewOfProductUIfood', 'postReviewOfProductfood', 'food-soap', 'successFormSubmitDir_food'],
  [SHOP, 'postReviewOfProductUI', 'postReviewOfProduct', 'ecomm-soap', 'myOrdersEcom'],
] as const)(
  'A review is checked, kept when it is refused, and sent once (%i)',
  async (module, open, post, service, next) => {
    const phone = await openAsCustomer(module);
    // A rating left over from before. The first request below still carries "null", so opening the
    // form must discard it.
    persistent.set('postRating', '5');
    const goOn = vi.fn();
    vi.stubGlobal(next, goOn);
    call(open, '101');
    phone.plan({ method: 'addReview', answer: 'failure' });
    // Each round types one field more and the earlier ones keep their text. The first two posts
    // stop at the check, so just the third reaches the service, which refuses it.
    for (const [values, message] of [
      [{}, 'Please enter the review title'],
      [{ comentInputTitle: '<3' }, 'Please enter the review text'],
      [{ comentInputTxt: 'Hot & good' }, 'Order has been not taken or completed'],
    ] as const) {
      type(values);
      await call(post, '101');
      expect(phone.dialogs().pop()).toContain(message);
    }
    expect(typed('comentInputTitle', 'comentInputTxt')).toEqual(['<3', 'Hot & good']);
    // The fourth star, so the rating is 4.
    shown('.star-rating button')[3]?.click();
    // Another product's form, opened above this one and left again, changes nothing here.
    call(open, '102');
    // Would make the rating 2 if the two forms shared it.
    shown('.star-rating button')[1]?.click();
    call('onBackKeyDown');
    await until('the first form', () => typed('comentInputTitle')[0] === '<3');
    // Two posts at once must lead to one request and one call of the next page.
    await Promise.all([call(post, '101'), call(post, '101')]);
    expect(sentTo(phone, 'addReview')).toEqual(
      ['null', '4'].map(
        (rating) => `productId=101&email=${NORA}&review=Hot & good&title=<3&rating=${rating}`,
      ),
    );
    expect([
      phone.received().find(({ method }) => method === 'addReview')?.service,
      goOn.mock.calls.length,
    ]).toEqual([service, 1]);
  },
);

// A rating of 4.5 fills no star at all. The escaped tag must show up as text; read as markup it
// would become an element and the text would be empty.
test('Reviews are plain text, and only a whole rating fills stars', async () => {
  const phone = startCafe();
  const review = (rating: string) =>
    `<reviewDetail><userName>Ben</userName><rating>${rating}</rating><review>&lt;img src=x></review></reviewDetail>`;
  planDocument(phone, 'reviewList', review('3') + review('4.5'));
  await call('showReviewList', '7');
  expect(shown('.star-bar').map((stars) => stars.ariaLabel)).toEqual(['3 / 5', '0 / 5']);
  expect(shown('.review-text')[0]?.textContent).toBe('<img src=x>');
  await call('showReviewListfood', '7');
  expect(shown('.reviews')[0]?.textContent).toBe('No Reviews Avalaible');
});

test.each([
  ['reviewDetail', 'showReviewList'],
  ['foodreviewDetail', 'showReviewListfood'],
] as const)('A review of thousands of lines hides no other one: %s', async (record, open) => {
  const phone = startCafe();
  // The height of a card is limited by the styles, so without them the measurement below would
  // mean nothing.
  await loadStyles('structure', 'newUiCSS', 'appTheme', 'appPages');
  // Used for the name, the title and the text, so that none of the three can stretch the card.
  const long = 'Fine.\n'.repeat(3000);
  const review = `<userName>${long}</userName><title>${long}</title><review>${long}</review>`;
  planDocument(phone, 'reviewList', `<${record}>${review}</${record}>`);
  await call(open, '7');
  expect(shown('.reviews .card')[0]?.clientHeight).toBeLessThan(500);
});

test('A heart goes by its own mark, and the wishlist follows the service down to its empty page', async () => {
  const phone = await openAsCustomer(SHOP);
  const [heart, other] = [document.createElement('button'), document.createElement('button')];
  // The first heart is tapped twice at once, but the second tap sends nothing while the first is
  // under way. Three taps make two "add" requests.
  await Promise.all(
    [heart, heart, other].map((tapped) => call('addLikes', tapped === other ? '203' : '201', tapped)),
  );
  expect([heart.className, other.className]).toEqual(['on', 'on']);
  await call('addLikes', '203', other);
  expect(other.className).toBe('');
  await call('showWishListProducts');
  expect(await boxesShown()).toEqual(['Harbour Blend|EUR12.50', 'Stoneware mug|EUR18.00']);
  // Both products are removed without waiting in between, which gives the last two "remove"
  // requests; the one before them came from the second tap on the other heart.
  for (const remove of shown('.wishlist')) remove.click();
  await until('the empty page', () => shown('.ui-empty').length);
  // The kind of change is the last field of the request, so it is what follows the last "=".
  expect(sentTo(phone, 'addWishlist').map((sent) => sent.split('=').pop())).toEqual([
    'add',
    'add',
    'remove',
    'remove',
    'remove',
  ]);
});

test('Without a network the wishlist says so once', async () => {
  const phone = await openAsCustomer(SHOP);
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  // Restored here even when the test fails, since afterEach takes back stubbed globals but not
  // spies.
  onTestFinished(() => online.mockRestore());
  await call('showWishListProducts');
  expect(phone.dialogs()).toHaveLength(1);
});

// Nobody is signed in, so toggleLike asks for the sign-in before anything is sent.
test("A guest's heart asks him to sign in", async () => {
  const phone = startCafe();
  await call('addLikes', '201', document.createElement('button'));
  expect([
    shown('.sign-in-prompt button').map((button) => button.textContent),
    sentTo(phone, 'addWishlist'),
  ]).toEqual([['Create Account', 'Sign In'], []]);
});
