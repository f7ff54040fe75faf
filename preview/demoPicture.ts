import type { World } from './world';

/** The address of a drawing of `pictures/demo` in the package; empty without a name. */
export const demoPicture = (name = ''): string => name && `images/demo/${name}.png`;

/** A feed with the full addresses of its pictures. A short one is looked for at the feed's own site. */
export const withServedPictures = (feed: string, { host }: World): string =>
  feed.replaceAll('images/demo/', `http://${host}/images/demo/`);
