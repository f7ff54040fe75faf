/*
 * Times the directory in the slowed phone against one large made-up reply. The node side builds
 * the reply, answers the service's request with it and opens the home screen; the function that
 * runs in the page then takes the steps one after the other, each on the screen that the last one
 * left. Going back shows the list again, so that its markup can be timed bare. That comes last, as
 * it closes the phone.
 */
import { openPhone, startHome, timeOfLastScreen } from './phone.js';

/** The longest reply that the directory asks for, ordered by distance: its list, a listing, and a swipe to the next. */
export async function measureDirectory() {
  // Playwright asks the route added last first, so the one below wins over the phone's own, which
  // aborts requests to the network.
  const phone = await openPhone(4);
  const reply = directoryReply(3000);
  const body = `<Envelope><return>${reply.replaceAll('<', '&lt;')}</return></Envelope>`;
  await phone.route(/directory-soap/, (route) =>
    route.fulfill({ body, headers: { 'Access-Control-Allow-Origin': '*' } }),
  );
  await startHome(phone);
  const times = await phone.evaluate(timeDirectory, reply);
  await phone.evaluate(() => window.onBackKeyDown());
  await phone.waitForTimeout(600);
  return {
    'directory of 3,000 listings: request to the drawn list': [times.list],
    '  longest standstill in that; bare: parsing in one go': [times.standstill, times.parsed],
    '  drawing it again, as its filter does': [times.again, await timeOfLastScreen(phone, '#contentHolder2')],
    '  tap to the drawn listing': [times.detail],
    '  swipe to the next listing': [times.swipe],
  };
}

/** Runs in the page. */
async function timeDirectory(reply) {
  // Web storage keeps text, so true becomes 'true'. The position is the one that the phone's
  // browser reports, too.
  const on = { dirMapDisplay: true, reviewSetting: true, listingShare: true, checkonEnable: true };
  Object.assign(sessionStorage, on, { localLatitude: 53.27, localLongitude: -9.05 });
  const settled = () => new Promise((go) => requestAnimationFrame(() => setTimeout(go, 400)));
  const timeOf = async (step) => {
    await settled();
    const start = performance.now();
    await step();
    document.body.getBoundingClientRect();
    return performance.now() - start;
  };
  // The 0 keeps Math.max from giving -Infinity when no task was long enough to be reported.
  const tasks = [0];
  const watcher = new PerformanceObserver((seen) =>
    tasks.push(...seen.getEntries().map((task) => task.duration)),
  );
  watcher.observe({ type: 'longtask' });
  const list = await timeOf(() => window.createDirSubDetailService('distance', '1', 2));
  await settled();
  watcher.disconnect();
  return {
    list,
    standstill: Math.max(...tasks),
    again: await timeOf(() => window.createDirSubDetailService('distance', '1', 2, 'internalSearch')),
    detail: await timeOf(() => window.createServiceDetail(1, 1500, 1500, 1500)),
    swipe: await timeOf(() => document.querySelector('.ui-pane-track').swiper.slideNext(0)),
    parsed: await timeOf(() => new DOMParser().parseFromString(reply, 'text/xml')),
  };
}

/**
 * The latitudes jump about, so the records don't come in order of distance: listing 1 lies at
 * 53.037, 27 at 53.999 and 28 at 53.036. They repeat after 1000 listings, so 3000 hold each
 * latitude three times.
 */
function directoryReply(listings) {
  const record = (_, i) =>
    `<record><listId>${i}</listId><header>Place ${i}</header><summary>A sentence about the place.</summary>
<detail>${'Some more words about it. '.repeat(10)}</detail><image>images/logo.png</image><dirRating>4.5</dirRating>
<serAddressText>Address</serAddressText><serAddressFull>${i} Quay Street</serAddressFull>
<serlatitude>${(53 + ((i * 37) % 1000) / 1000).toFixed(5)}</serlatitude><serlongitude>-9.05000</serlongitude>
<call><callLink>555 ${i}</callLink></call><url><externalLink>place.example</externalLink></url></record>`;
  return `<directory>${Array.from({ length: listings }, record).join('')}</directory>`;
}
