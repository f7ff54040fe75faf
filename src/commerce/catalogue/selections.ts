/** Featured products and offers: lists that are a screen of their own. */

import type { Markup } from '../../platform/markup';
import { pause } from '../../platform/pause';
import { checkNetworkConnection } from '../../shell/alerts';
import { grid, heading, screen } from '../../ui';
import { documentAt } from '../service';
import { loadStep, type Target } from './loading';

/** The reply of `offeredProductList` in place of an address. */
export const NO_OFFERS = 'no offered products available';

/** Draws the document at that address, `after` so many ms from its arrival. */
export async function drawSelection(
  address: string,
  after: number,
  draw: (list: Document) => void,
  target?: Target,
): Promise<boolean> {
  if (!checkNetworkConnection()) return false;
  return loadStep(
    async () => {
      const list = await documentAt(address);
      await pause(after);
      return list;
    },
    draw,
    target,
  );
}

export const selectionScreen = (title: string, boxes: readonly Markup[], empty: Markup | false): Markup =>
  screen({ classes: 'catalogue' }, empty || [heading(title), grid(boxes)]);
