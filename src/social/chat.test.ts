/*
 * Drives the chat page, its rooms and its profile screens through their operations on a simulated
 * phone, then checks bubbles, stored keys, dialogs and requests. start supplies the definition and
 * the user, while database installs a realtime client in memory and fake timers. enter and send
 * call an operation and then move the clock past the delays in the room's code, so bubbles can be
 * read directly afterwards. Real timers and an absent client are restored after each test.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { type Phone, startPhone, until } from '../../test/phone';
import { clearSessionKeys } from '../accounts/formerUser';
import { holdBusy } from '../platform/busy';
import { all, byId } from '../platform/elements';
import { html } from '../platform/markup';
import { call } from '../platform/operations';
import type { Reference } from '../platform/outside/realtime';
import { settings } from '../platform/settings';
import { persistent, session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import './chat';
import { chat } from './chat/state';

/**
 * Splitting at the commas gives "Table", " Bakers " and an empty name. The tile keeps the spaces,
 * the address uses the trimmed name, and the empty one gets no tile.
 */
const ROOMS = '<chatRoomUrl>db://cafe</chatRoomUrl><chatRooms>Table, Bakers ,</chatRooms>';
/**
 * Starts with "/" as a path would, yet fits the pattern for Base64 text in pendingPicture, so it
 * counts as a picture waiting to be sent.
 */
const JPEG = '/9j/4AAQ+w==';

afterEach(() => {
  vi.useRealTimers();
  window.quorvelRealtime = undefined;
});

/**
 * An empty userName makes a first visit. The markup in AppName shows whether the name is escaped
 * where it is printed.
 */
function start(section = ROOMS, userName = 'Nora'): Phone {
  const phone = startPhone({ definition: `<chat indexval="0">${section}</chat>` });
  persistent.set('deviceUUID', 'mine');
  persistent.set('userName', userName);
  persistent.set('AppName', 'Tea <b>');
  return phone;
}

/** A database whose client can't end a subscription, and a clock that the test moves. */
function database(rooms: Record<string, unknown[]> = {}) {
  vi.useFakeTimers();
  const listeners: [string, (child: { value: unknown }) => void][] = [];
  const add = (address: string, value: unknown) => {
    rooms[address] = [...(rooms[address] ?? []), value];
    // Listeners are never taken off the list, so a room that was left still gets its deliveries,
    // and the code under test has to ignore them.
    for (const [at, added] of listeners) if (at === address) added({ value });
  };
  window.quorvelRealtime = {
    reference: (address) => ({
      toString: () => address,
      onChildAdded(added) {
        listeners.push([address, added]);
        // Children already stored are replayed while subscribing, which is how a room's history
        // arrives.
        for (const value of rooms[address] ?? []) added({ value });
        return undefined;
      },
      // The record reaches the listeners before the promise settles, so a phone hears its own
      // message before it knows that the message was taken.
      append: async (record) => add(address, record),
    }),
  };
  return { rooms, add };
}

/**
 * A chatID of 1 lies far before the time at which the room was opened, so such a message counts as
 * history.
 */
const said = (text: string, id = 'theirs', chatID = 1) => ({ name: 'Mara', text, image: '', id, chatID });
const bubbles = () =>
  all('.chat-message').map((one) => `${one.classList[1]} ${one.querySelector('p')?.textContent}`);
const box = (id: string) => byId<HTMLInputElement>(id)!;

function enter(position: number): void {
  call('getChatRooms', 0, position);
  // Listening starts after 1000 ms and a delivered message is drawn 10 ms later, so the history
  // stands at 1010.
  vi.advanceTimersByTime(1020);
}

function send(message: string): void {
  box('messageInput').value = message;
  call('sendMessage');
  vi.advanceTimersByTime(20);
}

