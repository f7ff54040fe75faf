/*
 * Draws the grid of a stamp card and decides what opening a card leads to. A card with stamps gets
 * its grid, whose buttons lead on to the stamp and freebie screens; a card without them skips the
 * grid and opens the freebie at once, unless that was its single use. Used stamps are read from
 * the kept count at each drawing, so a new count must be stored before refreshGrid is called.
 */
import { text } from '../../catalogue/quorvel_language';
import { all, hide } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { alertPopUp } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { heading, icon } from '../../ui';
import { headerPicture, onCard } from './look';
import { isFull, noteOpenCard, type StampCard, setStampCount, stampCardAt, stampCount } from './stampCard';
import { onFreeStampClick } from './stampScreens';

declare module '../../platform/operations' {
  interface Operations {
    openLoyaltyInnerPageAfterWebValidation: typeof openLoyaltyInnerPageAfterWebValidation;
  }
}

/** Shows a card's stamps; one without stamps goes straight to its freebie. */
export function openLoyaltyInnerPageAfterWebValidation(position: number, index: number): void {
  hide('.stamp-terms');
  const card = stampCardAt(position, index);
  if (!card) return;
  noteOpenCard(card);
  if (card.stamps > 0) appendHtml(stampGrid(card), 2, 2);
  else openFreebieOnly(card);
}

/** For a count that changes while the grid stands already: with the old one the merchant would stamp again. */
export function refreshGrid(card: StampCard): void {
  for (const stamps of all('.stamp-grid .stamps')) {
    // The count key holds both card number and page id, so a grid of another card is left alone.
    // The count is read anew from the store, so it doesn't matter how old the card object is.
    if (stamps.dataset.card === card.countKey) stamps.outerHTML = stampsOf(card).toString();
  }
}

const stampGrid = (card: StampCard): Markup =>
  onCard(card, 'stamp-grid', [
    headerPicture(card),
    heading(card.value('fld_card_name')),
    html`<p>${card.value('fld_brief_desc')}</p>`,
    stampsOf(card),
  ]);

function stampsOf(card: StampCard): Markup {
  const { stamps, position, index, value, countKey } = card;
  const count = stampCount(card) ?? 0;
  return html`<div class="stamps" data-card="${countKey}">
${Array.from({ length: stamps }, (_, n) => stamp(card, n + 1, n < count))}
<button type="button" class="stamp free ${isFull(card) && 'earned'}" aria-label="${value('finalfreebietext')}" ${tap('onFreeStampClick', stamps, position, index)}>${icon(value('freesloticon'))}</button></div>`;
}

function stamp({ position, index, value }: StampCard, number: number, isUsed: boolean): Markup {
  const isNumbered = Number(value('show_numbers_input')) === 1;
  // An unused stamp on a numbered card shows its number alone, and a used one the icon and the
  // number. Without numbers the icon is always there, and only the class tells used from unused.
  const face = html`${(isUsed || !isNumbered) && icon(value('cardstampicon'))}${isNumbered && html`<b>${number}</b>`}`;
  return html`<button type="button" class="stamp ${isUsed && 'used'}" aria-label="${number}" aria-pressed="${String(isUsed)}" ${tap('onStampClick', number, position, index)}>${face}</button>`;
}

function openFreebieOnly(card: StampCard): void {
  // A redeemed freebie leaves 0 + 1 = 1 on a card of limit 1, which is what bars it here.
  // Otherwise the count is set to 0, because isFull wants it equal to the 0 stamps, and a missing
  // count would keep the freebie shut.
  if (stampCount(card) !== 1 || Number(card.useLimit) !== 1) {
    setStampCount(card, 0);
    onFreeStampClick(0, card.position, card.index);
  } else alertPopUp(text.alert_loyalty, text.cardalreadyredeemed_loyalty);
}

expose({ openLoyaltyInnerPageAfterWebValidation });
