/*
 * Checks the promises of `loadScreen`: the overlay ends with the load, failures are told by the
 * right step, and a reply that comes too late draws nothing. Most loads are short pauses, so that
 * a test can leave, tap or draw another screen while one is on its way. `sendOnce` is tested here
 * too, for what it does while a sending is still open.
 */
import { expect, test, vi } from 'vitest';
import { startPhone } from '../../test/phone';
import { isBusy } from '../../test/screens';
import { html } from '../platform/markup';
import { pause } from '../platform/pause';
import { askService } from '../platform/service';
import { settings } from '../platform/settings';
import { alertPopUp } from './alerts';
import { appendHtml } from './appendHtml';
import { failingWith, loadScreen } from './loadScreen';
import { onBackKeyDown } from './navigation/backKey';
import { sendOnce } from './sendOnce';

const later = () => pause(20);
const fails = () => {
  throw new Error('nonsense');
};

test.each([
  ['the request fails', { load: async () => fails(), draw() {} }],
  ['the drawing throws', { load: later, draw: fails }],
])('The overlay goes and the user is told when %s', async (_, loading) => {
  const phone = startPhone();
  const drawn = loadScreen(loading);
  expect(isBusy()).toBe(true);
  expect([await drawn, isBusy(), phone.dialogs().length]).toEqual([false, false, 1]);
});

test('What the failure of a screen means is said by who opens it, in each step of its load, and not for its parts', async () => {
  startPhone();
  const [own, others] = [vi.fn(), vi.fn()];
  const lost = { load: async () => fails(), draw() {} };
  // The inner load starts inside the outer one's `draw`, where `failingWith` has put `others` in
  // force again. Its failure therefore goes to `others`, and `own` is passed over because the
  // caller's step comes first.
  await failingWith(others, () => loadScreen({ load: later, draw: () => loadScreen(lost), failed: own }));
  expect([own.mock.calls.length, others.mock.calls.length]).toEqual([0, 1]);
  appendHtml(html`<p id="place"></p>`, '', 1);
  const into = document.getElementById('place') as Element;
  // With `into` the load is a part of a screen and ignores the step set by `failingWith`, so its
  // own `failed` is called and the count of `others` stays at 1.
  await failingWith(others, () => loadScreen({ ...lost, into, failed: own }));
  expect([own.mock.calls.length, others.mock.calls.length]).toEqual([1, 1]);
});

test('A silent service is given up without being asked to', async ({ onTestFinished }) => {
  startPhone().plan({ method: 'getReviewData', held: true });
  const { requestWait } = settings;
  // The settings are shared by the tests, so the old wait is put back even when an expectation
  // fails.
  onTestFinished(() => void Object.assign(settings, { requestWait }));
  settings.requestWait = 50;
  const load = () => askService({ service: 'reviews-soap', method: 'getReviewData', fields: [] });
  expect(await loadScreen({ load, draw() {} })).toBe(false);
});

test.each([
  ['the back key', () => onBackKeyDown()],
  ['another screen in the same holder', () => appendHtml(html`other`, 2, 2)],
])('After %s the overlay is gone and the late reply draws nothing', async (_, leave) => {
  startPhone();
  appendHtml(html`first`, 2, 2);
  const draw = vi.fn();
  const drawn = loadScreen({ load: later, draw });
  leave();
  // The overlay has to go at the moment of leaving, while the load is still pending, and not only
  // when the reply arrives.
  expect(isBusy()).toBe(false);
  await drawn;
  expect(draw).not.toHaveBeenCalled();
});

test('A part of a screen is drawn below a later screen, but not once its place is gone', async () => {
  startPhone();
  appendHtml(html`<p id="place"></p>`, '', 1);
  const part = { load: later, draw() {}, into: document.getElementById('place') as Element, quiet: true };
  // Page 2 covers the place but leaves it in the document, so the part is drawn. The later drawing
  // on page 1 replaces its content and takes the place out, and then the same part is not drawn.
  const covered = loadScreen(part);
  appendHtml(html`detail`, 2, 2);
  expect(await covered).toBe(true);
  const replaced = loadScreen(part);
  appendHtml(html`other`, '', 1);
  expect(await replaced).toBe(false);
});

test.each([
  ['the first', [20, 40], ['bar', 'bakery']],
  ['the second', [40, 20], ['bakery']],
])(
  'Of two searches the later one is shown, when %s is answered first',
  async (_, [bar = 0, bakery = 0], shown) => {
    startPhone();
    appendHtml(html`search`, '', 1);
    const drawn: string[] = [];
    const search = (word: string, wait: number) => {
      // The click raises the count of taps that each load notes at its start, which is how the two
      // searches get their order. When "bar" is answered first, its drawing renews the wait for
      // "bakery", and both are drawn. When "bakery" is first, the older wait is not renewed and
      // "bar" is dropped.
      document.body.click();
      return loadScreen({
        load: () => pause(wait),
        draw() {
          drawn.push(word);
          appendHtml(html`${word}`, 2, 2);
        },
      });
    };
    await Promise.all([search('bar', bar), search('bakery', bakery)]);
    expect([drawn, isBusy()]).toEqual([shown, false]);
  },
);

test('What the user has tapped is shown, though the screen is drawn again by itself meanwhile', async () => {
  startPhone();
  appendHtml(html`form`, '', 1);
  const draw = vi.fn();
  const tapped = loadScreen({ load: () => pause(40), draw });
  // A load by itself counts as older than any tap, so its drawing renews the tapped load's wait,
  // though that one's screen has been replaced.
  await loadScreen({ byItself: true, load: later, draw: () => appendHtml(html`empty form`, '', 1) });
  await tapped;
  expect(draw).toHaveBeenCalledOnce();
});

test('Until a sending has ended, alerts and screens let no second one through', async () => {
  const phone = startPhone();
  const send = vi.fn(async () => {
    alertPopUp('Thanks', '');
    await later();
  });
  const first = sendOnce('review', { send });
  expect(isBusy()).toBe(true);
  const secondTap = await sendOnce('review', { send });
  // The second tap on the same screen is refused silently: the one dialog is the thanks from the
  // first sending.
  expect([secondTap, phone.dialogs().length]).toEqual([false, 1]);
  appendHtml(html`elsewhere`, 2, 2);
  // Now it is another review, which must not vanish without a word.
  expect([await sendOnce('review', { send }), await first]).toEqual([false, true]);
  expect(phone.dialogs().at(-1)).toContain('still on its way');
  expect(await sendOnce('review', { send })).toBe(true);
  expect(send).toHaveBeenCalledTimes(2);
});
