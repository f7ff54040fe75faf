/*
 * Checks that `inArabic` leaves nothing English in what the demo app shows. The shipped
 * definitions, some service answers and the social profiles are gathered once, when the module
 * loads, and joined into three long strings. The test translates each string, cuts it into texts
 * and list items, and fails with those that still look English.
 */
import { expect, test } from 'vitest';
import { extraScripts } from '../src/start/extraScripts';
import { shippedDefinition } from '../test/phone';
import { inArabic } from './arabicDemo';
import { appUserSoap } from './rooms/accounts/app-user-soap';
import { formBuilderSoap } from './rooms/forms/form-builder-soap';
import { reviewsSoap } from './rooms/pages/reviews-soap';
import { googlePlus, instagram, twitterUser } from './rooms/pages/socialProfiles';
import { utilitySoap } from './rooms/shell/utility-soap';
import { worldOf } from './world';

/** Settings and classes that look like texts. */
const SETTINGS = ['Dictionary', 'KhanAcademy', 'E-book', 'Business', 'No', 'On', 'Android', 'ui-btn plain'];

const world = worldOf('arabic', '');
const answers = [
  appUserSoap.getCustomLoginForm,
  formBuilderSoap.getCustomeFormDetails,
  formBuilderSoap.getAppCustomFormDetails,
  reviewsSoap.getReviewData,
  utilitySoap.getNotification,
].map((answer) => answer?.({}, world));
const profiles = [
  twitterUser({ username: 'quorvelcafe' }, world),
  twitterUser({ username: 'marabakes' }, world),
  instagram('', world, new URLSearchParams(), ''),
  instagram('', world, new URLSearchParams('next=2'), ''),
  googlePlus('', world, new URLSearchParams(), ''),
];

const definitions = await Promise.all(
  ['', ...Object.keys(extraScripts)].map((script) => shippedDefinition(script)),
);

// The ids of photos, videos and events are cut out first: `inArabic` keeps them as they are, so
// they would be reported.
test.each([
  ['definition', definitions.join('').replace(/<(photo|video|event)Id>[^<]*/g, '')],
  ['answers', answers.join()],
  ['profiles', profiles.join()],
])('Every text of the demo app has its Arabic twin: %s', (_, content) => {
  // In `{"name":"Nora"}` the lookahead drops `name`, as a colon follows its quote, and takes
  // `Nora`.
  const texts = inArabic(content).match(/(?<=[>"])[^<>"]+(?=<|"(?!:))/g) ?? [];
  const items = texts.flatMap((text) => text.split(',')).map((item) => item.trim());
  // One with several words or a capital is no address.
  const english = items.filter((item) => /\s[A-Za-z]|^[A-Z]\S*[a-z]/.test(item));
  expect(english.filter((item) => !SETTINGS.includes(item))).toEqual([]);
});
