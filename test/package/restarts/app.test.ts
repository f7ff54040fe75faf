/** The app is ended in the middle of something, and a notification starts it anywhere. */
import { test } from 'vitest';
import { generated } from '../../../preview/service/handlers';
import { usePhones } from '../phone/builtPhone';
import { startHurriedPhone } from '../phone/hurriedPhone';
import { endAndStart, hasFrame, LONG, shows, walk } from './steps';

// Ends the app in the middle of a download, of an update and of a visit to a big module, and
// checks what the next start makes of it. `endAndStart` is the turning point of the tests, and
// what is passed to it stands for something that happens around the start, such as a click or a
// notification. Where a test loops, its rounds share one phone, so a round begins with what the
// one before has left.
usePhones();

test.concurrent('A book whose download a restart has cut off is fetched again', LONG, async ({ expect }) => {
  const phone = await startHurriedPhone({ changes: { layout: 'bottom' } });
  await phone.visit('ereader');
  await phone.page.evaluate(() => {
    window.standIn.host.plugins.Files = () => {};
  });
  await phone.tap('fileListTOdownloadForLesson');
  await endAndStart(phone);
  expect(await hasFrame(phone)).toBe(true);
  await walk(phone, 'ereader', ['fileListTOdownloadForLesson']);
  expect(await phone.hostCalls()).toContainEqual(expect.objectContaining({ action: 'download' }));
  expect(phone.errors).toEqual([]);
  await phone.close();
});

test.concurrent(
  'An update that comes while the user has begun something is there at the next start',
  LONG,
  async ({ expect }) => {
    const phone = await startHurriedPhone({ changes: { layout: 'list' } });
    const { world } = phone.service;
    const running = await phone.page.evaluate((): string => sessionStorage.xml);
    // Without the `g` flag only the first version is changed, and the lookbehind keeps its tag:
    // `<version>3<` becomes `<version>99<`. The new name makes the update visible in the header.
    const update = running.replace(/(?<=<version>)[^<]*/, '99').replaceAll('Quorvel Café', 'Harbour Café');
    const answer = `${generated(world, update)}??true`;
    world.planned.push({ method: 'autoUpdateAppXml', answer, keep: true });
    const titles: (string | undefined)[] = [];
    for (let start = 0; start < 2; start++) {
      // Both starts get the click, so the second title shows that an update put off once comes in
      // although the user is busy again.
      await endAndStart(phone, () => phone.page.mouse.click(200, 400));
      titles.push(await phone.page.evaluate(() => document.querySelector('header.bar')?.textContent?.trim()));
    }
    expect(titles).toEqual([
      expect.stringContaining('Quorvel Café'),
      expect.stringContaining('Harbour Café'),
    ]);
    expect(phone.errors).toEqual([]);
    await phone.close();
  },
);

const FIRST_SCREENS = {
  foodordering: '.foodHeader',
  ecommerce: '.ecomHeader',
  services: '.hyper-local',
  news: '.newsHeader',
  newsstand: '.newsstand-menu',
  socialnetwork: '.login-page',
};

test.concurrent.for(['bottom', 'slidemenu'])(
  'A notification starts a "%s" app in each big module, which the app had been ended in',
  LONG,
  async (layout, { expect }) => {
    const phone = await startHurriedPhone({ changes: { layout } });
    for (const [type, screen] of Object.entries(FIRST_SCREENS)) {
      await endAndStart(phone, () => phone.call('openpagefromnotification', `${type}_1_1`));
      await phone.settle(10_000);
      // A soft check lets the loop go on, so one run names each module that fails.
      expect.soft(await shows(phone, screen), type).toBe(true);
      // A beacon's page has the app's bars, too.
      await phone.run('openBeaconPage', 'about_1_1');
      expect.soft(await hasFrame(phone), `a beacon in ${type}`).toBe(true);
      await phone.visit(type);
    }
    expect(phone.errors).toEqual([]);
    await phone.close();
  },
);
