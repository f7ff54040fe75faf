import { expose } from '../../platform/operations';

declare module '../../platform/operations' {
  interface Operations {
    validateForm1: typeof validateForm1;
    validateForm: typeof validateForm1;
    IsNumeric1: typeof IsNumeric1;
    IsNumeric: typeof IsNumeric1;
  }
}

/**
 * Whether a text has the shape of an e-mail address: something before the first "@", something between it and the
 * last dot, and at least two signs after that dot. Nothing is trimmed.
 */
export function validateForm1(text: string): boolean {
  const [at, dot] = [text.indexOf('@'), text.lastIndexOf('.')];
  return at >= 1 && dot >= at + 2 && dot + 2 < text.length;
}

/** Whether the whole text reads as a number; blanks around it don't count. */
export const IsNumeric1 = (text: string): boolean => text.trim() !== '' && !Number.isNaN(Number(text));

expose({ validateForm1, validateForm: validateForm1, IsNumeric1, IsNumeric: IsNumeric1 });
