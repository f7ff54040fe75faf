/*
 * Holds the rules for a listing to tables of cases: which message a faulty draft gets, how the
 * picture slots are split into kept and added ones, and which pictures remain after an update.
 * Each case of the first table changes a few fields of one valid draft, so the refusal comes from
 * those alone.
 */
import { expect, test } from 'vitest';
import { type Draft, pictureLists, picturesAfter, refusalOf } from './listingRules';

const EMPTY = { video: '', feed: '', radio: '', track: '', trackName: '', trackDescription: '' };
const good: Draft = {
  ...EMPTY,
  category: '1',
  heading: 'a',
  summary: 'b',
  body: 'c',
  address: 'd',
  urls: [],
  emails: [],
  phones: [],
  mapInApp: false,
  pictures: [],
};

// The first case passes because a film address needs only the word youtube, a track name counts
// only beside a track, and phones are not checked. Cases with two faults, such as a bad address
// and an empty heading, pin the order of the checks.
test.each<[Partial<Draft>, string | undefined]>([
  [{ video: 'youtube', trackName: 'alone', phones: [' '], emails: ['a@b.ie'] }, undefined],
  [{ video: 'vimeo.com/1' }, 'please_enter_valid_youtubeurl_dir'],
  [{ radio: 'http://radio' }, 'please_enter_valid_url_dir'],
  [{ track: 'http://a.ie', trackName: ' ' }, 'custom_track_cant_blank'],
  [{ track: 'http://a.ie', trackName: 'a' }, 'custom_track_desc_cant_blank'],
  [{ urls: ['https://a.ie', ' '], heading: '' }, 'please_enter_valid_url_dir'],
  [{ emails: ['a@b.i'] }, 'enter_valid_emailaddress_dir'],
  [{ category: 'Select Category', heading: '' }, 'Please_select_your_category'],
  [{ summary: ' ', address: '' }, 'please_enter_the_summary'],
  [{ address: '\n' }, 'Enter_your_full_address'],
])('A listing with %o is refused by %s', (changes, message) => {
  expect(refusalOf({ ...good, ...changes })?.message).toBe(message);
});

// Empty slots are dropped before the lists are joined and leave no comma, but a kept picture does:
// two kept ones before 'p/2.jpg' give ',,p/2.jpg'.
test.each([
  [[], '', '', ''],
  [['', 'p/1.jpg', '', 'p/3.jpg'], '', '', 'p/1.jpg,p/3.jpg'],
  [['http://s/a.jpg', 'http://s/b.jpg', 'p/2.jpg'], 'a.jpg,b.jpg', 'a.jpg,b.jpg', ',,p/2.jpg'],
  [['', 'http://s/b.jpg'], 'a.jpg,b.jpg,', 'b.jpg', ''],
])('The slots %o with the stored pictures "%s" keep "%s" and add "%s"', (slots, stored, kept, added) => {
  expect(pictureLists(slots, stored)).toEqual({ kept, added });
});

const [A, B, C] = ['http://s/a.jpg', 'http://s/b.jpg', 'http://s/c.jpg'];

// After the name come the slots as sent, the service's new list and the expected result; the list
// of before is just A throughout.
test.each([
  ['the pictures of before', [A, 'p/1.jpg'], [A], [A, 'p/1.jpg']],
  ['the one of before, which has made way', ['', 'p/1.jpg'], [A], ['p/1.jpg']],
  ['the new one', [A, 'p/1.jpg'], [A, B], [A, B]],
  ['the new one in place of the old', ['', 'p/1.jpg'], [B], [B]],
  ['the first of two new ones', [A, 'p/1.jpg', 'p/2.jpg'], [A, B], [A, B, 'p/2.jpg']],
  ['one from elsewhere, and not that of before', [A], [B, C], [B, C]],
])('After an update the service lists %s', (_, slots, listed, pictures) => {
  expect(picturesAfter({ slots, listed: [A] }, listed)).toEqual(pictures);
});
