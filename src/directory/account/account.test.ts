/*
 * Drives the directory through a simulated phone and checks sign-in, sign-out, bookmarks and the
 * profile. Each test starts the phone, stores or signs in a user, plans replies where the usual
 * ones won't do, and then presses and types as a user would. The results are read from three
 * places: the requests and host calls that went out, the screen, and `localStorage`. The order
 * matters, because opening the directory is what starts the confirmation, so the stored user and
 * the planned replies have to be there before.
 */
import { expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { repliesIn } from '../../../test/leftovers';
import { until } from '../../../test/phone';
import {
  alerted,
  back,
  CATEGORIES,
  detailName,
  draws,
  enter,
  enterSignedIn,
  hostCalls,
  LISTINGS,
  opens,
  pass,
  press,
  rowNames,
  sent,
  shown,
  startDirectory,
  storeUser,
} from '../../../test/rooms/directory';
import { choosePhoto, isBusy, level, noticed, type } from '../../../test/screens';
import { all, fieldValue } from '../../platform/elements';
import { call } from '../../platform/operations';
import { type PersistentKeys, persistent } from '../../platform/stores';
import { getService } from '../services';
import { DEFAULT_PICTURE, directoryUser } from './user';

const { email, password } = demoUser;
/**
 * The method that is asked tells which way a user was confirmed: the first takes a password, the
 * second serves users of Facebook.
 */
const [BY_PASSWORD, BY_FACEBOOK] = ['checkUserActiveStatusNew', 'checkUserActiveStatus'];
/**
 * These keys alone are what an earlier Facebook user leaves behind. `OF_FACEBOOK` adds the status
 * and the user id that make him the present user.
 */
const FACEBOOK = { fbUserLogin: 'FB', fbId: '99', fbUserEmailId: 'tomas@quorvel.example' };
const OF_FACEBOOK = { ...FACEBOOK, fromfacebookloginstatus: 'true', fooduserid: 'tomas@quorvel.example' };

/**
 * The menu is closed again before returning, since an open menu keeps a confirmed sign-in from
 * opening what has waited for it.
 */
function menuEntries(): string[] {
  call('menuShow');
  const entries = all('#menuservice .ui-menu-entry').map((entry) => entry.textContent);
  call('menuHide');
  return entries;
}

// Each row gives a name, the keys to store, and the user expected in the end. An empty user means
// that no confirmation may be asked for: in the row of the guest, the stored password belongs to
// another address than `fooduserid`, so it must not be sent.
test.each<[string, Partial<PersistentKeys>, string]>([
  ['who signed in last', { fooduserid: email.toUpperCase() }, email],
  ['a user after one of Facebook', FACEBOOK, email],
  ['a user of Facebook', OF_FACEBOOK, OF_FACEBOOK.fooduserid],
  [
    'one whose address Facebook writes otherwise',
    { ...OF_FACEBOOK, fbUserEmailId: 'Tomas@Quorvel.Example' },
    OF_FACEBOOK.fooduserid,
  ],
  ['one whose address Facebook keeps', { ...OF_FACEBOOK, fbUserEmailId: '' }, OF_FACEBOOK.fooduserid],
  ['a guest after a logout', { ...FACEBOOK, fooduserid: 'guest@x.example', isLogin: '1' }, ''],
  ['another user than the directory’s last', { fooduserid: 'guest@x.example', isLogin: email }, ''],
  ['nobody', { fooduserid: 'null' }, ''],
])('The directory confirms only the present user: %s', async (_, keys, user) => {
  const phone = startDirectory();
  storeUser();
  // Who keeps his address from Facebook is known by his id there.
  phone.plan({ method: BY_FACEBOOK, answer: FACEBOOK.fbUserEmailId });
  // Written after `storeUser`, so that a row's keys replace those of the stored user.
  for (const [key, value] of Object.entries(keys)) localStorage.setItem(key, String(value));
  await getService(0);
  await until('the user', () => directoryUser() === user && !isBusy());
  const asked = [BY_PASSWORD, BY_FACEBOOK].flatMap((method) => sent(phone, method));
  const known = 'fbUserEmailId' in keys && 'fromfacebookloginstatus' in keys ? keys.fbUserEmailId : user;
  // Both methods are counted together, so a user who was asked for twice, or in both ways, fails
  // here too.
  expect(asked.map(([first]) => first)).toEqual(user ? [`email=${known}`] : []);
});

test('A confirmed user gets her keys and the change of password', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  expect(sent(phone, BY_PASSWORD)).toEqual([
    [
      `email=${email}`,
      `password=${password}`,
      'appId=7',
      'authoStatus=',
      'tokenId=',
      'deviceType=',
      'profileId=',
    ],
  ]);
  // "My Location" is what `keepUser` stores for an account without an address.
  expect(localStorage).toMatchObject({
    ecomuserid: email,
    userName: demoUser.name,
    userLocation: 'My Location',
  });
  // The entry for the password appears because a confirmed password sets `globchangepass` to
  // "block".
  expect(menuEntries().slice(-2)).toEqual(['Change Password', 'Logout']);
});

