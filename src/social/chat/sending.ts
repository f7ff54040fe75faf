import { byId } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { append, type Reference } from '../../platform/outside/realtime';
import { keptText, persistent } from '../../platform/stores';
import { tellLost } from '../../ui/tellLost';
import { awaitDelivery, listenToRoom, withdraw } from './deliveries';
import { chat, ownPicture, type RoomMessage, screenName } from './state';

declare module '../../platform/operations' {
  interface Operations {
    sendMessage: typeof sendMessage;
  }
}

let messageCounter = 0;
let lastSent = 0;

/** The tap on "send". The message is drawn when the database delivers it back. */
function sendMessage(): void {
  persistent.set('messageCounter', String(messageCounter++));
  const box = byId<HTMLInputElement>('messageInput');
  box?.focus({ preventScroll: true });
  if (!box?.value.trim()) return;
  // Before the room is listened to, the text stays: its first old message would take this one's turn to be drawn.
  if (chat.subscription === 'running' && chat.myDataRef) send(chat.myDataRef, box);
  else if (chat.subscription === 'failed') tryAgain();
}

function send(room: Reference, box: HTMLInputElement): void {
  lastSent = Math.max(Date.now(), lastSent + 1);
  const message: RoomMessage = {
    name: screenName(),
    text: box.value.trim(),
    image: ownPicture(),
    id: keptText('deviceUUID'),
    chatID: lastSent,
  };
  box.value = '';
  chat.IsMessageSent = 'true';
  awaitDelivery(message.chatID);
  append(room, message).catch((error) => {
    withdraw(message.chatID);
    box.value = `${message.text} ${box.value}`.trim();
    tellLost(error);
  });
}

/** On a slow network the client may have come since the room was opened. */
function tryAgain(): void {
  listenToRoom();
  if (chat.subscription === 'failed') tellLost('The room is not listened to');
}

expose({ sendMessage });
