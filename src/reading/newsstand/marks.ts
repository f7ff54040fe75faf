/** The phone's own record of who owns what. It outlasts sign-outs: each mark names its user. */
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { currentUser, isSameUser } from '../../shell/start/userCheck';

declare module '../../platform/operations' {
  interface Operations {
    getCurrentTimeStamp: typeof getCurrentTimeStamp;
    timeStampForDate: typeof timeStampForDate;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** Who has bought or collected the edition of that id last. */
    [edition: `newsStandPaidData${string}`]: string;
    /** When a user's subscription to a page ends (ms). */
    [subscription: `subscriptionValuepageId${string}user${string}`]: string;
    /** "true" once a plan was bought in the store, for hosts: no screen goes by it, since it names neither page nor end. */
    globalPaidCheck: string;
  }
}

export const markBought = (editionId: string, user: string): void =>
  persistent.set(`newsStandPaidData${editionId}`, user);

export const isBought = (editionId: string): boolean =>
  isSameUser(keptText(`newsStandPaidData${editionId}`), currentUser());

const subscriptionKey = (pageId: string, user: string) =>
  `subscriptionValuepageId${pageId}user${user}` as const;

export function markSubscribed(pageId: string, user: string, days: number): void {
  persistent.set(subscriptionKey(pageId, user), String(getCurrentTimeStamp() + timeStampForDate(days)));
}

/** The mark of a subscription that has ended is removed. */
export function subscriptionRuns(pageId: string): boolean {
  const runs = (key: Subscription) => Number(keptText(key)) > getCurrentTimeStamp();
  const own = subscriptionsOf(pageId, currentUser());
  for (const key of own) if (!runs(key)) persistent.remove(key);
  return own.some(runs);
}

type Subscription = ReturnType<typeof subscriptionKey>;

/** The key holds the user's address as he had written it when he subscribed. */
function subscriptionsOf(pageId: string, user: string): Subscription[] {
  const start = subscriptionKey(pageId, '');
  const keys = [subscriptionKey(pageId, user), ...Object.keys(localStorage)];
  return keys.filter(
    (key): key is Subscription => key.startsWith(start) && isSameUser(key.slice(start.length), user),
  );
}

const getCurrentTimeStamp = (): number => Date.now();
const timeStampForDate = (days: number | string): number => Number(days) * 86_400_000;

expose({ getCurrentTimeStamp, timeStampForDate });
