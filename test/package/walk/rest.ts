/**
 * Runs in the page, ahead of the runtime. It knows the requests that are under way and the timers that are set, so a
 * test can wait for the app to come to rest without sitting out any delay: timers are run early, in their order.
 */
let underWay = 0;
let isSilent = false;
let skipped = 0;
let woken = () => {};
const timers = new Map<number, { due: number; run(): void }>();
const [setReal, clearReal] = [window.setTimeout.bind(window), window.clearTimeout.bind(window)];
const now = () => performance.now() + skipped;

/** Answers when nothing is under way and the next `span` ms of the app's time hold no timer. */
export async function comeToRest(span: number, withFrames = true): Promise<void> {
  let end = now() + span;
  for (let hasLooked = false; ; ) {
    const before = performance.now();
    await turn();
    while (underWay > 0) {
      await new Promise<void>((wake) => (woken = wake));
      await turn();
    }
    const [next] = [...timers.values()].sort((one, other) => one.due - other.due);
    // The time that a busy machine takes is none of the app's.
    end += performance.now() - before;
    if (next && next.due <= end) {
      skipped += Math.max(0, next.due - now());
      next.run();
      hasLooked = false;
    } else if (hasLooked || !withFrames) return;
    else {
      // Observers of what has come into view, and dialogs that have closed, are told with a frame.
      const start = performance.now();
      await new Promise(requestAnimationFrame);
      await new Promise((go) => setReal(go));
      end += performance.now() - start;
      hasLooked = true;
    }
  }
}

/** While the service is silent a request runs into its time limit at once. One without a limit never ends. */
export function expectSilence(silent: boolean): void {
  isSilent = silent;
}

function turn(): Promise<unknown> {
  const { port1, port2 } = new MessageChannel();
  port2.postMessage(0);
  return new Promise((go) => (port1.onmessage = go));
}

/** Counts a request as under way; the answer ends that. */
function begin(address: string, hasLimit = false): () => void {
  let isCounted = hasLimit || !isSilent || !address.startsWith('http');
  if (isCounted) underWay++;
  return () => {
    if (isCounted) underWay--;
    isCounted = false;
    woken();
  };
}

Object.assign(window, {
  setTimeout(step: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) {
    const run = () => {
      window.clearTimeout(id);
      try {
        step(...args);
      } catch (error) {
        reportError(error);
      }
    };
    const id = setReal(run, delay);
    timers.set(id, { due: now() + delay, run });
    return id;
  },
  clearTimeout(id: number) {
    timers.delete(id);
    clearReal(id);
  },
});

window.XMLHttpRequest = class extends XMLHttpRequest {
  private address = '';
  override open(method: string, address: string | URL): void {
    this.address = String(address);
    super.open(method, address);
  }
  override send(body?: XMLHttpRequestBodyInit | null): void {
    if (isSilent && this.timeout && this.address.startsWith('http')) this.timeout = 1;
    super.send(body);
    this.addEventListener('loadend', begin(this.address, this.timeout > 0));
  }
};

const fetchReal = window.fetch.bind(window);
window.fetch = async (address, options) => {
  const end = begin(String(address));
  try {
    const reply = await fetchReal(address, options);
    await reply.clone().arrayBuffer();
    return reply;
  } finally {
    end();
  }
};

addEventListener('DOMContentLoaded', () => {
  new MutationObserver((changes) => {
    for (const added of changes.flatMap((change) => [...change.addedNodes])) {
      if (!(added instanceof HTMLScriptElement && added.src)) continue;
      const end = begin(added.src);
      for (const event of ['load', 'error']) added.addEventListener(event, end);
    }
  }).observe(document.head, { childList: true });
});
