import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { loadScreen } from '../../shell/loadScreen';
import { openCard } from './openCard';
import { askLoyalty, memberFields, tellDisapproved } from './requests';

/** Asks for the balance of the card that is drawn. The answer is dropped when another has taken its place. */
export async function loadBalance(): Promise<void> {
  const [card] = all('.member-card');
  if (!card) return;
  await loadScreen({
    quiet: true,
    into: card,
    load: () => askLoyalty('memberCardPointsDetail', memberFields()),
    draw(reply) {
      openCard.totalpoints = Number.parseInt(reply, 10) || 0;
      for (const row of all('#totalpoints', card)) row.innerHTML = balanceRow().toString();
      for (const line of all('#availablepoints')) line.textContent = availablePoints();
    },
    failed: () => activePage()?.querySelector('.member-card, .member-points') && tellDisapproved(),
  });
}

export const balanceRow = (): Markup =>
  html`<b>${openCard.totalpoints} ${text.point_card}</b><small>${text.balance_card}</small>`;

export const availablePoints = (): string => `${text.availablepoints_card}${openCard.totalpoints}`;
