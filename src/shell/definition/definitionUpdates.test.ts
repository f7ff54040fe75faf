import { expect, onTestFinished, test, vi } from 'vitest';
import { smallDefinition, smallDocument } from '../../../test/definition';
import { repliesIn } from '../../../test/leftovers';
import { pass, stopTime } from '../../../test/ownTime';
import { type Phone, startPhone, until } from '../../../test/phone';
import { isBusy } from '../../../test/screens';
import { parseXml } from '../../platform/definition';
import { settings } from '../../platform/settings';
import { loadStartPage } from '../../platform/startPages';
import { persistent, session } from '../../platform/stores';
import { openPage } from '../navigation/openPage';
import { sendOnce } from '../sendOnce';
import { state } from '../state';
import { newCheckServerUpdate, updateXmlOnApp } from './definitionUpdates';

vi.mock('../../platform/startPages', { spy: true });
const restart = vi.mocked(loadStartPage).mockImplementation(() => {});

const NONE = 'No update available';
const address = (name = 'quorvel.xml') => `http://${settings.developmentServiceHost}/${name}`;

/** A phone that runs version 1, while the service publishes this definition at `address()`. */
function runningPhone(published = smallDefinition({ version: '2', layout: 'slidemenu' })): Phone {
  restart.mockClear();
  const phone = startPhone({ page: 'index2', definition: published });
  const running = smallDocument();
  state.masterData = parseXml(running) as Document;
  session.set('xml', running);
  for (const [key, value] of [['applicationID', '7'] as const, ['appVersion', '1'] as const])
    persistent.set(key, value);
  return phone;
}

/** The check, and all of an update that it applies at once. */
async function check(): Promise<void> {
  stopTime();
  await newCheckServerUpdate();
  pass(300);
  await repliesIn();
}

const badge = () => document.getElementById('supValueChange') as HTMLElement;

test.each<
  [
    string,
    { stored?: string; flag?: string; unread?: number; badge: string; kept: string | null; at?: boolean },
  ]
>([
  ['no update', { badge: '0', kept: null }],
  ['no update, but notifications', { unread: 3, badge: '3', kept: null }],
  ['an update for an app that doesn’t update itself', { flag: 'false', badge: '1', kept: 'false' }],
  ['an update after the user said no', { stored: 'false', flag: 'true', badge: '1', kept: 'false' }],
  ['an update for an app that updates itself', { flag: 'true', badge: '0', kept: 'true', at: true }],
  [
    'an update after the user said yes',
    { stored: 'true', flag: 'false', badge: '0', kept: 'true', at: true },
  ],
])('The check at the start finds %s', async (_, { stored, flag, unread = 0, badge: text, kept, at }) => {
  const phone = runningPhone();
  phone.kept.notifications = unread;
  if (stored) persistent.set('autoUpdate', stored);
  phone.plan({ method: 'autoUpdateAppXml', answer: flag ? `${address()}??${flag}` : NONE });
  await check();
  expect(phone.received()[0]?.fields).toEqual([
    ['appId', '7'],
    ['prevVersion', '1'],
  ]);
  expect([badge().textContent, persistent.get('autoUpdate')]).toEqual([text, kept]);
  expect(restart).toHaveBeenCalledTimes(at ? 1 : 0);
});

test('An update copies its settings, empties the session and starts the page of its layout', async () => {
  const phone = runningPhone();
  persistent.set('appLanguage', 'sa');
  persistent.set('ApplicationName', 'First name');
  persistent.set('IconDownload', 'true');
  phone.plan({ method: 'autoUpdateAppXml', answer: `${address()}??true` });
  await newCheckServerUpdate();
  await until('the restart', () => restart.mock.calls.length > 0);
  expect(restart).toHaveBeenCalledWith('index4', location.search);
  expect(phone.calls.find((call) => call.name === 'updateApplicationXML')?.args).toEqual([address()]);
  expect(phone.requests()).toEqual(['removewebsitewithoutads:']);
  expect(Object.keys(sessionStorage)).toEqual(['xml']);
  expect(persistent.get('xml')).toBe(session.get('xml'));
  // The new icons have no copies yet.
  expect(persistent.get('IconDownload')).toBeNull();
  expect({ ...localStorage }).toMatchObject({
    appVersion: '2',
    layout: 'slidemenu',
    ApplicationName: 'First name',
  });
});

