import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    checkEmail: typeof checkEmail;
    validateEmail: typeof validateEmail;
  }
}

/** Whether the whole text is an e-mail address of the accepted form. */
export const checkEmail = (address: string): boolean =>
  /^[A-Za-z0-9_.+-]+@(?:[A-Za-z0-9-]+\.)+[A-Za-z0-9]{2,}$/.test(address);

/** The rule of the storefront's checkout: it takes dots in a row, and only endings of two to four letters. */
export const validateEmail = (address: string): boolean => /^[\w.+-]+@[\w.-]+\.[A-Za-z]{2,4}$/.test(address);

expose({ checkEmail, validateEmail });