test('A refused password signs nobody in and offers no change of password', async () => {
  const phone = startDirectory();
  storeUser(email, 'wrong');
  await enter();
  expect(await alerted(phone)).toContain('incorrect');
  expect([directoryUser(), menuEntries().slice(-2)]).toEqual(['', ['Bookmarks', 'LogIn/SignUp']]);
});

test('What is typed and where the list is scrolled stay when the user is confirmed', async () => {
  const phone = startDirectory();
  storeUser();
  // The reply is held back so that the typing below happens between the request and the
  // confirmation.
  phone.plan({ method: BY_PASSWORD, held: true });
  await enter();
  type({ txtSearch: 'kay' });
  // The element itself is kept, not its text: a list that was drawn anew would look the same, but
  // this node would no longer be connected.
  const first = shown('.directory-category')[0];
  phone.release();
  await until('the user', () => directoryUser());
  await repliesIn();
  // A single request for the categories shows that the list wasn't loaded a second time.
  expect([fieldValue('txtSearch'), first?.isConnected, sent(phone, CATEGORIES).length]).toEqual([
    'kay',
    true,
    1,
  ]);
});

test('A category that is tapped while the user is being confirmed opens', async () => {
  const phone = startDirectory();
  storeUser();
  phone.plan({ method: BY_PASSWORD, held: true });
  await enter();
  // The listings take 100 ms, so the confirmation released below arrives while they are still on
  // their way.
  phone.plan({ method: LISTINGS, delay: 100 });
  press('createDirSubDetailService');
  phone.release();
  await until('the listings', () => rowNames().length > 0 && !isBusy());
  // Leaves time for a late redraw, which would bring the level back from 2.
  await pass(300);
  expect([level(), rowNames().length > 0]).toEqual([2, true]);
});

test('A late confirmation neither calls the user back nor undoes a sign-out', async () => {
  const phone = startDirectory();
  storeUser();
  await enter();
  await until('the user', () => directoryUser() && !isBusy());
  phone.plan({ method: BY_PASSWORD, held: true, keep: true });
  // Not awaited, because the user has to move on to another screen before the reply comes.
  const late = call('checkServicelogin', email, password);
  await opens('createDirSubDetailService');
  phone.release();
  await late;
  expect([level(), isBusy()]).toEqual([2, false]);
  // The second round signs out while the confirmation is on its way. `checkServicelogin` then
  // finds another current user than at its start and drops the reply.
  const later = call('checkServicelogin', email, password);
  call('logoutCallBack_service', 2);
  await later;
  expect(directoryUser()).toBe('');
});

test('The sign-out asks first, and then also tells the host', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  Object.assign(phone.kept, { loginStatus: 'true', userStatus: 'true' });
  // The argument is the answer to the question: 1 leaves the user signed in, 2 signs him out.
  call('logoutCallBack_service', 1);
  expect(directoryUser()).toBe(email);
  call('loginService');
  phone.press('Yes');
  // The sign-out stores the text "null", not an absent key, so code that reads `fooduserid` has to
  // know both.
  await until('the sign-out', () => persistent.get('fooduserid') === 'null');
  expect([phone.kept.loginStatus, phone.kept.userStatus, persistent.get('userName')]).toEqual(['', '', '']);
  await draws(() => call('reqBookmarks'));
  expect(shown('.login-page')).toHaveLength(1);
});

test('A guest of food ordering is nobody here, and gets no other guest’s bookmarks', async () => {
  const phone = startDirectory();
  await enter();
  // "1" in `isLogin` stands for a guest, who has to meet the login page without any request for
  // bookmarks.
  persistent.set('isLogin', '1');
  await draws(() => call('reqBookmarks'));
  expect([shown('.login-page').length, sent(phone, 'directoryBookMark')]).toEqual([1, []]);
});