test.each([
  ['missing', undefined, 'none.xml'],
  ['broken', '<appData>', 'quorvel.xml'],
  ['incomplete', smallDefinition({ version: '2', pageid: null }), 'quorvel.xml'],
])('An update that is %s leaves the app as it was', async (_, published, name) => {
  const phone = runningPhone(published);
  const [running, stored] = [state.masterData, { ...localStorage, autoUpdate: 'true' }];
  phone.plan({ method: 'autoUpdateAppXml', answer: `${address(name)}??true` });
  await check();
  vi.useRealTimers();
  // Only a user who has asked for the update hears of its failure.
  expect([phone.dialogs(), phone.requests()]).toEqual([[], []]);
  await updateXmlOnApp();
  expect(phone.dialogs()).toEqual([expect.stringContaining('Application Launch Failed')]);
  expect(state.masterData).toBe(running);
  expect({ ...localStorage }).toEqual(stored);
  expect(restart).not.toHaveBeenCalled();
});

const taps: [what: string, step: () => unknown][] = [
  ['touches the screen', () => document.body.dispatchEvent(new PointerEvent('pointerdown'))],
  ['presses the back key', () => document.dispatchEvent(new Event('backbutton'))],
  ['reads the page of a notification', () => openPage(1)],
  ['waits for the answer to a form', () => void sendOnce('form', { send: () => new Promise(() => {}) })],
  [
    'has no room for it',
    () => {
      const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
        throw new DOMException('Full', 'QuotaExceededError');
      });
      onTestFinished(() => full.mockRestore());
    },
  ],
];

test.each(taps)('An update that nobody has asked for takes nothing from a user who %s', async (_, step) => {
  const phone = runningPhone();
  const running = state.masterData;
  phone.plan({ method: 'autoUpdateAppXml', answer: `${address()}??true` });
  phone.plan({ method: 'quorvel.xml', held: true });
  stopTime();
  await newCheckServerUpdate();
  pass(300);
  expect(isBusy()).toBe(false);
  step();
  phone.release();
  await repliesIn();
  expect([restart.mock.calls, state.masterData === running, persistent.get('appVersion')]).toEqual([
    [],
    true,
    '1',
  ]);
});

test('The definition in use is not applied again, unless its settings are still missing', async () => {
  const phone = runningPhone(smallDefinition());
  state.masterData = parseXml(await (await fetch(address())).text()) as Document;
  phone.plan({ method: 'autoUpdateAppXml', answer: `${address()}??true`, keep: true });
  await check();
  expect(restart).not.toHaveBeenCalled();
  expect(document.querySelector('.quorvel-loader:not([hidden])')).toBeNull();
  expect(phone.requests()).toEqual([]);

  persistent.set('appVersion', '0');
  await check();
  expect(restart).toHaveBeenCalledOnce();
});

test('The host’s update screen downloads the update into the host’s file', async () => {
  const phone = runningPhone();
  settings.downloadCredential = 'bmFtZTpwYXNz';
  session.set('updatedXML', address());
  await updateXmlOnApp();
  expect(restart).toHaveBeenCalledWith('index2', location.search);
  expect(phone.kept.definition).toBe(persistent.get('xml'));
  const [, target, headers] = phone.calls.find((call) => call.action === 'download')?.args ?? [];
  expect(target).toBe(`file://${phone.methods.getInternalStorageFileDir?.()}`);
  expect(headers).toEqual({ Authorization: 'Basic bmFtZTpwYXNz' });
});

test('When the download fails, the host is told and the page fetches the update itself', async () => {
  const phone = runningPhone();
  session.set('updatedXML', address());
  phone.plugins.Files = (_service, _action, _args, _success, fail) => fail(500);
  await updateXmlOnApp();
  await until('the restart', () => restart.mock.calls.length > 0);
  expect(phone.calls.find((call) => call.name === 'updateApplicationXML')?.args).toEqual([]);
});

test('Without a waiting update the host’s update screen changes nothing', async () => {
  const phone = runningPhone();
  phone.kept.definition = 'kept';
  session.set('updatedXML', NONE);
  await updateXmlOnApp();
  expect(phone.kept.definition).toBe('kept');
  expect(phone.calls).toEqual([]);
});
