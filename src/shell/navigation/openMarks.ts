import { persistent } from '../../platform/stores';
import type { PageType } from '../pageTypes';

/** By page type. Hosts and owners' markup read these marks, and no code here does. */
const MARKS = {
  about: 'ABOUTFLAG',
  callme: 'CALLMEFLAG',
  contact: 'CONTACTFLAG',
  ecommerce: 'ecomOpen',
  foodordering: 'foododring',
  formbuilder: 'FORMBUILDERFLAG',
  news: 'newsOpen',
  services: 'directoryOpen',
  socialnetwork: 'SOCIALFLAG',
  website: 'WEBSITEFLAG',
} as const satisfies { [type in PageType]?: string };

declare module '../../platform/stores' {
  /** Each is "true" while a screen of its page type is in view. */
  interface PersistentKeys extends Record<(typeof MARKS)[keyof typeof MARKS], string> {}
}

export function markOpenPage(openType: string | undefined): void {
  for (const [type, mark] of Object.entries(MARKS)) {
    const isOpen = String(type === openType);
    if (persistent.get(mark) !== isOpen) persistent.set(mark, isOpen);
  }
}
