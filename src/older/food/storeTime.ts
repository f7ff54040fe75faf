import { text } from '../../catalogue/quorvel_language';
import { commerce } from '../../commerce/state';
import { buildPopup, hoursRow } from '../../food/checkout/storeTimePopup';
import type { TimeRules } from '../../food/checkout/timeChecks';
import { openingText, timeFault } from '../../food/checkout/timeWindows';
import { html, type Markup } from '../../platform/markup';
import { closePopup, openPopup } from '../../platform/popups';
import { subheading } from '../../ui';
import { expose } from './expose';

export const TIME_RULES: TimeRules = {
  /** The lead is added to the opening as a plain number. An exempt app takes what is too soon without a further test. */
  faultOf(wish) {
    const faults = wish.windows.map((window) =>
      timeFault({ ...wish, windows: [window], exempt: false, readyAt: (opening, lead) => opening + lead }),
    );
    if (faults.includes(undefined)) return undefined;
    // The window that holds the time tells more than those that don't.
    const fault = faults.find((found) => found?.kind !== 'outside') ?? faults[0];
    return wish.exempt && fault?.kind === 'too soon' ? undefined : fault;
  },
  outside(way, windows) {
    const { opening = 0, closing = 0 } = windows.at(-1) ?? {};
    const [from, to] = [opening, onTheClock(closing)].map(way === 'delivery' ? twelveHours : openingText);
    return way === 'delivery'
      ? `${text.pppleasestoreopentimee_food}${from}${text.toText_food}${to}`
      : `Please enter a preferred pick up time between store open time ${from} and store close time ${to}`;
  },
  deliveryWords: () => ({
    title: text.ddddeliveryime_food,
    noTime: text.pppleaseentepreferreddelivery_food,
  }),
};

/** The last time that a closing of `plainHours` lets through: 1759 for 1775, and 0 for midnight. */
const onTheClock = (closing: number): number => (closing - Math.max((closing % 100) - 59, 0)) % 2400;

const twelveHours = (time: number): string =>
  openingText(time).replace(/^\d+/, (hour) => String(Number(hour) % 12 || 12));

function openShedulePopup12(): void {
  const { storeOpenTimearryview, storeOperactiontOpenTimearryview } = commerce;
  buildPopup(html`${part('Store Opening Time', 'Opening time', storeOpenTimearryview, commerce.storeWorkingTimearryview)}
${part('Customer Servicing Time', 'Start time', storeOperactiontOpenTimearryview, commerce.storeOperactiontWorkingTionimearryview)}`);
}

function part(title: string, label: string, starts: string[], hours: string[]): Markup | false {
  const rows = starts.map((start, i) => hoursRow(label, withColon(start), withColon(hours[i] ?? '')));
  return rows.length > 0 && html`<li>${subheading(title)}</li>${rows}`;
}

/** "930" gives "09:30". What is more than digits stays as it is. */
const withColon = (time: string): string =>
  /^\d+$/.test(time) ? time.padStart(4, '0').replace(/^../, '$&:') : time;

/** The forms' message pop-up, which they open and close by their own, slower steps. */
const MESSAGE = 'popup-outside-page';
const closePopup2 = (): void => void setTimeout(closePopup, 500, MESSAGE);

expose({
  openShedulePopup12,
  closePopup2,
  openPopup() {
    setTimeout(() => {
      openPopup(MESSAGE);
      closePopup2();
    }, 500);
  },
});
