/*
 * Turns a member document into the screen of a points card, with the holder, the dates and, where
 * they are switched on, the balance, its buttons and a code picture. Switches come from the
 * session and labels from the open card's row, so that row has to be opened before the card is
 * drawn. The document itself is stored, and the terms screen reads it from there later. The face
 * first shows the last known balance, and a request sent after drawing replaces it.
 */
import { text } from '../../catalogue/quorvel_language';
import { ownerMarkup } from '../../platform/cleaning';
import { elementsIn, joinedTextIn, parseXml, textIn } from '../../platform/definition';
import { addClasses, byId } from '../../platform/elements';
import { html, type Markup, prepared, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText, persistent, session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { inkOn } from '../../shell/look/colours';
import { pictureAt } from '../../shell/look/screenValue';
import { getMonthLoyalty } from '../../shell/monthNames';
import { pageSection } from '../../shell/pageTypes';
import { actions, button, card, heading, iconButton, screen } from '../../ui';
import { balanceRow, forgetBalance, loadBalance } from './balance';
import { cardLevel, cardSetting, openCard } from './openCard';

declare module '../../platform/operations' {
  interface Operations {
    loyaltycard_view: typeof loyaltycard_view;
    loyalty_info: typeof loyalty_info;
    getFormattedDate: typeof getFormattedDate;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The member document of the points card shown last. */
    loyalityXMLData: string;
  }
  interface SessionKeys {
    /** The number of that card. */
    memberCode: string;
  }
}

/** It stays English in an Arabic app. */
const lifetime1 = 'Life Time';
const HOLDER_CLASSES = 'page-content mediumContent bg-color';

/** Shows a member's card, and asks for its balance. */
export function loyaltycard_view(_flag: string, documentText: string): void {
  const member = parseXml(documentText);
  // Leaves before anything is stored, so the document, number and balance of the card before stay
  // as they were.
  if (!member) return console.warn('The member document is no XML');
  persistent.set('loyalityXMLData', documentText);
  const [number, name] = [joinedTextIn(member, 'memberCode'), joinedTextIn(member, 'memberName')];
  // Must come before the new number is stored, or the two would never differ, and before the face
  // is drawn, which shows the balance. The same card drawn again keeps its last balance until the
  // new one arrives.
  if (session.get('memberCode') !== number) forgetBalance();
  session.set('memberCode', number);
  // A document with a blank name keeps the stored one, which is what the face prints.
  if (name.trim()) persistent.set('profileName', name);

  const { hasPoints, hasCode } = switches();
  const parts = [cardFace(member, hasPoints), hasCode && codePicture(member)];
  appendHtml(screen({ classes: 'member-card', bottom: hasPoints && pointsButtons() }, parts), 8, cardLevel());
  // Only after the screen is added: loadBalance looks for the drawn card and asks for nothing if
  // it finds none.
  void loadBalance();
  addClasses(byId('contentHolder8'), HOLDER_CLASSES);
  session.set('fromLoyalty', 'true');
}

/** A switch that is neither 0 nor 1 turns both off. */
function switches(): { hasPoints: boolean; hasCode: boolean } {
  const [points, code] = [session.get('loyaltypointenabled'), session.get('qrcodeenabled')].map((value) =>
    Number.parseInt(value ?? '', 10),
  );
  // With "2" for points and "1" for the code both come out false. A missing value parses to NaN
  // and has the same effect.
  const areKnown = [points, code].every((value) => value === 0 || value === 1);
  return { hasPoints: areKnown && points === 1, hasCode: areKnown && code === 1 };
}

function cardFace(member: Document, hasPoints: boolean): Markup {
  const value = (name: string) => joinedTextIn(member, name);
  const [colour, image] = [value('memberBgColor').trim(), value('memberBgImage').trim()];
  // False for an empty or unknown colour, and then neither background nor ink is set. CSS.supports
  // takes one colour value, so a text that carries further declarations fails as well.
  const ground = CSS.supports('color', colour) && `background-color:${colour};color:${inkOn(colour)};`;
  // An empty end date stays empty. The header then goes without the ground colour, and the date
  // reads "Life Time".
  const end = getFormattedDate(value('validTo').trim());
  return html`<div class="member-face">
<div class="member-header" style="${end && ground}${image && `background-image:${pictureAt(image)}`}">${heading(value('memberHeader'))}</div>
<div class="member-rows" style="${ground}">
<div class="ui-line"><div class="ui-grow"><b dir="auto">${keptText('profileName')}</b><small>${text.id_card}<bdi>${value('memberCode')}</bdi></small></div>
${iconButton({ icon: 'icon-info', label: text.termcondition_coupon, tap: tap('loyalty_info') })}</div>
<div class="loyalty-dates">${date(getFormattedDate(value('validFrom')), cardSetting('loyaltycardIssueDateLabel'))}
${date(end || lifetime1, cardSetting('loyaltycardValidDateLabel'))}</div>
${hasPoints && html`<div id="totalpoints">${balanceRow()}</div>`}</div></div>`;
}

const date = (day: string, caption: string): Markup =>
  html`<div><b><bdi dir="ltr">${day}</bdi></b><small>${caption}</small></div>`;

function codePicture(member: Document): Markup {
  const code = html`<img width="140" src="${prepared(joinedTextIn(member, 'memberBarCodeImg'))}" alt="">`;
  return card(html`<div>${text.scancode_card}</div>${code}`, { classes: 'loyalty-barcode' });
}

function pointsButtons(): Markup {
  const classes = session.get('appPageShsize') ?? '';
  return actions(
    button({ label: text.add_card, classes, tap: tap('layalitycardaddpt', 'addpoint') }),
    button({
      label: text.redeem_card,
      classes,
      secondary: true,
      tap: tap('layalitycardaddpt', 'deletepoint'),
    }),
  );
}

/** "12/5/2016" becomes "5-Dec-2016"; what is no such date stays as it is. */
export function getFormattedDate(written: string): string {
  // "12/5/2016" splits into month 12, day 5 and the rest, 2016. In "2016" nothing is left for the
  // year, and in "13/1/2017" the first part names no month, so both come back as written.
  const [month, day, ...year] = written.split('/');
  const name = getMonthLoyalty(month).trim();
  return name && year.length > 0 ? `${day}-${name}-${year.join('/')}` : written;
}

/** The open card's own, or else the page's. */
function termsHeading(): string {
  const page = pageSection('loyaltycard', openCard.globalindex);
  // Only a heading that is a direct child of the page counts. One inside a card's row belongs to
  // that card and must not stand in for another's.
  const ofPage = elementsIn(page, 'loyaltycardtc').find(({ parentElement }) => parentElement === page);
  return textIn(openCard.row, 'loyaltycardtc') || (ofPage?.textContent ?? '');
}

/** The terms of the card. */
function loyalty_info(): void {
  const [register] = elementsIn(parseXml(keptText('loyalityXMLData')), 'loyalityRegister');
  const title = termsHeading();
  const terms = card(ownerMarkup(joinedTextIn(register, 'loyaltycardDescription')), { classes: 'prose' });
  // One level above the card, so 2 on a page of one card and 3 otherwise.
  appendHtml(screen({ classes: 'member-terms' }, [heading(title), terms]), 9, cardLevel() + 1);
  addClasses(byId('contentHolder9'), HOLDER_CLASSES);
}

expose({ loyaltycard_view, loyalty_info, getFormattedDate });
