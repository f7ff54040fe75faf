/** Long lists of the big modules: the demo's own, from the stand-in service, with every record repeated. */
import { runnerImport } from 'vite';
import { openPhone, startHome, timeOfLastScreen } from './phone.js';

const REPEATED = 10;

const standIn = async (file) => (await runnerImport(`./preview/${file}`, { logLevel: 'error' })).module;
const [{ serve }, { worldOf }] = [await standIn('service/services.ts'), await standIn('world.ts')];

export const measureFood = () =>
  measureList('food menu', {
    type: 'foodordering',
    record: 'productDetail',
    holder: '#contentHolder',
    list: '.foodProductsList',
    row: '.box-name',
  });

export const measureNews = () =>
  measureList('news list', { type: 'news', record: 'newsList', holder: '#contentHolder2', row: 'li[index]' });

/** From the last reply on: the wait for the service is not the runtime's. That reply fills `list`, or the whole holder. */
async function measureList(name, { type, record, holder, list = holder, row }) {
  const phone = await openPhone(4, type);
  await startHome(phone);
  await phone.route(/^http:\/\/[^/]*quorvel\.example\//, (route) => answer(route, record));
  const { replied, drawn } = await phone.evaluate(
    ([holder, row]) => window.timeOf(holder, () => document.querySelector('#contentHolder1 a').click(), row),
    [holder, row],
  );
  const rows = await phone.locator(`${holder} ${row}`).count();
  // The bare markup is put into a page that is at rest.
  await phone.waitForSelector('.changing', { state: 'detached' });
  return {
    [`reply to the drawn ${name}, ${rows} rows`]: [drawn - replied, await timeOfLastScreen(phone, list)],
  };
}

async function answer(route, record) {
  const request = route.request();
  const { host, pathname, searchParams } = new URL(request.url());
  const world = Object.assign(worldOf('bench', host), { host });
  const sent = request.postDataBuffer() ?? Buffer.alloc(0);
  const { status, body } = await serve(world, pathname.slice(1), sent, searchParams);
  // In an envelope the tags are escaped.
  const records = new RegExp(`(<|&#60;)${record}\\b.*?/${record}(>|&#62;)`, 'gs');
  await route.fulfill({
    status,
    body: String(body).replace(records, (one) => one.repeat(REPEATED)),
    headers: { 'Access-Control-Allow-Origin': '*' },
  });
}
