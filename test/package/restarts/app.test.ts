/** The app is ended in the middle of something, and a notification starts it anywhere. */
import { test } from 'vitest';
import { usePhones } from '../phone/builtPhone';
import { startHurriedPhone } from '../phone/hurriedPhone';
import { endAndStart, hasFrame, LONG, shows, walk } from './steps';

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
