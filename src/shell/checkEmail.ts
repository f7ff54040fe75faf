import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    checkEmail: typeof checkEmail;
  }
}

/** Whether the whole text is an e-mail address of the accepted form. */
export const checkEmail = (address: string): boolean =>
  /^[A-Za-z0-9_.-]+@(?:[A-Za-z0-9-]+\.)+[A-Za-z0-9]{2,}$/.test(address);

expose({ checkEmail });
