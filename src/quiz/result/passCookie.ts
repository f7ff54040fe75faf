import { expose } from '../../platform/operations';

declare module '../../platform/operations' {
  interface Operations {
    setCookie: typeof setCookie;
    getCookie: typeof getCookie;
    getToken: typeof getToken;
  }
}

/** Without a number of days it lasts until the app is closed. */
export function setCookie(name: string, value: string, days?: number): void {
  const end = new Date();
  end.setDate(end.getDate() + (days ?? 0));
  const expiry = days === undefined ? '' : `; expires=${end.toUTCString()}`;
  // biome-ignore lint/suspicious/noDocumentCookie: the newer interface exists only in pages from a secure address
  document.cookie = `${name}=${encodeURIComponent(value)}${expiry}`;
}

export function getCookie(name: string): string | undefined {
  const cookie = document.cookie.split('; ').find((pair) => pair.startsWith(`${name}=`));
  return cookie && decodeURIComponent(cookie.slice(name.length + 1));
}

/** The digits of a random fraction in that base. It marks a pass, and protects nothing. */
export const getToken = (base: number): string => Math.random().toString(base).slice(2);

expose({ setCookie, getCookie, getToken });