test('The page lists the rooms before the apps, and only Skype gets a user', () => {
  const phone = start(`${ROOMS}<whatsappName>Write</whatsappName><skypeName>cafe.1</skypeName>`);
  call('getChat', 0);
  const tiles = all('.audio_list');
  expect(tiles.map((tile) => tile.querySelector('span')?.textContent)).toEqual([
    'Table',
    ' Bakers ',
    'cafe.1',
    'Write',
  ]);
  // The first two tiles are rooms. Skype comes before WhatsApp because the order of APPS decides,
  // not that of the definition.
  for (const tile of tiles.slice(2)) tile.click();
  expect(phone.calls.map(({ name, args }) => [name, ...args])).toEqual([
    ['openChat', 'skype', 'cafe.1'],
    ['openChat', 'whatsapp', ''],
  ]);
  expect(session.get('pageLevel')).toBe('1');
});

test('A live chat without a host to go to is no entry', () => {
  start('<zopimChatName>Ask</zopimChatName><whatsappName>Write</whatsappName><skypeName>cafe.1</skypeName>');
  const { chatWidgetHost } = settings;
  // The settings object is shared between tests, so the host is put back even when an expectation
  // fails.
  onTestFinished(() => void Object.assign(settings, { chatWidgetHost }));
  settings.chatWidgetHost = '';
  call('getChat', 0);
  expect(all('.audio_list').map((tile) => tile.textContent?.trim())).toEqual(['cafe.1', 'Write']);
});

test('A live chat that is the only entry opens on the first level', async () => {
  // Room "A" has no chatRoomUrl and therefore yields no tile, which leaves the live chat as the
  // single entry.
  const phone = start('<chatRooms>A</chatRooms><zopimChatName>Ask</zopimChatName><zopimChat>k1</zopimChat>');
  call('getChat', 0);
  const query = `key=k1&mid=${settings.chatWidgetVisitor}&lang=pt&hostname=&api_calls=%5B%5D`;
  await until('the widget', () =>
    phone.requests().some((one) => one.includes(`/widget/livechat.html?${query}`)),
  );
  expect(session.get('pageLevel')).toBe('1');
});

test('A room shows its history as text, and sends only once it is listened to', () => {
  start();
  // Five children make two bubbles: the second is an exact repeat of the first, and null and the
  // empty text have nothing to show.
  const history = [said('<img src=x>'), said('<img src=x>'), null, said(''), said('old', 'mine')];
  const { rooms, add } = database({ 'db://cafe/Bakers': history });
  call('getChatRooms', 0, 1);
  send(' hello ');
  expect(box('messageInput').value).toBe(' hello ');
  vi.advanceTimersByTime(1020);
  send(' hello ');
  send('hello');
  // It bears this phone's id and a fresh time but was not sent from this screen, so no delivery is
  // awaited for it and it gets no bubble.
  add('db://cafe/Bakers', said('once more', 'mine', Date.now()));
  add('db://cafe/Bakers', said('hi'));
  vi.advanceTimersByTime(20);
  expect(bubbles()).toEqual(['other <img src=x>', 'own old', 'own hello', 'own hello', 'other hi']);
  // Index 5 is the first message after the five of the history. Its text has lost the spaces that
  // were typed around it.
  expect(rooms['db://cafe/Bakers']?.[5]).toEqual({
    name: 'Nora',
    text: 'hello',
    image: '',
    id: 'mine',
    chatID: expect.any(Number),
  });
});

test('A history that comes after the first message is shown whole, above it', () => {
  start();
  const { add } = database();
  enter(0);
  send('hello');
  // The first and third are identical, but only a repeat that follows directly is dropped, so all
  // three appear, in order, above "hello".
  for (const id of ['mine', 'theirs', 'mine']) add('db://cafe/Table', said(`old ${id}`, id));
  vi.advanceTimersByTime(20);
  expect(bubbles()).toEqual(['own old mine', 'other old theirs', 'own old mine', 'own hello']);
});

