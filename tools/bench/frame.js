import { openPhone, startHome, timeOfLastScreen, timeOfMarkup } from './phone.js';

/** The reading of the definition is a start's own; bare markup has nothing like it. */
export async function measureHome() {
  const phone = await openPhone(60);
  const [load] = await phone.evaluate(() =>
    performance.getEntriesByType('navigation').map((page) => page.toJSON()),
  );
  const { read, drawn } = await phone.evaluate(() =>
    window.timeOf('#contentHolder1', () => document.dispatchEvent(new Event('deviceready'))),
  );
  const markup = await phone.evaluate(() => document.body.innerHTML);
  await phone.close();
  return {
    // The script is deferred: it is waited for and run between these two marks.
    'start page read to the script loaded and run': [load.domContentLoadedEventStart - load.domInteractive],
    'ready event to the definition read': [read],
    'definition read to the drawn home, 60 entries': [drawn - read, await timeOfMarkup('body', markup)],
  };
}

export async function measureTap() {
  const phone = await openPhone(60);
  await startHome(phone);
  const { drawn } = await phone.evaluate(() =>
    window.timeOf('#contentHolder', () => document.querySelector('#contentHolder1 a').click()),
  );
  return { 'tap to the drawn page': [drawn, await timeOfLastScreen(phone, '#contentHolder')] };
}

/** A page module's long list, drawn through `appendHtml`. */
export async function measureList() {
  const phone = await openPhone(4);
  await startHome(phone);
  const { drawn } = await phone.evaluate(() => {
    const row = (i) => `<a class="audio_list" href="#"><i class="icon-star"></i><span>Row ${i}</span></a>`;
    const rows = Array.from({ length: 1000 }, (_, i) => row(i)).join('');
    return window.timeOf('#contentHolder2', () => window.appendHtml(rows, 2, 2));
  });
  return { 'list of 1,000 rows': [drawn, await timeOfLastScreen(phone, '#contentHolder2')] };
}
