import { holdBusy } from '../platform/busy';
import { stayingHere } from '../platform/visits';
import { tellNoAnswer } from './alerts';

export interface Loading<Data> {
  /** The requests, and the reading of their replies. It changes neither the screen nor what the screen sends. */
  load(): Promise<Data>;
  draw(data: Data): unknown;
  /** After a lost request, a reply that can't be read, or an error in `draw`. Without it the shared alert shows. */
  failed?(error: unknown): unknown;
  /** Without the overlay. */
  quiet?: boolean;
  /** No tap has asked for it, as for the empty form after a sent one: whatever has been tapped goes before it. */
  byItself?: boolean;
  /** For a part of a screen that stands already: it is drawn as long as this element is there, also below a later screen. */
  into?: Element;
}

/**
 * Loads and draws a screen under the busy overlay. The overlay goes however that ends, and nothing is drawn or told
 * once the user has left. Of two loads the one that he asked for last is drawn last, whichever reply comes first.
 * Answers whether the screen was drawn, and never rejects.
 */
export async function loadScreen<Data>(loading: Loading<Data>): Promise<boolean> {
  const { load, draw, quiet, byItself, into } = loading;
  const ownFailure = into ? undefined : failureWithin;
  const failed = ownFailure ?? loading.failed ?? tellNoAnswer;
  const wait = new Wait(quiet, byItself);
  let isDrawing = false;
  try {
    const data = await load();
    isDrawing = into ? into.isConnected : wait.isHere();
    if (isDrawing) await wait.overtake(() => failingWith(ownFailure, () => draw(data)));
    return isDrawing;
  } catch (error) {
    if (isDrawing) console.error(error);
    // The shared alert would lie over a later screen; a part's own failure step only marks its place.
    if (isDrawing || wait.isHere() || (into?.isConnected && loading.failed)) failed(error);
    return false;
  } finally {
    wait.end();
  }
}

let failureWithin: Loading<unknown>['failed'];

/**
 * Lets the caller say what it means that a screen doesn't load which other code opens, as the list that would show a
 * saved comment. It holds for every step of that load, but not for the parts of the screen, which tell their own failures.
 */
export function failingWith<Result>(failed: Loading<unknown>['failed'], open: () => Result): Result {
  const outer = failureWithin;
  failureWithin = failed;
  try {
    return open();
  } finally {
    failureWithin = outer;
  }
}

const waits = new Set<Wait>();

/** How often the user has tapped, or pressed a key as in a search field. */
let taps = 0;
for (const event of ['click', 'keydown', 'submit']) document.addEventListener(event, () => taps++, true);

/** The user's wait for what he has tapped. */
class Wait {
  readonly #since: number;
  readonly #isQuiet: boolean | undefined;
  isHere!: () => boolean;
  #release: (() => void) | undefined;

  constructor(isQuiet: boolean | undefined, byItself: boolean | undefined) {
    this.#isQuiet = isQuiet;
    this.#since = byItself ? -1 : taps;
    this.#begin();
    waits.add(this);
  }

  #begin(): void {
    this.isHere = stayingHere();
    this.#release = this.#isQuiet ? undefined : holdBusy();
  }

  /** Draws. What the user has tapped since then is still wanted, though the screen that he tapped it on has gone. */
  overtake(draw: () => unknown): unknown {
    const later = [...waits].filter((wait) => wait.#since > this.#since && wait.isHere());
    const drawn = draw();
    for (const wait of later) if (!wait.isHere()) wait.#begin();
    return drawn;
  }

  end(): void {
    waits.delete(this);
    this.#release?.();
  }
}
