import { expect, test, vi } from 'vitest';
import { smallDefinition } from '../../../test/definition';
import { startPhone } from '../../../test/phone';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { onDeviceReady_Icon } from './iconDownload';

const ICONS = '/data/data/com.apps.quorvel/homeIcon';

test('The picture icons are copied once, each into the icons’ own directory', async () => {
  const iconName = 'icon-home,quorvel.xml,missing.png,../../escape.xml,a b.png';
  const phone = startPhone({ definition: smallDefinition({ iconName, iconPath: './' }) });
  phone.files.write(`${ICONS}/old.png`, 'left by an earlier run');
  await Promise.all([onDeviceReady_Icon(), onDeviceReady_Icon()]);
  const downloads = phone.calls.filter(({ action }) => action === 'download').map(({ args }) => args);
  expect(downloads.map(([source, target]) => [source, target])).toEqual([
    ['./quorvel.xml', `file://${ICONS}/quorvel.xml`],
    ['./missing.png', `file://${ICONS}/missing.png`],
    ['./a%20b.png', `file://${ICONS}/a b.png`],
  ]);
  expect(downloads[0]?.[2]).toEqual({ Authorization: `Basic ${settings.downloadCredential}` });
  expect(phone.files.read(`${ICONS}/quorvel.xml`)).toContain('<Pages>');
  expect(phone.files.read(`${ICONS}/old.png`)).toBe('');
  expect(phone.calls.find(({ name }) => name === 'setApplicationPackage')?.args).toEqual([`file://${ICONS}`]);
  expect(persistent.get('IconDownload')).toBe('true');
});

test('Without a connection the icons wait for the next start', async () => {
  const phone = startPhone({ definition: smallDefinition({ iconName: 'a.png' }) });
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  await onDeviceReady_Icon();
  online.mockRestore();
  expect(phone.dialogs()).toHaveLength(1);
  expect(persistent.get('IconDownload')).toBeNull();
});
