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
  /** For a part of a screen that stands already: it is drawn as long as this element is there, also below a later screen. */
  into?: Element;
}

/**
 * Loads and draws a screen under the busy overlay. The overlay goes however that ends, and nothing is drawn or told
 * once the user has left. Answers whether the screen was drawn, and never rejects.
 */
export async function loadScreen<Data>(loading: Loading<Data>): Promise<boolean> {
  const { load, draw, failed = tellNoAnswer, quiet, into } = loading;
  const isHere = stayingHere();
  const release = quiet ? undefined : holdBusy();
  let isDrawing = false;
  try {
    const data = await load();
    isDrawing = into ? into.isConnected : isHere();
    if (isDrawing) await draw(data);
    return isDrawing;
  } catch (error) {
    if (isDrawing) console.error(error);
    // The shared alert would lie over a later screen; a part's own failure step only marks its place.
    if (isDrawing || isHere() || (into?.isConnected && loading.failed)) failed(error);
    return false;
  } finally {
    release?.();
  }
}
