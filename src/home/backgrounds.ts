import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    backgroundCalling: typeof backgroundCalling;
  }
}

/** Sets the app's background from the app definition. */
export function setAppBackgroundColorOrImage(): void {}

/** The background value that fits the host's size class. */
export const Setbackground_Img = (_sizeClass: string): string => '';

/** Draws the background for the terms page and for a failed launch. */
export function backgroundCalling(): void {}

expose({ backgroundCalling });
