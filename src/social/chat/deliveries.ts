/** What the database delivers to the room screen. */
import { hideBusyAfter } from '../../platform/busy';
import { byId } from '../../platform/elements';
import { words } from '../../platform/json';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { referenceTo, subscribe } from '../../platform/outside/realtime';
import { keptText } from '../../platform/stores';
import { avatar, foldedText } from '../../ui';
import { chat, DEFAULT_USER, type RoomMessage } from './state';

declare module '../../platform/operations' {
  interface Operations {
    listenToRoom: typeof listenToRoom;
    displayChatMessage: typeof displayChatMessage;
  }
}

/** Ends the wait for a subscription, or the subscription itself. */
let silence = (): void => {};

/** For a room screen that is about to be drawn. The timer outlasts a short visit to the profile editor. */
export function listenSoon(): void {
  silence();
  chat.subscription = 'awaited';
  const timer = setTimeout(listenToRoom, 1000);
  silence = () => clearTimeout(timer);
}

export function listenToRoom(): void {
  silence();
  silence = () => {};
  if (!Number(keptText('messageCounter'))) endWait(10);
  try {
    if (!chat.myDataRef || String(chat.myDataRef) !== chat.roomAddress) {
      chat.myDataRef = referenceTo(chat.roomAddress);
    }
    silence = subscribe(chat.myDataRef, receiver());
    chat.subscription = 'running';
    addEventListener('resize', scrollToEndSoon);
  } catch (error) {
    console.warn(`No messages of this room: ${error}`);
    chat.subscription = 'failed';
    endWait(10);
  }
}

/** Takes the messages for the list that stands now. One that comes twice in a row is drawn once. */
function receiver(): (value: unknown) => void {
  const list = messageList();
  let [lastname, lasttext, lastimageurl, lastTime] = ['', '', '', 0];
  return (value) => {
    endWait(1000);
    const { name, text, image, id, chatID } = messageIn(value);
    if (name === lastname && text === lasttext && image === lastimageurl && chatID === lastTime) return;
    [lastname, lasttext, lastimageurl, lastTime] = [name, text, image, chatID];
    setTimeout(() => {
      if (!list?.isConnected || (isOwn(id) && refused.has(chatID))) return;
      const picture = isOwn(id) ? (byId('updatepic')?.getAttribute('src') ?? '') : image;
      displayChatMessage(name, text, picture, id, chatID);
    }, 10);
  };
}

/** Anybody can write anything into a room. */
function messageIn(value: unknown): RoomMessage {
  const child: Partial<Record<keyof RoomMessage, unknown>> = Object(value);
  return {
    name: words(child.name),
    text: words(child.text),
    image: words(child.image),
    id: words(child.id),
    chatID: Number(words(child.chatID)) || 0,
  };
}

function displayChatMessage(
  name: string,
  text: string,
  image: string,
  id: string,
  chatID = Date.now(),
): void {
  // Another's message may have taken the turn of one that was sent from here.
  const isAwaited = isOwn(id) && awaited.delete(chatID);
  // On a slow line the history comes after the first message that is sent.
  const isNew = chatID >= chat.openedAt;
  if (!text || (chat.IsMessageSent === 'false' && isOwn(id) && isNew && !isAwaited)) return;
  if (chat.IsMessageSent === 'true') chat.IsMessageSent = 'false';
  const bubble = html`<div class="chat-message ${isOwn(id) ? 'own' : 'other'}" data-sent="${chatID}">${avatar(image || DEFAULT_USER, { name })}
<div class="chat-bubble">${foldedText(text)}<bdi class="ui-clamp">${name}</bdi></div></div>`;
  const list = messageList();
  if (!isNew && early?.isConnected) aboveEarly(bubble);
  else list?.insertAdjacentHTML('beforeend', bubble.toString());
  if (isNew && list?.childElementCount === 1) early = list.firstElementChild;
  scrollToEndSoon();
}

/** The message that was sent before the history has come. */
let early: Element | null = null;

/** For the history, which comes in one rush. Afterwards the clock of another phone may only be slow. */
function aboveEarly(bubble: Markup): void {
  const present = early;
  present?.insertAdjacentHTML('beforebegin', bubble.toString());
  setTimeout(() => {
    if (early === present) early = null;
  }, 1000);
}

/** Own messages that have been sent and not drawn yet, by their `chatID`. */
const awaited = new Set<number>();

export const awaitDelivery = (chatID: number): void => void awaited.add(chatID);

/** Own messages that the database didn't take, by their `chatID`. */
const refused = new Set<number>();

/** A client may deliver a phone's own message before the database has it; refused, it must not stand there as sent. */
export function withdraw(chatID: number): void {
  refused.add(chatID);
  messageList()?.querySelector(`.own[data-sent="${chatID}"]`)?.remove();
}

let scrolling: ReturnType<typeof setTimeout> | undefined;

/** A room's history comes in one rush, and the page is measured once for all of it. Also when the keyboard opens. */
function scrollToEndSoon(): void {
  clearTimeout(scrolling);
  scrolling = setTimeout(() => {
    const page = messageList()?.closest('.page');
    const scrollHeightValue = page?.scrollHeight ?? 0;
    page?.scrollTo(0, scrollHeightValue);
  }, 10);
}

/** On any other screen the overlay is that screen's, and may guard a payment. */
function endWait(after: number): void {
  if (messageList()?.closest('.page.shown')) hideBusyAfter(after);
}

const messageList = () => document.getElementById('quorvel-chat');
const isOwn = (id: string): boolean => id === keptText('deviceUUID');

expose({ listenToRoom, displayChatMessage });
