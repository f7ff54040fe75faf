import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import type { ServiceField } from '../../platform/service';
import { session } from '../../platform/stores';
import { tellNoAnswer } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { openCard } from './openCard';
import { askLoyalty, memberFields } from './requests';

/** A change of points, as the service is asked for it. */
export interface Booking {
  type: 'add' | 'redeem';
  points: string;
}

/** What is known of the open card's balance. Each new card screen and each booking begins another record. */
let ledger: { isCurrent: boolean; unanswered?: Booking } = { isCurrent: false };

/** Asks for the balance of the card that is drawn. The answer is dropped when another card or a booking has come since. */
export async function loadBalance(): Promise<void> {
  const [card] = all('.member-card');
  if (!card) return;
  const asked = { ...ledger, isCurrent: false };
  ledger = asked;
  await loadScreen({
    quiet: true,
    into: card,
    load: askBalance,
    draw: (balance) => ledger === asked && showBalance(balance),
    failed: () => activePage()?.querySelector('.member-card, .member-points') && tellNoAnswer(),
  });
}

/** Another member's points are none of this card's. */
export function forgetBalance(): void {
  openCard.totalpoints = undefined;
  ledger = { isCurrent: false };
}

/**
 * Brings the balance up to date for a booking, and tells whether the service has this one already: the cashier repeats
 * what got no answer, and a booking has no id by which the service would know it again. Rejects without a balance,
 * because nothing could then tell a second try from the first.
 */
export async function isBookedAlready({ type, points }: Booking): Promise<boolean> {
  const { isCurrent, unanswered } = ledger;
  if (isCurrent) return false;
  const [before, number] = [openCard.totalpoints, session.get('memberCode')];
  const balance = await askBalance();
  if (session.get('memberCode') !== number) throw new Error('Another card has been opened');
  showBalance(balance);
  const isRepeated = unanswered?.type === type && Number(unanswered.points) === Number(points);
  return isRepeated && balance === (before ?? 0) + Number(points) * (type === 'add' ? 1 : -1);
}

/** Answers with the service's reply. */
export async function sendBooking(booking: Booking): Promise<string> {
  const fields: ServiceField[] = [...memberFields(), ['points', booking.points], ['type', booking.type]];
  let unanswered: Booking | undefined = booking;
  ledger = { isCurrent: false };
  try {
    const reply = await askLoyalty('memberCardPoints', fields);
    unanswered = undefined;
    return reply;
  } finally {
    // A balance that came meanwhile may have been read before the booking.
    ledger = { isCurrent: false, unanswered };
  }
}

/**
 * A new member may get no number, and has no points. For one who had some it is a failure: taken as 0, it would decide
 * wrongly what became of a booking without an answer.
 */
async function askBalance(): Promise<number> {
  const balance = Number.parseInt(await askLoyalty('memberCardPointsDetail', memberFields()), 10);
  if (Number.isNaN(balance) && (openCard.totalpoints ?? 0) > 0) throw new Error('The balance is no number');
  return balance || 0;
}

/** Who sees the true balance knows what became of a booking without an answer. */
function showBalance(balance: number): void {
  openCard.totalpoints = balance;
  ledger = { isCurrent: true };
  for (const row of all('.member-card #totalpoints')) row.innerHTML = balanceRow().toString();
  for (const line of all('#availablepoints')) line.textContent = availablePoints();
}

export const balanceRow = (): Markup =>
  html`<b>${knownPoints()} ${text.point_card}</b><small>${text.balance_card}</small>`;

export const availablePoints = (): string => `${text.availablepoints_card}${knownPoints()}`;

const knownPoints = (): number | string => openCard.totalpoints ?? '–';
