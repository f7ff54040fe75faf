/** Runs in the page: all that the phone keeps, so that one walk leaves nothing to the next. */
export const kept = (): string =>
  JSON.stringify([valuesOf(localStorage), valuesOf(sessionStorage), window.standIn.host.kept]);

/** False when another user has come meanwhile, whom the running app still knows. */
export function putBack(kept: string): boolean {
  const [local, session, ofHost] = JSON.parse(kept);
  const { host } = window.standIn;
  const isSameUser =
    localStorage.fooduserid === local.fooduserid && host.kept.loginStatus === ofHost.loginStatus;
  refill(localStorage, local);
  refill(sessionStorage, session);
  Object.assign(host.kept, ofHost);
  return isSameUser;
}

function refill(store: Storage, values: Record<string, string>): void {
  for (const key of Object.keys(valuesOf(store))) if (!(key in values)) store.removeItem(key);
  for (const [key, value] of Object.entries(values))
    if (store.getItem(key) !== value) store.setItem(key, value);
}

/** Without the app definition, which is long and stays the same. */
const valuesOf = (store: Storage) =>
  Object.fromEntries(Object.entries(store).filter(([key]) => key !== 'xml'));