test('A bookmark is set once, listed after a search, kept in a file of its own, and taken away', async () => {
  const phone = startDirectory();
  // The cache file is named after the category. Bookmarks belong to none, so theirs ends up under
  // "null" and leaves the file of category 1 alone.
  const file = (id: string) =>
    phone.files.read(`/data/data/com.apps.quorvel/dir_cat_detail_${id}_pageNo1.xml`);
  await enterSignedIn();
  call('reqBookmarks');
  expect(await alerted(phone)).toContain('No Saved Bookmarks');
  await opens('createDirSubDetailService');
  await opens('createServiceDetail', 2);
  // Pressed twice on purpose: `sendOnce` has to let a single request through.
  press('saveBookMark');
  press('saveBookMark');
  await until('the mark', () => shown('.bookmark.on').length);
  // The first request is skipped because it was the one for the empty list above.
  expect(sent(phone, 'directoryBookMark').slice(1)).toEqual([
    ['appId=7', 'dirPageId=services_1_1', `userEmail=${email}`, 'pageId=103', 'catId=1', 'type=save'],
  ]);
  // The list underneath still holds the reply from before the bookmark, so the mark seen next
  // comes from the changes that `bookmarks.ts` remembers.
  await back();
  await opens('createServiceDetail', 2);
  expect(shown('.bookmark.on')).toHaveLength(1);

  type({ txtSearch: 'kayak' });
  await draws(() => call('txtSearchFunction'));
  await back();
  await draws(() => call('reqBookmarks'));
  expect(rowNames()).toEqual(['Oyster Shed']);
  await until('its file', () => file('null'));
  expect(file('1')).toContain('The Salt Plate');
  await opens('createServiceDetail');
  expect(detailName()).toBe('Oyster Shed');
  // Neither a refusal nor a failed request may take the mark away. The third press gets the usual
  // reply and does.
  phone.plan({ method: 'directoryDeleteBookMark', answer: 'no' });
  press('saveBookMark');
  expect(await alerted(phone)).toContain('Internet connectivity error');
  phone.plan({ method: 'directoryDeleteBookMark', status: 500 });
  press('saveBookMark');
  await noticed();
  expect(shown('.bookmark.on')).toHaveLength(1);
  press('saveBookMark');
  await until('no mark', () => shown('.bookmark.on').length === 0);
  // The list of bookmarks doesn't tell to which category each belongs.
  expect(sent(phone, 'directoryDeleteBookMark').at(-1)?.[4]).toBe('catId=');
  // The list below was asked for while the bookmark was set, and the one below that before.
  await back();
  await opens('createServiceDetail');
  expect(shown('.bookmark.on')).toHaveLength(0);
});

test('A saved profile keeps what was sent, and leaves a review that is being written by then', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  call('settingProfile');
  type({ settingName: 'Nora L.', settingLoc: 'Pier' });
  press('saveSettingProfile');
  press('saveSettingProfile');
  // The picture goes out as a full address, resolved against the page, although it is stored as a
  // relative path.
  expect(hostCalls(phone, 'SaveSettingProfileDirecotory')).toEqual([
    ['7', 'Nora L.', 'Pier', email, `${document.baseURI}images/hyper-local/vandor-pic.png`],
  ]);
  await back();
  await opens('createDirSubDetailService');
  await opens('showDataReview');
  type({ directoryComment: 'Fine' });
  // The host's answer is played by hand after the user has left the profile, so it has to store
  // the values without opening the directory over the review.
  call('successFormSaveProfile', 'success', 'new.png');
  expect(await alerted(phone)).toContain('Profile Updated Successfully');
  expect(localStorage).toMatchObject({
    userName: 'Nora L.',
    userLocation: 'Pier',
    local_imageURI: 'new.png',
  });
  await repliesIn();
  expect([level(), fieldValue('directoryComment')]).toEqual([3, 'Fine']);
});

test('A profile whose picture the service has already shows one that the package holds', async () => {
  const phone = startDirectory();
  await enterSignedIn();
  call('settingProfile');
  type({ settingName: 'Nora L.', settingLoc: 'Pier' });
  press('saveSettingProfile');
  // The directory opens again after the save and confirms the user anew, which would store the
  // account's picture. The failing reply keeps the value that the profile has written.
  phone.plan({ method: BY_PASSWORD, status: 500 });
  await draws(() => call('successFormSaveProfile', 'local_imageURI_exist'));
  expect(localStorage.local_imageURI).toBe('images/hyper-local/vandor-pic.png');
});

// The two rows also differ in how the profile is left: by its own button, which calls `setPic`,
// and by the phone's key, which relies on `whenLeft`.
test.each([
  ['Camera', /^file:\/\/\/upright.jpg$/, () => press('leaveDirectoryProfile')],
  ['Gallery', /profilePicture\/\d+\.jpg$/, back],
])(
  'A picture from the %s is shown and sent with the profile, and dropped when it is left unsaved',
  async (source, path, leave) => {
    const phone = startDirectory();
    phone.methods.CheckIamgeOrientation = () => 'file:///upright.jpg';
    await enterSignedIn();
    const before = persistent.get('local_imageURI');
    call('settingProfile');
    press('selectPhoto_Directory');
    phone.press(source);
    await choosePhoto();
    await until('the picture', () => persistent.get('local_imageURI') !== before);
    // The screen shows a blob or data address, while the host gets the path of the file.
    expect(shown('.directory-portrait img')[0]?.getAttribute('src')).toMatch(/^(blob|data):/);
    press('saveSettingProfile');
    expect(hostCalls(phone, 'SaveSettingProfileDirecotory')[0]?.[4]).toMatch(path);
    await leave();
    expect(persistent.get('local_imageURI')).toBe(before);
  },
);

test('A profile that is saved after its user has signed out leaves nothing of it on the phone', async () => {
  startDirectory();
  await enterSignedIn();
  call('settingProfile');
  type({ settingName: 'Nora L.' });
  press('saveSettingProfile');
  // The user is gone before the answer comes, so he no longer matches the one in `sent` and
  // nothing of the profile is stored.
  call('logoutCallBack_service', 2);
  await draws(() => call('successFormSaveProfile', 'success', 'new.png'));
  expect(localStorage).toMatchObject({ userName: '', local_imageURI: DEFAULT_PICTURE });
});
