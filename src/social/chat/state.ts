import type { Reference } from '../../platform/outside/realtime';
import { keptText, persistent, session } from '../../platform/stores';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The address of the user's picture in the chat rooms, or "NoImage". */
    Image_url: string;
    /** The name that the user has chosen for the rooms. */
    chatScreenName: string;
    EulaAcceptChat: string;
    /** The taps on "send" in a run of the app, before the last one. */
    messageCounter: string;
  }
  interface SessionKeys {
    /** The `indexval` of the page that is open. */
    indexValue: string;
    /** The position of the chosen room among those of the chat page. */
    chatPageIndex: string;
    /** The location in the database under which the rooms lie. */
    baseurl: string;
  }
}

/** A child of a room's location. Other phones read it, so its fields stay as they are. */
export interface RoomMessage {
  name: string;
  text: string;
  image: string;
  /** The sender's device. */
  id: string;
  /** When it was sent, in milliseconds; no two messages of a device share it. */
  chatID: number;
}

interface ChatState {
  roomAddress: string;
  myDataRef: Reference | '';
  /** Of the room screen that was drawn last. */
  subscription: 'awaited' | 'running' | 'failed';
  /** When its screen was drawn (ms). */
  openedAt: number;
  /** Whose messages are drawn: everybody's; the next one, whoever sent it; those of other devices, and older ones. */
  IsMessageSent: 'FromRoom' | 'true' | 'false';
}

export const chat: ChatState = {
  roomAddress: '',
  myDataRef: '',
  subscription: 'awaited',
  openedAt: 0,
  IsMessageSent: 'FromRoom',
};

export const DEFAULT_USER = 'images/chat/default-user.png';

/** A checkout or a sign-in writes the customer's real name over `userName`; strangers go on seeing the chosen one. */
export const screenName = (): string => keptText('chatScreenName') || keptText('userName');

export function keepScreenName(name: string): void {
  for (const key of ['userName', 'chatScreenName'] as const) persistent.set(key, name);
}

/** Empty when the user has none. */
export const ownPicture = (): string => (keptText('Image_url') === 'NoImage' ? '' : keptText('Image_url'));

/** A page of one entry has no list, and its screens stand one level lower. */
export const isSingleEntry = (): boolean => session.get('singlePage') === 'true';
