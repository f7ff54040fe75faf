/** The two screens that the customer hands to the merchant: for a stamp, and for the freebie. */
import { text } from '../../catalogue/quorvel_language';
import { all, hide, show } from '../../platform/elements';
import { type Content, html, type Markup, on, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { headerButtons } from '../../shell/header/headerButtons';
import { button, heading, icon } from '../../ui';
import { askForCode, backToChoices, codeBlock, forgetCode } from '../codeBlock';
import { validityWindow } from './dates';
import { onCard } from './look';
import { isFull, noteOpenCard, type StampCard, stampCardAt } from './stampCard';

declare module '../../platform/operations' {
  interface Operations {
    onStampClick: typeof onStampClick;
    onFreeStampClick: typeof onFreeStampClick;
    callQrOrValidate: (type: string) => void;
    openSecurity: () => void;
    keepCodeDigits: typeof keepCodeDigits;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The code that the stamp screen accepts. */
    validateCode: string;
  }
}

/** The tapped stamp only chooses the icon and the name. */
function onStampClick(stampNumber: number, position: number, index: number): void {
  const card = stampCardAt(position, index);
  if (!card) return;
  // A full card takes no further stamp until its freebie has been redeemed.
  if (isFull(card)) {
    return alertPopUp(text.error_loyalty, text.pleaseuseyourfreebiestamp_loyalty);
  }
  const { value } = card;
  // Set for stamps only: the freebie's screen leaves it alone, as redeemFreebie sends the entered
  // code to the service.
  session.set('validateCode', value('unlockcode'));
  const [icons, names] = [value('midcardicon').split(','), value('freebie_name').split(',')];
  // Both lists need more than one entry, or neither is used. With icons "a,b" and names
  // "Tea,Cake", stamp 2 gets "b" and "Cake"; with the single name "Tea" it gets the card's common
  // icon and no name. So does a stamp beyond the end of the lists.
  const entryOf = (list: string[]) => (icons.length > 1 && names.length > 1 && list[stampNumber - 1]) || '';
  const [validFrom, validTo] = validityWindow(value('loyalty_valid_from'), value('loyalty_valid_to'));
  // Here index goes before position, while the freebie's operation takes position first. Both are
  // numbers, so the type checker wouldn't notice a swap.
  showScreen(
    card,
    entryOf(icons) || value('cardstampicon'),
    html`<p>${card.pageText('loyaltyhanddevice')} <b>${entryOf(names)}</b></p>`,
    tap('performStampCardValidation', validFrom, validTo, index, position),
  );
}

/** Opens only for a full card. */
export function onFreeStampClick(stampNumber: number, position: number, index: number): void {
  const card = stampCardAt(position, index);
  // Whether the freebie is due depends on the kept count alone; stampNumber is merely passed on to
  // the validation.
  if (!card || !isFull(card)) return;
  const words = (state: 'loyaltyearned' | 'loyaltyredeemed') =>
    html`<b>${text.congrats_loyalty}</b><br>${card.pageText(state)} ${card.value('finalfreebietext')}`;
  // Both messages are drawn at once, the second one hidden, so that showRedeemed can swap them
  // without drawing the screen again.
  showScreen(
    card,
    card.value('freesloticon'),
    html`<p class="freebie-earned">${words('loyaltyearned')}</p><p class="freebie-redeemed" hidden>${words('loyaltyredeemed')}</p>`,
    tap('performFreeStampCardValidation', stampNumber, position, index),
  );
}

function showScreen(card: StampCard, sign: string, words: Content, validate: Markup): void {
  noteOpenCard(card);
  // The page's own words for submit and cancel give way to the catalogue's when they are blank,
  // since pageText trims them. The labels for typing and scanning have no such substitute.
  const controls = codeBlock('', {
    type: { label: card.pageText('validateTyping'), tap: tap('callQrOrValidate', 'code') },
    scan: { label: card.pageText('validateScanning'), tap: tap('callQrOrValidate', 'QR') },
    submit: { label: card.pageText('loyaltyvalidate') || text.submit_card, tap: validate },
    cancel: { label: card.pageText('loyaltycancel') || text.cancel_card, tap: tap('openSecurity') },
    field: html`inputmode="numeric" aria-label="${text.entersecuritycode_card}" ${on('input', 'keepCodeDigits', thisElement)}`,
  });
  const top = html`<span class="stamp used">${icon(sign)}</span>${heading(card.value('fld_card_name'))}`;
  // The grid lies on level 2 and this screen on 3. A card that is only a freebie gets here with no
  // grid drawn below it.
  appendHtml(onCard(card, 'stamp-screen', [top, words, controls]), 3, 3);
}

/** Only typing is filtered: the scanner writes any text into the field. */
function keepCodeDigits(field: HTMLElement): void {
  // "47a11" becomes "4711". Digits of other scripts go too, as \D matches everything but 0 to 9.
  // Setting the value from code raises no input event, so this doesn't call itself again.
  if (field instanceof HTMLInputElement) field.value = field.value.replace(/\D/g, '');
}

/** The freebie's screen after the service has said yes. */
export function showRedeemed({ position, index }: StampCard): void {
  forgetCode('');
  headerButtons({ mainback: false, mainbackfoodecom: false, logo: true });
  hide('#stampCardBtn, #StampTxtFld, #validateOptions, .freebie-earned');
  show('#securityCode, .freebie-redeemed');
  // A stray scan presses the button even when it is hidden.
  for (const submit of all('#stampCardBtn')) submit.setAttribute('disabled', '');
  const back = button({
    label: text.back_ui,
    secondary: true,
    tap: tap('performCancelCardValidation', position, index),
  });
  // The old button would lead back to the choice between typing and scanning, which makes no sense
  // once the freebie is given. The new one leaves the screen through performCancelCardValidation.
  for (const cancel of all('#securityCode .loyalty-cancel')) cancel.outerHTML = back.toString();
}

expose({
  onStampClick,
  onFreeStampClick,
  // The type is the word given in showScreen's taps, 'code' or 'QR'.
  callQrOrValidate: (type) => askForCode('', type),
  openSecurity: () => backToChoices(''),
  keepCodeDigits,
});
