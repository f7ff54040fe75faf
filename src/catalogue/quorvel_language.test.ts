/*
 * Tests the text catalogue from two sides. The source files are loaded directly, so names, Arabic
 * gaps, equal labels and button counts are checked on the raw pairs, while the switch and the page
 * sections are checked on the live `text` table. That table is shared and changed in place, so its
 * English values are put back after every test.
 */
import { afterEach, expect, test } from 'vitest';
import { applyLanguageSettings, arabic, replaceTexts, text } from './quorvel_language';
import { tokens } from './tokens';

const files = import.meta.glob<Record<string, Record<string, readonly [string, string | null]>>>(
  './texts/*.ts',
  { eager: true },
);
/**
 * Every export of every file in `texts` counts as a group, so a new file is covered without being
 * listed here.
 */
const groups = Object.values(files).flatMap((file) => Object.values(file));
/**
 * A name that stands twice would silently keep its last pair here, which is why the first test
 * counts over `groups` instead.
 */
const entries = Object.fromEntries(groups.flatMap((group) => Object.entries(group)));

const english = { ...text };
afterEach(() => {
  Object.assign(text, english);
});

const settingsOf = (children: string) =>
  new DOMParser().parseFromString(`<LanguageSettings>${children}</LanguageSettings>`, 'text/xml')
    .documentElement;

test('every name stands once and reaches the table, tokens apart', () => {
  const names = groups.flatMap((group) => Object.keys(group));
  const twice = [...names, ...Object.keys(tokens)].filter((name, at, all) => all.indexOf(name) !== at);
  expect(twice).toEqual([]);
  expect(Object.keys(text).sort()).toEqual(names.sort());
});

test('the switch brings Arabic, and leaves English where there is none', () => {
  arabic();
  expect(text.home_mcom).toBe('الصفحة الرئيسية');
  expect(text.nointerbnconnection_code).toBe('NO INTERNET CONNECTION');
  // A new text with null for its Arabic fails here until its name is added to the list.
  const stillEnglish = Object.keys(entries).filter((name) => entries[name]?.[1] === null);
  expect(stillEnglish.sort()).toEqual([
    'Boards',
    'No_Comments_found',
    'Pins',
    'Total_Payable_Amount',
    'message',
  ]);
  expect(text.message).toBe('Please Select Rating');
});

test('a page section replaces the texts that its page accepts, until the next switch', () => {
  // One section holds several cases: `cart_mcom` is empty and keeps its text, a blank counts as
  // content, `alert_mcom` is not accepted, `tax_mcom` has no element, and the two
  // `place_order_mcom` parts are joined.
  const settings = settingsOf(
    '<home_mcom>Start</home_mcom><cart_mcom/><edit_mcom> </edit_mcom><alert_mcom>No</alert_mcom>' +
      '<place_order_mcom>Send</place_order_mcom><place_order_mcom> it</place_order_mcom>',
  );
  applyLanguageSettings(settings, ['home_mcom', 'cart_mcom', 'edit_mcom', 'tax_mcom', 'place_order_mcom'], {
    place_order_mcom: 'place_order_food',
  });
  expect(text).toMatchObject({
    home_mcom: 'Start',
    cart_mcom: 'Cart',
    edit_mcom: ' ',
    tax_mcom: 'Tax',
    alert_mcom: 'Alert!',
    place_order_mcom: 'Send it',
    place_order_food: 'Send it',
  });
  // Null settings replace nothing, so 'Start' outlives this call and goes only with the switch.
  applyLanguageSettings(null, ['home_mcom']);
  expect(text.home_mcom).toBe('Start');
  arabic();
  expect(text.home_mcom).toBe('الصفحة الرئيسية');
});

test('an element can bear another name than its text', () => {
  const settings = settingsOf('<Invalid_user_name_or_password>Try again</Invalid_user_name_or_password>');
  replaceTexts(settings, 'Invalid_user_name_or_password', 'invalidusernameorpassword');
  expect(text.invalidusernameorpassword).toBe('Try again');
});

test.each([
  ['oorderbyhone_food', 'order_by_phone_food'],
  ['paaaypal_food', 'paypal_food'],
])('%s reads like %s, the tab label that it is compared with', (name, label) => {
  expect(entries[name]).toBeDefined();
  expect(entries[name]).toEqual(entries[label]);
});

test.each([
  ['cancel_yes_services', 2],
  ['alert_gallery_camera_socialapp', 2],
  ['alert_gallery_camera_cancel_services', 3],
  ['alert_gallery_camera_cancel_socialapp', 3],
])('%s names %i buttons in both languages', (name, buttons) => {
  // A null in the Arabic column would give undefined as the second count and fail.
  expect(entries[name]?.map((labels) => labels?.split(',').length)).toEqual([buttons, buttons]);
});
