/*
 * Drives the calls to the host, and the waiting for the device, against a simulated phone that
 * records what reaches it. The ready state of `hostEvents` never goes back: once a test has sent
 * `deviceready`, handlers no longer wait there. So the last test, which needs the time before that
 * event, loads another copy.
 */
import { expect, test, vi } from 'vitest';
import { startPhone } from '../../test/phone';
import { type HostRequests, hostPlugin, hostRequest, joinFields, toaster } from './host';
import { onDevice } from './hostEvents';

test('Requests reach the host as exact text, and the page stays where it is', () => {
  const phone = startPhone();
  const address = location.href;
  const texts = [
    'removeWebSite:',
    'removewebsite:',
    'bottomwww.book.example/a b',
    'ulvat@@@1@@@2',
    'showtel:+1 (5)',
  ];
  for (const text of texts) hostRequest(text as keyof HostRequests);
  hostRequest('removeWebSite:', 'a%20b/../c?d#e');
  expect(phone.requests()).toEqual([...texts, 'removeWebSite:a%20b/../c?d#e']);
  expect(location.href).toBe(address);
});

test('A field that holds the separator stays one field', () => {
  // The inner "&&" becomes one blank between the two already there, hence three; a single "&" is
  // left alone.
  expect(joinFields(['1', 'Fish && Chips & more', null], '&&')).toBe('1&&Fish   Chips & more&&null');
});

test('Methods are called on the host itself, and one that it lacks answers nothing', () => {
  startPhone();
  class Host {
    /**
     * A private field can be read only on a real `Host`: with any other `this` the call would
     * throw.
     */
    #status = 'true';
    getLoginStatus = function (this: Host) {
      return this.#status;
    };
  }
  window.toaster = new Host() as unknown as Window['toaster'];
  expect(toaster.getLoginStatus()).toBe('true');
  expect(toaster.getUserStatus()).toBeUndefined();
});

test('A plugin call fails without a host, and without its service', () => {
  const phone = startPhone();
  const failures: unknown[] = [];
  hostPlugin('Nothing', '', [], undefined, (error) => failures.push(error));
  window.hostReceiver = undefined;
  hostPlugin('Photo', '', [], undefined, (error) => failures.push(error));
  expect(failures).toHaveLength(2);
  // The second call fails before it reaches the phone, so only the first is recorded.
  expect(phone.calls.map((call) => call.name)).toEqual(['Nothing']);
});

test('What waits for the device runs once it is ready, and at once afterwards', async () => {
  const order: string[] = [];
  const ready = new Promise<void>((resolve) => {
    const early = () => {
      order.push('early');
      resolve();
    };
    onDevice(early);
    // The waiting handlers are a set, so the same function runs once.
    onDevice(early);
  });
  order.push('waiting');
  document.dispatchEvent(new Event('deviceready'));
  await ready;
  onDevice(() => order.push('late'));
  expect(order).toEqual(['waiting', 'early', 'late']);
});

test('A database that stays silent does not keep the app from starting', async () => {
  // Must precede the import: the module begins to open the stores, and to count its 3000 ms, as it
  // loads.
  vi.spyOn(indexedDB, 'open').mockReturnValue({} as IDBOpenDBRequest);
  vi.useFakeTimers();
  // A copy of its own, whose stores open while the database is silent.
  const { onDevice }: typeof import('./hostEvents') = await import(
    /* @vite-ignore */ './hostEvents.ts?silent' as string
  );
  try {
    const started = vi.fn();
    onDevice(started);
    document.dispatchEvent(new Event('deviceready'));
    await vi.advanceTimersByTimeAsync(5000);
    expect(started).toHaveBeenCalledOnce();
  } finally {
    vi.useRealTimers();
    vi.restoreAllMocks();
  }
});
