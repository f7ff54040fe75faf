/*
 * Opens each module as a beacon does, goes back once, and notes where that leads and whether the
 * layout's bar is visible there. All of this runs inside the page, on one phone for each layout,
 * so a module is opened from the place where the one before it was left.
 */
import { expect, test } from 'vitest';
import { usePhones } from './phone/builtPhone';
import { startWalker } from './walk/walker';

usePhones();

const MODULES = ['ecommerce', 'foodordering', 'services'];

test.each([
  ['bottom', '#footerbootom', [...MODULES, 'socialnetwork', 'newsstand']],
  // The other two end the app here, as every first screen does.
  ['slidemenu', 'header.bar', MODULES],
])(
  'On the layout %s back from a module that a beacon has opened leads into the app',
  async (layout, bar, types) => {
    const phone = await startWalker({ changes: { layout } });
    const after = await phone.page.evaluate(
      async ([types, bar]) => {
        const places: Record<string, string> = {};
        for (const type of types) {
          Reflect.get(window, 'openBeaconPage')(`${type}_1_1`);
          await window.clock.settle(3000, { withFrames: true });
          const place = await window.user.goBack('key');
          await window.clock.settle(3000, { withFrames: true });
          places[type] =
            `${place}${document.querySelector(bar)?.checkVisibility() ? '' : ' without its bar'}`;
        }
        return places;
      },
      [types, bar] as const,
    );
    // Keeps only the places that contain "end" or lack their bar, so a failure names the module
    // with its place.
    expect(Object.entries(after).filter(([, place]) => /end|without/.test(place))).toEqual([]);
  },
  300_000,
);
