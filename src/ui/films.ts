import { all } from '../platform/elements';
import { PAGE_SHOWN } from '../platform/pages';
import { whenLeft } from '../platform/visits';

// A page that is left keeps its markup, and a film that plays in it would go on sounding.
document.addEventListener(
  'play',
  ({ target }) => {
    if (target instanceof HTMLVideoElement && target.matches('.page video')) whenLeft(() => target.pause());
  },
  true,
);

/** The addresses of players that are made for other people's pages. A form or a map keeps what the user has begun in it. */
const PLAYER = /\/embed\/|\/player|\/\/player\.|\/plugins\/video/;

/** After that time (ms) the former page has slid out of sight. */
const PAGE_GONE = 600;

// The player of another site takes no orders. In its place a fresh one waits, which loads when its page is shown again.
document.addEventListener(PAGE_SHOWN, () => setTimeout(silencePlayers, PAGE_GONE));

function silencePlayers(): void {
  for (const frame of all('.page:not(.shown) iframe') as HTMLIFrameElement[]) {
    if (!PLAYER.test(frame.src)) continue;
    const fresh = frame.cloneNode() as HTMLIFrameElement;
    fresh.loading = 'lazy';
    frame.replaceWith(fresh);
  }
}
