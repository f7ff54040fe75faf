/** The way from a tap on a room to its screen. */

import { text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { byId, hide } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { onSlideMenu, onTabBar } from '../../shell/layout';
import { hideTabBarHere } from '../../shell/navigation/tabBar';
import { forgetScreensBelow } from '../../shell/navigation/way';
import { pageSection } from '../../shell/pageTypes';
import { button, screen } from '../../ui';
import { listenSoon } from './deliveries';
import './sending';
import { chat, DEFAULT_USER, isSingleEntry, ownPicture, screenName } from './state';

declare module '../../platform/operations' {
  interface Operations {
    getChatRooms: typeof getChatRooms;
    openChatRoom: typeof openChatRoom;
    documentHeight: typeof documentHeight;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "true" once a chat room was opened. No screen goes by it. */
    chatRoom: string;
  }
}

export const roomNames = (section: Element | null): string[] => textIn(section, 'chatRooms').split(',');

/** A tap on a room. Whoever has no name yet is asked for one first. */
function getChatRooms(index: number | string, position: number | string): void {
  if (!roomNames(pageSection('chatroom', index))[Number(position)]?.trim()) return;
  toaster.showAndHideAdView('false');
  chat.myDataRef = '';
  chat.roomAddress = '';
  session.set('chatRoom', 'true');
  session.set('indexValue', String(index));
  session.set('chatPageIndex', String(position));
  if (screenName()) call('openRoomsList', false);
  else call('editProfilePicture', true);
}

export function openChosenRoom(): void {
  const section = pageSection('chatroom', session.get('indexValue') ?? '');
  session.set('baseurl', textIn(section, 'chatRoomUrl'));
  openChatRoom(roomNames(section)[Number(session.get('chatPageIndex'))] ?? '');
}

function openChatRoom(roomName: string): void {
  if (!roomName.trim()) return;
  chat.IsMessageSent = 'FromRoom';
  chat.openedAt = Date.now();
  chat.roomAddress = `${session.get('baseurl')}/${roomName.trim()}`;
  listenSoon();
  appendHtml(roomScreen(), 15, roomLevel());
  // No list lies below a single room, but the spent profile screen.
  if (isSingleEntry() && onTabBar()) forgetScreensBelow();
  if (onTabBar() || onSlideMenu()) documentHeight();
  // The button of the live chat would lie on "send". The next page that is opened brings it back.
  hide('chatZopim');
  byId('messageInput')?.focus({ preventScroll: true });
}

/** Without its tab bar the app needs a level that the back key can return to. */
export const roomLevel = (): number => (isSingleEntry() && !onTabBar() ? 1 : 2);

function roomScreen(): Markup {
  const footer = html`<button type="button" class="chat-me" aria-label="${text.update_chat}" ${tap('editProfilePicture', false)}>
<img id="updatepic" src="${ownPicture() || DEFAULT_USER}" alt=""></button>
<input id="messageInput" type="text" dir="auto" autocomplete="off" aria-label="${text.message_chat}" placeholder="${text.message_chat}">
${button({ label: text.send_chat, tap: tap('sendMessage'), compact: true })}`;
  return screen(
    { classes: 'chat-screen chat-room', bottom: footer },
    html`<div id="quorvel-chat" role="log"></div>`,
  );
}

/** Gives a room the place of the tab bar, for as long as the user stays. */
function documentHeight(): void {
  hideTabBarHere();
}

expose({ getChatRooms, openChatRoom, documentHeight });
