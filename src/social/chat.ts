/** The chat page: the app's own rooms, outside chat apps and the live chat. */

import { openWebPage } from '../pages/openWebPage';
import { givenIn, textIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { settings } from '../platform/settings';
import { type Link, showLinks } from '../shell/links/linkList';
import { keepWithPage } from '../shell/navigation/keptValues';
import { pageSection } from '../shell/pageTypes';
import './chat/profile';
import { roomNames } from './chat/rooms';

declare module '../platform/operations' {
  interface Operations {
    openChatOptions: typeof openChatOptions;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Starts a chat app; only Skype gets a user. */
    openChat(type: string, user: string): void;
  }
}

/**
 * The order here is the order of the tiles. Each word is also the stem of its definition fields:
 * "skype" reads skypeName and skypeIcon.
 */
const APPS = ['skype', 'wechat', 'whatsapp', 'snapchat', 'linechat', 'location', 'zopimChat'];
const ANY_ICON = 'icon-chat';

/** Of the chat page that was opened last. */
const opened = { section: null as Element | null, skypeUser: '' };
keepWithPage(opened);

function getChat(index: number): void {
  const section = pageSection('chatroom', index);
  // The object is filled rather than replaced, because keepWithPage was given this very object. It
  // has to happen before the links are built, as both lists read the section from it.
  Object.assign(opened, { section, skypeUser: textIn(section, 'skypeName') });
  showLinks([...roomLinks(index), ...appLinks()], { tile: 'audio_list', singleAfter: 10, marksSingle: true });
}

function roomLinks(index: number): Link[] {
  const { section } = opened;
  if (!givenIn(section, 'chatRoomUrl')) return [];
  const icons = textIn(section, 'chatRoomImage').split(',');
  // Empty names are dropped only after numbering. "Table,,Bakers" gives positions 0 and 2, which
  // pick the matching icons and which getChatRooms looks up in the same unfiltered list.
  return roomNames(section).flatMap((label, position) =>
    label.trim()
      ? { icon: icons[position]?.trim() || ANY_ICON, label, open: () => ['getChatRooms', index, position] }
      : [],
  );
}

/** The live chat has nowhere to go until the operator has set its host. */
const appLinks = (): Link[] =>
  APPS.filter(
    (type) =>
      textIn(opened.section, `${type}Name`).trim() && (type !== 'zopimChat' || settings.chatWidgetHost),
  ).map((type) => ({
    icon: givenIn(opened.section, `${type}Icon`) ?? ANY_ICON,
    label: textIn(opened.section, `${type}Name`),
    open: () => ['openChatOptions', type],
  }));

function openChatOptions(type: string): void {
  // Lower case serves the comparisons alone; the host receives the type as it was passed.
  const app = type.toLowerCase();
  if (app === 'zopimchat') openWebPage(widgetAddress());
  else toaster.openChat(type, app === 'skype' ? opened.skypeUser : '');
}

/**
 * The key comes from the section opened last, so getChat must have run before.
 */
const widgetAddress = (): string =>
  `https://${settings.chatWidgetHost}/widget/livechat.html?key=${textIn(opened.section, 'zopimChat')}` +
  `&mid=${settings.chatWidgetVisitor}&lang=pt&hostname=&api_calls=%5B%5D`;

expose({ getChat, openChatOptions });
