/**
 * The tests of a file share one page. What a test has set going must end with it, as it does when an app is closed:
 * else its late reply or timer acts on the next test's screen, and only on a machine that is slow in the right way.
 */
const requests = new Set<XMLHttpRequest>();
const timers = new Set<number>();

/** Neither stopped with the page's time nor ended with a test. */
export const realTimeout = window.setTimeout.bind(window);

const { send } = XMLHttpRequest.prototype;
XMLHttpRequest.prototype.send = function (body) {
  requests.add(this);
  this.addEventListener('loadend', () => requests.delete(this));
  send.call(this, body);
};

for (const name of ['setTimeout', 'setInterval'] as const) {
  const start: Window['setTimeout'] = window[name].bind(window);
  const noted = (...args: Parameters<typeof start>): number => {
    const timer = start(...args);
    timers.add(timer);
    return timer;
  };
  Object.assign(window, { [name]: noted });
}
const stop = window.clearTimeout.bind(window);

export function endLeftovers(): void {
  for (const request of requests) request.abort();
  for (const timer of timers) stop(timer);
  requests.clear();
  timers.clear();
}

export const isAsking = (): boolean => requests.size > 0;

/** Waits until every request has ended and the page has acted on it; also those that a reply sets off. */
export async function repliesIn(): Promise<void> {
  while (requests.size > 0) {
    await Promise.all(
      Array.from(requests, (request) => new Promise((ended) => request.addEventListener('loadend', ended))),
    );
    // The page acts through a chain of promises, which has run out by the next task.
    await new Promise((go) => realTimeout(go));
  }
}
