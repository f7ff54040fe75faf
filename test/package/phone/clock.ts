/**
 * Runs in the page, ahead of the runtime. The page's timers go by a clock that only `settle` moves, and that stands
 * still while anything is under way: no test sits out a delay, and a busy machine can't change the order of timers.
 */
declare global {
  interface Window {
    /** On a phone that was started `withClock`. */
    clock: typeof import('./clock');
  }
}

export interface Settling {
  /** Without, the time passes although the service holds its replies back. */
  withRequests?: boolean;
  /** Observers of what has come into view, and dialogs that have closed, are told with a frame. */
  withFrames?: boolean;
}

const timers = new Map<number, { due: number; every: number | undefined; step(): void }>();
const underWay = { requests: 0, work: 0 };
let [now, lastId] = [0, 0];
let isSilent = false;
let sleepers: (() => void)[] = [];

/** Moves the clock on by `span` ms. Answers when its timers have run, in their order, and nothing is under way. */
export async function settle(
  span: number,
  { withRequests = true, withFrames }: Settling = {},
): Promise<void> {
  const end = now + span;
  for (let hasLooked = !withFrames; ; ) {
    await turn();
    if (underWay.work > 0 || (withRequests && underWay.requests > 0)) {
      await new Promise<void>((wake) => sleepers.push(wake));
      hasLooked = !withFrames;
    } else if (runNextTimer(end)) hasLooked = !withFrames;
    else if (hasLooked) break;
    else {
      await new Promise(requestAnimationFrame);
      await turn();
      hasLooked = true;
    }
  }
  now = Math.max(now, end);
}

/** Moves the clock until the app has drawn its first screen, or has had a minute for that. */
export async function start(): Promise<void> {
  while (now < 60_000 && !document.querySelector('.page.shown > * > *')) await settle(10);
}

/** While the service is silent a request runs into its time limit at once. One without a limit never ends. */
export function expectSilence(silent: boolean): void {
  isSilent = silent;
}

/** Of two that are due together, the one that was set first. */
function runNextTimer(end: number): boolean {
  const [next] = [...timers].sort(([, one], [, other]) => one.due - other.due);
  if (!next || next[1].due > end) return false;
  const [id, timer] = next;
  now = Math.max(now, timer.due);
  if (timer.every) timer.due = now + timer.every;
  else timers.delete(id);
  try {
    timer.step();
  } catch (error) {
    reportError(error);
  }
  return true;
}

function turn(): Promise<unknown> {
  const { port1, port2 } = new MessageChannel();
  port2.postMessage(0);
  return new Promise((go) => (port1.onmessage = go));
}

/** Counts something as under way; the answer ends that. */
function begin(kind: keyof typeof underWay): () => void {
  let isCounted = true;
  underWay[kind]++;
  return () => {
    if (isCounted) underWay[kind]--;
    isCounted = false;
    for (const wake of sleepers) wake();
    sleepers = [];
  };
}

function countUntil(target: EventTarget, events: string[], end = begin('work')): void {
  for (const event of events) target.addEventListener(event, end);
}

const isRemote = (address: string) => address.startsWith('http');

function beginRequest(address: string, hasLimit = false): () => void {
  if (!isRemote(address)) return begin('work');
  return isSilent && !hasLimit ? () => {} : begin('requests');
}

const setter =
  (repeats: boolean) =>
  (step: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) => {
    const wait = Math.max(0, Number(delay) || 0);
    timers.set(++lastId, {
      due: now + wait,
      every: repeats ? wait || 1 : undefined,
      step: () => step(...args),
    });
    return lastId;
  };
const clear = (id: number) => void timers.delete(id);
Object.assign(window, {
  setTimeout: setter(false),
  setInterval: setter(true),
  clearTimeout: clear,
  clearInterval: clear,
});

window.XMLHttpRequest = class extends XMLHttpRequest {
  private address = '';
  override open(method: string, address: string | URL): void {
    this.address = String(address);
    super.open(method, address);
  }
  override send(body?: XMLHttpRequestBodyInit | null): void {
    // The browser's own limit would go by the machine's time.
    const hasLimit = this.timeout > 0;
    this.timeout = isSilent && hasLimit && isRemote(this.address) ? 1 : 0;
    super.send(body);
    countUntil(this, ['loadend'], beginRequest(this.address, hasLimit));
  }
};

const fetchReal = window.fetch.bind(window);
window.fetch = async (address, options) => {
  const end = beginRequest(String(address));
  try {
    const reply = await fetchReal(address, options);
    const body = await reply.arrayBuffer();
    // Read from memory, a body still takes some tasks, which nothing would count.
    const text = async () => new TextDecoder().decode(body);
    return Object.assign(reply, {
      text,
      json: async () => JSON.parse(await text()),
      arrayBuffer: async () => body,
      blob: async () => new Blob([body], { type: reply.headers.get('Content-Type') ?? '' }),
    });
  } finally {
    end();
  }
};

/** Hands the result of each call of a method to `count`. */
function watch<Result>(owner: object, method: string, count: (result: Result) => unknown): void {
  const real = Reflect.get(owner, method);
  Reflect.set(owner, method, function (this: unknown, ...args: unknown[]) {
    const result = real.apply(this, args);
    count(result);
    return result;
  });
}

// The phone's database and its ciphers, which the protected store waits for.
watch<EventTarget>(IDBFactory.prototype, 'open', (request) => countUntil(request, ['success', 'error']));
watch<EventTarget>(IDBDatabase.prototype, 'transaction', (work) => countUntil(work, ['complete', 'abort']));
for (const method of ['generateKey', 'importKey', 'encrypt', 'decrypt', 'digest']) {
  watch<Promise<unknown>>(SubtleCrypto.prototype, method, (work) => {
    const end = begin('work');
    work.then(end, end);
  });
}

window.FileReader = class extends FileReader {
  override readAsDataURL(file: Blob): void {
    super.readAsDataURL(file);
    countUntil(this, ['loadend']);
  }
};

addEventListener('DOMContentLoaded', () => {
  new MutationObserver((changes) => {
    for (const added of changes.flatMap((change) => [...change.addedNodes])) {
      if (added instanceof HTMLScriptElement && added.src)
        countUntil(added, ['load', 'error'], beginRequest(added.src));
    }
  }).observe(document.head, { childList: true });
});
