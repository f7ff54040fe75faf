import { text } from '../catalogue/quorvel_language';
import { hideBusy } from '../platform/busy';
import { nativeAlert } from '../platform/dialogs';
import { connectionType } from '../platform/network';
import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    alertPopUp: typeof alertPopUp;
    checkNetworkConnection: typeof checkNetworkConnection;
    alertDismissed: typeof alertDismissed;
    fail: typeof fail;
    captureError: typeof fail;
    errorFn: typeof errorFn;
  }
}

/** An alert with an OK button; the overlay of `showBusy` goes at once, whoever had put it up. */
export function alertPopUp(heading: unknown, message: unknown): void {
  nativeAlert(String(message), String(heading), text.ookk_code, alertDismissed);
  hideBusy();
}

/**
 * A request has failed; nobody shall take what it was for as done. Without a network the words are those of every step that
 * finds none, so that one tap brings one alert.
 */
export function tellNoAnswer(): void {
  if (checkNetworkConnection()) alertPopUp(text.aalert_code, text.ccheckyournternetonnectioagain_code);
}

/** 1 when the device has a connection, else 0, which is announced unless the argument is a text. */
export function checkNetworkConnection(silent?: string): 0 | 1 {
  if (connectionType() !== 'none') return 1;
  if (!silent) alertPopUp(text.nointerbnconnection_code, text.yyoumustbeconnectedinternet_code);
  return 0;
}

/** The dismissal step of nearly every alert. */
export function alertDismissed(): void {
  hideBusy();
}

/** The failure step of requests that end silently. */
export function fail(): void {}

/** The failure step of uploads that end without a message. The error names the address, never what was sent. */
export function errorFn(error?: unknown): void {
  hideBusy();
  console.warn(`An upload has failed: ${error}`);
}

expose({ alertPopUp, checkNetworkConnection, alertDismissed, fail, captureError: fail, errorFn });