test('The same words show twice though the clock gives them the same time', () => {
  start();
  database();
  enter(0);
  for (const _ of [1, 2]) {
    // The clock is set back before each sending. The receiver drops a direct repeat with an equal
    // chatID, so both bubbles appear only if the two numbers differ.
    vi.setSystemTime(new Date(2024, 2, 5));
    send('hello');
  }
  expect(bubbles()).toEqual(['own hello', 'own hello']);
});

test("An own message shows also when another's comes just before it", () => {
  start();
  const { add } = database();
  enter(1);
  add('db://cafe/Bakers', said('hi'));
  // "hi" is still waiting out its 10 ms here. It is drawn first and resets IsMessageSent, so
  // "hello" has to be recognised by its awaited chatID.
  send('hello');
  expect(bubbles()).toEqual(['other hi', 'own hello']);
});

test('An earlier room is silent, and a room of one message shows it again', () => {
  start();
  const { add } = database({ 'db://cafe/Table': [said('only')] });
  enter(0);
  // The second visit gets a receiver that remembers no last message, so the same single child is
  // drawn again in the new list.
  enter(0);
  expect(bubbles()).toEqual(['other only']);
  // The clock stands still, so this message is waiting to be drawn when the next room replaces its
  // list.
  add('db://cafe/Table', said('on its way'));
  enter(1);
  add('db://cafe/Table', said('elsewhere'));
  vi.advanceTimersByTime(20);
  expect(bubbles()).toEqual([]);
});

test('A delivery leaves the overlay of another screen alone', () => {
  start();
  const { add } = database({ 'db://cafe/Table': [said('first')] });
  enter(0);
  appendHtml(html`Pay`, 2, 2);
  const release = holdBusy();
  add('db://cafe/Table', said('second'));
  // Longer than the 1000 ms after which a delivery would end the wait if the room were still the
  // shown page.
  vi.advanceTimersByTime(2000);
  expect(all('.quorvel-loader')[0]?.hidden).toBe(false);
  release();
});

test('Without a client the text stays, and the room fills once the client has come', () => {
  start();
  vi.useFakeTimers();
  enter(0);
  send('hello');
  expect([box('messageInput').value, all('.ui-toast').length]).toEqual(['hello', 1]);
  // The room has already given up listening. Only sendings follow, so "late" can appear only if
  // one of them starts it again.
  database({ 'db://cafe/Table': [said('late')] });
  send('hello');
  send('hello');
  expect(bubbles()).toEqual(['other late', 'own hello']);
});

// At 0 ms the refusal precedes the drawing, which must then not happen; at 500 ms the bubble
// already stands and has to be removed.
test.each([0, 500])('A message refused after %i ms leaves the room and returns to its box', async (delay) => {
  start();
  database();
  enter(0);
  const room = chat.myDataRef as Reference;
  const echo = room.append;
  // Replaced after entering, since getChatRooms clears myDataRef. The echo still delivers the
  // record although the promise is refused later.
  room.append = (record) => {
    echo(record);
    return new Promise((_, refuse) => setTimeout(refuse, delay));
  };
  box('messageInput').value = 'hello';
  call('sendMessage');
  await vi.advanceTimersByTimeAsync(600);
  expect([bubbles(), box('messageInput').value, all('.ui-toast').length]).toEqual([[], 'hello', 1]);
});

test("After a logout the next user doesn't go by the former one's picture", async () => {
  const phone = start();
  persistent.set('Image_url', 'nora.jpg');
  // Leaves a picture waiting to be sent beside the stored address, so both have to be gone for the
  // next user.
  call('win_image_lib', JPEG);
  clearSessionKeys();
  call('getChatRooms', 0, 0);
  expect(byId('set_chat_pic')?.hidden).toBe(true);
  box('userName').value = 'Sean';
  await call('openRoomsList', true);
  expect(phone.received()).toEqual([]);
});

