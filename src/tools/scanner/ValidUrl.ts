import { expose } from '../../platform/operations';

declare module '../../platform/operations' {
  interface Operations {
    ValidUrl: typeof ValidUrl;
  }
}

/** Whether the whole of a scanned text is the address of a website, with or without its scheme. */
export const ValidUrl = (text: string): boolean => ADDRESS.test(text);

// A code can hold thousands of characters. No piece can match a text in two ways, so the test never tries combinations.
const LABEL = /[a-z\d]+(?:-+[a-z\d]+)*/.source;
const HOST = `(?:${LABEL}\\.)+[a-z]{2,}|(?:\\d{1,3}\\.){3}\\d{1,3}`;
const REST = /(?::\d+)?(?:\/[-\w%.~+/]*)?(?:\?[-\w;&%.~+=]*)?(?:#[-\w]*)?/.source;
const ADDRESS = new RegExp(`^(?:https?://)?(?:${HOST})${REST}$`, 'i');

expose({ ValidUrl });
