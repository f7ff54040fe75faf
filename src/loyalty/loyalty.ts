/*
 * Lists the stamp cards of one page of the app definition and puts them on the screen. Only cards
 * that are switched visible get an entry, which pairs a front that opens the card with terms that
 * stay hidden until the info button is tapped. Button and terms find each other through the card's
 * position, which is part of the element's id. The taps name their operations as text, so a
 * handler has to be exposed under the same name to be reached.
 */
import { text } from '../catalogue/quorvel_language';
import { textIn } from '../platform/definition';
import { byId } from '../platform/elements';
import { html, type Markup, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { getMonthLoyalty } from '../shell/monthNames';
import { pageSection } from '../shell/pageTypes';
import { card, dateBadge, icon, iconButton, screen, subheading } from '../ui';
import { endText, startOf } from './stamps/dates';
import { backgroundOf, headerPicture } from './stamps/look';
import { type StampCard, stampCards } from './stamps/stampCard';
import './stamps/sync';
import './stamps/validation';

declare module '../platform/operations' {
  interface Operations {
    onLoylityInfoClick: typeof onLoylityInfoClick;
  }
}

/** The stamp cards page. */
export function startLoyaltyParsing(index: number): void {
  restoreLanguage();
  const section = pageSection('loyalty', index);
  session.set('loyaltycardUniqueId', textIn(section, 'loyaltycardUniqueId'));
  // The setting is compared as a number: "1" lists the card, while an empty text becomes 0, a word
  // becomes NaN, and both leave it out.
  const listed = stampCards(index).filter(({ value }) => Number(value('card_visibility')) === 1);
  appendHtml(screen({ classes: 'stamp-cards' }, listed.map(listedCard)), '', 1);
}

function listedCard(stampCard: StampCard): Markup {
  const { position, index, value, pageText } = stampCard;
  const { day, month, year } = startOf(value('loyalty_valid_from'));
  // An empty end text leaves a bare line break where the valid-till line would stand.
  const end = endText(value('loyalty_valid_to'));
  const front = card(
    html`<div class="stamp-banner" ${backgroundOf(stampCard)}>${headerPicture(stampCard)}<span class="stamp free">${icon(value('freesloticon'))}</span></div>
<div class="stamp-summary">${dateBadge({ month: getMonthLoyalty(month, 'full'), day, year })}<div class="ui-grow">
${subheading(value('fld_card_name'))}<p>${shortened(value('fld_brief_desc'))}</p>
<p class="quiet">${end ? html`${pageText('loyaltyvalidtill')} <bdi dir="ltr">${end}</bdi>` : html`<br>`}</p></div></div>`,
    { tap: tap('openLoyaltyInnerPage', position, index) },
  );
  const disclaimer = html`${raw(pageText('loyaltytc'))}<br>${raw(value('carddesclaimer').trim())}<br><br>`;
  return html`<div class="stamp-listed">${front}<div id="stampTerms${position}" class="stamp-terms prose" hidden>${disclaimer}</div>
${iconButton({ icon: 'icon-info', label: text.termcondition_coupon, tap: tap('onLoylityInfoClick', position) })}</div>`;
}

/**
 * A text of 40 characters stays whole; one of 41 becomes its first 40 and three dots.
 */
const shortened = (words: string): string => (words.length > 40 ? `${words.slice(0, 40)}...` : words);

function onLoylityInfoClick(position: number): void {
  byId(`stampTerms${position}`)?.toggleAttribute('hidden');
}

expose({ startLoyaltyParsing, onLoylityInfoClick });