test("Beside a tab bar, back from a page's only room leads home, not to the spent profile screen", async () => {
  start('<chatRoomUrl>db://cafe</chatRoomUrl><chatRooms>Table</chatRooms>', '');
  // With a tab bar the room lies on level 2 above the profile on level 1, so going back would
  // reach the profile if it were not forgotten.
  persistent.set('layout', 'bottom');
  call('getChat', 0);
  await until('the profile', () => box('userName'));
  box('userName').value = 'Sean';
  call('AcceptLicence');
  call('onBackKeyDown');
  expect(session.get('pageLevel')).toBe('0');
});

test('The first visit asks for a name and the agreement, and sends the picture', async () => {
  const phone = start(ROOMS, '');
  call('getChatRooms', 0, 0);
  await call('openRoomsList', true);
  expect(phone.dialogs().join()).toContain('Name field cannot be left blank');
  phone.press('OK');
  box('userName').value = 'Sean';
  call('win_image_lib', JPEG);
  await call('openRoomsList', true);
  const [upload] = phone.received();
  expect(upload?.fields).toEqual([
    ['image', JPEG],
    ['uuid', 'mine'],
  ]);
  expect(upload?.body).toContain('/services/social-soap#uploadpic');
  const [terms] = all('.agreement:not([hidden])');
  // 35 pieces mean that the name stands 34 times in the agreement, with "<b>" as plain text.
  expect(terms?.textContent?.split('Tea <b>')).toHaveLength(35);
  call('DeclineLicence');
  expect([terms?.hidden, persistent.get('userName')]).toEqual([true, '']);
  call('AcceptLicence');
  expect([persistent.get('userName'), persistent.get('EulaAcceptChat')]).toEqual(['Sean', 'Done']);
  expect(box('updatepic').src).toMatch(/\/media\/chatroom\/mine\.jpg$/);
  // A checkout writes the name of its bill.
  persistent.set('userName', 'Sean Patrick Doyle');
  // The shared key was overwritten just before, so the editor must take the chat's name from
  // elsewhere.
  call('editProfilePicture', false);
  expect(box('userName').value).toBe('Sean');
});

// The columns are the case, the pending value, the status of the upload and the address kept
// afterwards. The path in the third row contains "-" and ".", so it is not taken for a picture and
// nothing is uploaded.
test.each([
  ['a new picture', JPEG, undefined, /mine\.jpg\?\d+$/],
  ['a lost picture', JPEG, 500, /^old\.jpg$/],
  ["another module's path", 'images/hyper-local/vandor-pic.png', undefined, /^NoImage$/],
])('The editor returns to the room after %s', async (_, pending, status, picture) => {
  const phone = start();
  if (status) phone.plan({ method: 'uploadpic', status });
  persistent.set('Image_url', 'old.jpg');
  persistent.set('local_imageURI', pending);
  call('getChatRooms', 0, 0);
  byId('updatepic')?.click();
  expect(byId('set_chat_pic')?.getAttribute('src')).toBe(
    pending === JPEG ? `data:image/jpeg;base64,${JPEG}` : 'old.jpg',
  );
  box('userName').value = 'Nora B';
  await call('UpdateProfilePic');
  await until('the room', () => document.querySelector('.shown #quorvel-chat'));
  expect([persistent.get('userName'), persistent.get('Image_url')]).toEqual([
    'Nora B',
    expect.stringMatching(picture),
  ]);
});

test('A picture that arrives after the user has gone on opens no room', async () => {
  start();
  persistent.set('local_imageURI', JPEG);
  call('getChatRooms', 0, 0);
  byId('updatepic')?.click();
  // Not awaited yet, so that the menu opens while the upload is under way. The address is still
  // kept, but the room stays closed.
  const saving = call('UpdateProfilePic');
  appendHtml(html`<p id="menu">Menu</p>`, 2, 2);
  await saving;
  expect([all('.shown #menu').length, persistent.get('Image_url')]).toEqual([
    1,
    expect.stringContaining('mine.jpg'),
  ]);
});
