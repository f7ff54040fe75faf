import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    replaceAll: typeof replaceAll;
    replaceAllstr: typeof replaceAllstr;
  }
}

/** For markup that calls them by name. `find` is a pattern. */
const replaceAll = (find: string, replace: string, text: string): string =>
  text.replace(new RegExp(find, 'g'), replace);

const replaceAllstr = (text: string, find: string, replace: string): string =>
  replaceAll(find, replace, text);

expose({ replaceAll, replaceAllstr });
