/*
 * Runs the screens about people against a simulated phone and service: profiles, follow lists,
 * suggestions, the Top 100 and the edit form. A test opens the app as Nora, whose number is 1001,
 * plans replies where the usual ones won't do, and calls operations by name as a tap would. It
 * then compares the words on the screen with the requests that were sent. Much depends on the
 * order of calls, since a later step starts from the screen that the earlier ones left.
 */
import { expect, test } from 'vitest';
import { multipartFields } from '../../../../preview/service/handlers';
import { until } from '../../../../test/phone';
import { answer, fill, openAsNora, seen, sent, wordsOf } from '../../../../test/rooms/network';
import { isBusy } from '../../../../test/screens';
import { all, fieldValue } from '../../../platform/elements';
import { call } from '../../../platform/operations';

test('A toggle draws the shown profile again, but only after a done-word in its quotation marks', async () => {
  const phone = await openAsNora();
  await call('userProfile', '502');
  // The failed load of 503 leaves profile 502 in view, and the toggles below have to work on that
  // one.
  phone.plan({ method: 'userProfileJson', status: 500 });
  await call('userProfile', '503');
  // The bare word, without quotation marks, must not pass for a yes.
  phone.plan({ method: 'friendUnfriendJson', answer: 'follow' });
  await call('followuser', '502');
  // The two are the first load and the failed one. A third would mean that the refused follow had
  // drawn the profile again.
  expect(sent(phone, 'userProfileJson')).toHaveLength(2);
  await call('subscribeuser', '502');
  expect(wordsOf('h1, #userprofile_follow .ui-btn')).toEqual(['Mara Bellini', 'Follow', 'Subscribed']);
  await call('Subscribers', '502');
  // The label "post:" shows that this row carries the flag, as the other rows take their words
  // from the catalogue.
  expect(wordsOf('.social-person')[0]).toMatch(/Nora Lindqvist.*post: 1$/);
  await call('userProfile', '1001');
  // A member who opens his own number this way gets neither Follow nor Subscribe.
  expect(seen('.social-profile .ui-btn')).toEqual([]);
});

test('The tabs of a profile', async () => {
  const phone = await openAsNora();
  // The second post has `attached` "1" and must be missing from the list. The third has no counts,
  // which have to read as 0 and 0.
  const posts = [
    { message: 'plain', attached: 0, post_type: 'image', likes: 4, comments: 2 },
    { message: 'odd', attached: '1', post_type: 'status' },
    { message: 'film', post_type: 'video', image: '/a.png' },
  ];
  answer(phone, 'userProfileJson', { user: { name: 'Kim', gender: '' }, posts, likes: [], comments: null });
  await call('MYProfile');
  // "42" is 4 likes and 2 comments run together, not forty-two. The one thumb belongs to the film,
  // the only post with an image.
  expect([wordsOf('.ui-row-title'), wordsOf('.social-counts'), seen('.thumb').length]).toEqual([
    ['plain', 'film'],
    ['42', '00'],
    1,
  ]);
  // Tab 0 is open from the start, so the clicks begin with the second.
  const opened = [1, 2, 3].map((tab) => {
    seen('[role=tab]')[tab]?.click();
    return wordsOf('[role=tabpanel]').join('|');
  });
  // The likes came as an empty list and show nothing, while the comments came as null and get a
  // sentence: the two cases are told apart.
  expect(opened).toEqual([expect.stringMatching(/^Kim is female/), '', 'No Comments Found']);
});

test('A list names the country only of those who show it', async () => {
  const phone = await openAsNora();
  // The flags are numbers here, though the code compares with the text "1"; the reading of the
  // record has to turn them into texts.
  answer(phone, 'getFollowerUserJson', [
    { country: 'Italy', show_flag: 1 },
    { country: 'Norway', show_flag: 0 },
  ]);
  await call('followers', '502');
  expect(wordsOf('.social-person .social-line')).toEqual(['Italy']);
  // A list sent as null and one without entries must look the same to the member.
  for (const nobody of [null, []]) {
    answer(phone, 'getFollowerUserJson', nobody);
    await call('followers', '502');
    expect(wordsOf('.ui-empty')).toEqual(['Nobody yet']);
  }
});

test('Suggestions leave the member out, and a follow draws the same page again', async () => {
  const phone = await openAsNora();
  await call('whotofollow');
  seen('.social-lead')[0]?.click();
  // A click gives no promise to await, so the test waits until four buttons are on and the overlay
  // is gone.
  await until('all followed', () => seen('.social-person .on').length === 4 && !isBusy());
  // One request carries all four numbers, and 1001, the member himself, is not among them.
  expect(sent(phone, 'followallJson')).toEqual(['appId=7 userId=1001 friendIds=1002,502,503,504']);
  await call('pagechangewhotofollow', '2');
  await call('follow', '505');
  // After the follow, page 2 must still be the current one; a fall back to page 1 would show in
  // the second list.
  expect([wordsOf('.social-person .ui-btn'), wordsOf('[aria-current]')]).toEqual([
    ['Following', 'Follow'],
    ['2'],
  ]);
});

test('The filters of the Top 100 last until the home opens', async () => {
  const phone = await openAsNora();
  await call('top100user');
  fill('selectcountrytop100', '3');
  await call('changecountrytop100');
  // The first two words are the checked options of the filters, the other two the people who are
  // left.
  expect(wordsOf('option:checked, .ui-row-title')).toEqual(['All', 'Italy', 'Mara Bellini', 'Lucia Ferro']);
  await call('movidHome');
  call('top100user');
  await until('the third request', () => sent(phone, 'top100usersJson').length === 3);
  // The second request carries the chosen country. The third is empty again because the home was
  // opened in between.
  expect(sent(phone, 'top100usersJson').map((fields) => /country=\d*/.exec(fields)?.[0])).toEqual([
    'country=',
    'country=3',
    'country=',
  ]);
});

