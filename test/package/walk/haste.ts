/** A hasty user: she taps and goes back while pages still slide and replies are late. */
import type { BuiltPhone } from '../phone/builtPhone';
import { AVOIDED } from './roads';

/** A run is the same each time. */
function chance(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

/** What was wrong when the app had come to rest: a blank screen, or one whose header isn't the one that it had before. */
export async function hurryAbout({ page }: BuiltPhone, entries: number[], seed: number): Promise<string[]> {
  const next = chance(seed);
  const faults: string[] = [];
  const steps: string[] = [];
  for (const entry of entries) {
    steps.push(`open ${entry}`);
    await page.evaluate((entry) => window.user.hurry([{ entry }]), entry);
    for (let round = 0; round < 6; round++) {
      for (let step = 0; step < 4; step++) {
        const isBack = next() < 0.45;
        const taps = (await page.evaluate(() => window.user.tapsNow())).filter((tap) => !AVOIDED.test(tap));
        const tap = taps[Math.floor(next() * taps.length)];
        if (isBack || !tap) await page.evaluate(() => void document.dispatchEvent(new Event('backbutton')));
        else await page.evaluate((tap) => window.user.touch({ tap }), tap);
        const wait = Math.floor(next() ** 3 * 1500);
        steps.push(`${isBack || !tap ? 'back' : tap} ${wait}`);
        await page.evaluate((wait) => window.clock.settle(wait, { withRequests: false }), wait);
      }
      const fault = await page.evaluate(() => window.user.restAndCompare());
      if (fault) faults.push(`${fault} after ${steps.slice(-9).join(' > ')}`);
    }
  }
  return faults;
}
