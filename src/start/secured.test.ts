/*
 * Checks that loaders of service files go out by https although the address they are given begins
 * with http. Each case sets the scheme, starts one loader and gathers the addresses it asks for,
 * whether by XMLHttpRequest or through a call to the fake phone. Neither way brings a file back,
 * so the address alone is judged.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { startPhone, until } from '../../test/phone';
import { documentAt } from '../commerce/service';
import { getLoyalityData } from '../loyalty/loyaltycard';
import { call } from '../platform/operations';
import { settings } from '../platform/settings';
import { session } from '../platform/stores';
import { fetchQuiz } from '../quiz/quizFile';
import { updateXmlOnApp } from '../shell/definition/definitionUpdates';
import { onDeviceReady_Icon } from '../shell/definition/iconDownload';

const FILE = 'http://service.example/a.xml';

test.each<[string, () => unknown]>([
  ['a document of the shop', () => documentAt(FILE).catch(() => {})],
  ['a member document', () => getLoyalityData(FILE, 'false')],
  ['a quiz', () => fetchQuiz(FILE).catch(() => {})],
  ['an update', () => call('showConfirm')],
  ['an update from the host’s screen', updateXmlOnApp],
  ['an icon', onDeviceReady_Icon],
])('Where the service speaks https, %s goes by it, whatever its address says', async (_, load) => {
  const definition = smallDefinition({ iconName: 'a.xml', iconPath: 'http://service.example/' });
  const phone = startPhone({ definition });
  // Making a directory succeeds and the other file actions fail with code 0.
  phone.plugins.Files = (_service, action, _args, success, fail) =>
    action === 'makeDirectory' ? success('') : fail(0);
  const asked: string[] = [];
  // Nothing goes out to a strange host.
  vi.spyOn(XMLHttpRequest.prototype, 'open').mockImplementation((_method, address) => {
    asked.push(String(address));
    // The address is noted before this throws, so a request that is stopped here still counts.
    throw new Error('No network');
  });
  // The settings are shared by the whole module graph, so the scheme is put back even when the
  // test fails.
  onTestFinished(() => {
    settings.scheme = 'http';
    vi.restoreAllMocks();
  });
  settings.scheme = 'https';
  session.set('updatedXML', FILE);
  load();
  // The filter leaves out the scheme, so a request by plain http is found too and can fail the
  // test.
  const addresses = () =>
    [...asked, ...phone.calls.flatMap(({ args = [] }) => args.map(String))].filter((text) =>
      text.includes('//service.example/a.xml'),
    );
  // Without this wait the empty list below would also be met by a loader that asked for nothing.
  await until('the request', () => addresses().length > 0);
  expect(addresses().filter((address) => !address.startsWith('https:'))).toEqual([]);
});