// The rows cover a date that stays, single digits that gain a zero, zeros that become words, and a
// date of which only the year was chosen.
test.each([
  ['1988-04-07', '1988-04-07'],
  ['2004-1-9', '2004-01-09'],
  ['0000-00-00', 'Year-Month-Day'],
  ['1970-Month-Day', '1970-Month-Day'],
])('A save sends back what the member left alone; the birth date %s as %s', async (birthdate, saved) => {
  const phone = await openAsNora();
  // Gender "x" and country 99 are in no list, and the quotes and the closing tag would break the
  // form if they were not escaped.
  answer(phone, 'editprofile', {
    name: 'A "B"',
    gender: 'x',
    country: 99,
    birthdate,
    about_me: '</textarea>',
  });
  await call('EditProfile');
  fill('phone_edit_page', '123');
  await call('save_edit_page');
  // The phone number is the only thing typed; the rest must come back as stored, apart from the
  // form of the date.
  expect(sent(phone, 'saveprofile')).toEqual([
    `appId=7 userId=1001 name=A "B" gender=x birthdate=${saved} country=99 phone=123 about_me=</textarea> profilepic=`,
  ]);
  expect(phone.dialogs()[0]).toContain('successfully Updated!');
});

test('With a new picture the profile is uploaded, and opens in the place of the old one', async () => {
  const phone = await openAsNora();
  phone.files.write('/me.jpg', 'ME');
  await call('MYProfile');
  await call('EditProfile');
  call('captureSuccess_edit_page', [{ fullPath: 'file:///me.jpg' }]);
  await call('save_edit_page');
  const body = phone.received().find(({ method }) => method === 'socialnetwork/save-profile')?.body ?? '';
  // In the upload the birth date travels as three fields, unlike in `saveprofile`, and their order
  // is checked as well.
  expect(
    multipartFields(body)
      .map(([name]) => name)
      .join(),
  ).toBe('appId,userId,name,gender,birthday,birthmonth,birthyear,country,phone,about_me');
  // The `s` flag lets the dot run across the line breaks between the file's name and its content.
  expect(body).toMatch(/profilepic.jpg.*ME/s);
  expect(wordsOf('.social-profile .ui-btn')).toEqual(['Edit Profile']);
  // One step back reaches the stream, so neither the form nor the old profile is left beneath the
  // new one.
  call('onBackKeyDown');
  expect(seen('.social-post').length).toBeGreaterThan(0);
  call('forgetMember');
});

test('Back from the form that was saved leads to a profile that shows it', async () => {
  await openAsNora();
  await call('MYProfile');
  await call('EditProfile');
  fill('name_edit_page', 'Nora New');
  await call('save_edit_page');
  // The menu leads to another one above the form.
  await call('MYProfile');
  // The first step leads from the upper profile to the form, the second to the profile opened
  // before the save, which has to load again to show the new name.
  for (const _ of ['form', 'profile']) call('onBackKeyDown');
  await until('the new name', () => wordsOf('h1').includes('Nora New'));
  call('onBackKeyDown');
  expect(seen('.social-post').length).toBeGreaterThan(0);
});

test('A picture that was chosen and given up is not saved with the form that shows the present one', async () => {
  const phone = await openAsNora();
  await call('EditProfile');
  call('win_image_lib_edit_page', 'file:///silly.jpg');
  call('onBackKeyDown');
  await call('EditProfile');
  await call('save_edit_page');
  // With the picture given up, the save goes out as plain fields and nothing is uploaded.
  expect([sent(phone, 'saveprofile').length, sent(phone, 'socialnetwork/save-profile').length]).toEqual([
    1, 0,
  ]);
});

test.each([
  ['saveprofile', () => call('save_edit_page')],
  ['friendUnfriendJson', () => call('followuser', '502')],
])('The member is told when %s is answered with anything but its done-word', async (method, send) => {
  const phone = await openAsNora();
  await call('EditProfile');
  fill('phone_edit_page', '123');
  phone.plan({ method, answer: 'error' });
  await send();
  // A refusal gives one toast and no dialog, and the form keeps the typed number. The follow is
  // sent from the form too, so the same check serves both.
  expect([all('.ui-toast').length, phone.dialogs(), fieldValue('phone_edit_page')]).toEqual([1, [], '123']);
});

test.each([
  ['the profile', 'EditProfile', 'name_edit_page', 'save_edit_page'],
  ['the account', 'Account', 'accoutUsername', 'SaveAccount'],
] as const)(
  'After a change of name in %s, also a second one, the member can delete his own posts',
  async (_, open, field, save) => {
    await openAsNora();
    await call(open);
    // The second round succeeds only if the first one moved the kept name along. Its trailing
    // blank stands for what keyboards add and must not hide the member's own posts.
    for (const name of ['N. Lindqvist', 'Nora L. ']) {
      fill(field, name);
      await call(save);
    }
    await call('latestsocial');
    // A post counts as his own if it has the element for deleting.
    const own = seen('.social-post').filter((post) => post.querySelector('[id^=staticTextdelete]'));
    expect(own.map((post) => post.querySelector('.ui-row-title')?.textContent.trim())).toEqual(['Nora L.']);
  },
);
