/**
 * The native host application. It puts two objects into the page before the runtime loads (HOST.md):
 * `toaster`, whose methods answer at once, and `hostReceiver`, which takes requests and plugin calls.
 * Modules declare beside their code what they use of the host.
 */
export interface HostMethods {
  /** Ends the app. */
  exitApp(): void;
  /** "true" while a user is signed in. */
  getLoginStatus(): string;
  /** "true" after a sign-in, empty after a sign-out. */
  getUserStatus(): string;
}

/** Requests without an answer: the prefix, with what follows it in the text. */
export interface HostRequests {
  /** Close the host's website view. */
  'removeWebSite:': true;
  'removewebsitewithoutads:': true;
}

export interface HostReceiver {
  /** Takes the exact text of a request. */
  request(text: string): void;
  /** Runs a plugin service; one of the two steps may be called later. */
  plugin(
    service: string,
    action: string,
    args: unknown[],
    success: (result?: unknown) => void,
    fail: (error?: unknown) => void,
  ): void;
}

declare global {
  interface Window {
    toaster?: Record<string, (...args: unknown[]) => unknown>;
    hostReceiver?: HostReceiver;
  }
}

/** The host's methods. One that this host lacks answers undefined. */
export const toaster = new Proxy({} as HostMethods, {
  // The method is called on the host's own object: a native object refuses detached calls.
  get:
    (_, name: string) =>
    (...args: unknown[]) =>
      window.toaster?.[name]?.(...args),
});

/**
 * Sends a request to the host as exact text. Putting it into the page's location would not do: a browser
 * lower-cases what looks like a scheme and resolves the rest against the page's address.
 */
export function hostRequest(prefix: keyof HostRequests, data = ''): void {
  if (window.hostReceiver) window.hostReceiver.request(prefix + data);
  else console.info(`No host takes the request ${prefix}`);
}

/**
 * The fields of a request or of a prefixed text, joined by its separator. No host unescapes them, so a blank takes the
 * separator's place within a field: none of the others may end up in its neighbour's.
 */
export const joinFields = (fields: readonly unknown[], separator: string): string =>
  fields
    .map((field) => String(field).replaceAll(separator, ' '))
    .map((field, at) => (at < fields.length - 1 && runsInto(separator, field) ? `${field} ` : field))
    .join(separator);

/** As "C#" before "#####": the host would find the separator too early, and give its last sign to the next field. */
const runsInto = (separator: string, field: string): boolean =>
  (field + separator).indexOf(separator) < field.length;

export function hostPlugin(
  service: string,
  action: string,
  args: unknown[],
  success: (result?: unknown) => void = () => {},
  fail: (error?: unknown) => void = () => {},
): void {
  if (window.hostReceiver) window.hostReceiver.plugin(service, action, args, success, fail);
  else fail('No host');
}
