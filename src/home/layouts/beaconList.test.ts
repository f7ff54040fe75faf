import { expect, test, vi } from 'vitest';
import { startHome } from '../../../test/rooms/home';
import { persistent } from '../../platform/stores';

const beacon = (uuid: string, more = '') =>
  `<couponBeacon><uuid>${uuid}</uuid><major>1</major><minor>2</minor><status>0</status><message>Hi</message>${more}</couponBeacon>`;
const sections = `<quorbeacon>${beacon('U1')}${beacon('U2', '<notifyTime>9:00</notifyTime>')}</quorbeacon>`;

test.each([
  ['null', ['beaconcheck:U1@@1@@2@@0@@Hi,U2@@1@@2@@0@@Hi@@9:00,']],
  ['U1@@2@@1', undefined],
])('The host learns the beacons two seconds after a start by %s', (launch, told) => {
  persistent.set('fromNotification', launch);
  const phone = startHome('AB', {}, { sections });
  const call = () => phone.calls.find(({ name }) => name === 'holdBeaconData')?.args;
  vi.advanceTimersByTime(1999);
  expect(call()).toBeUndefined();
  vi.advanceTimersByTime(1);
  expect(call()).toEqual(told);
});
