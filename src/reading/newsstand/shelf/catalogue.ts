/** "View All": the featured edition, then the previous issues from the latest back. */
import { text } from '../../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../../platform/definition';
import { html, type Markup, tap } from '../../../platform/markup';
import { activePage } from '../../../platform/pages';
import { makePopup } from '../../../platform/popups';
import { isAppAmong } from '../../../platform/service';
import { settings } from '../../../platform/settings';
import { type Button, button, card, emptyState } from '../../../ui';
import { isBought, subscriptionRuns } from '../marks';
import { catalogueMenu, showStand } from '../menus';
import { CHOICES, choicesPopup } from '../money/choices';
import { priceIn } from '../money/paypal';
import { type EditionRecord, editionsOf, getPageIdentifierNewsstand, stand, toOpen } from '../section';
import { featuredOffers, issueOffers, type Offer, type Standing } from './offers';
import { cover, editionRow, shelf, shelfTitle } from './shelf';
import './collection';

/**
 * An edition with its standing and a button for each `Offer`. Choosing is then a lookup: where
 * `issueOffers` answers sample and price, `issueRow` draws `buttons.sample` and `buttons.price`.
 */
interface Shelved {
  edition: EditionRecord;
  standing: Standing;
  buttons: Record<Offer, Button>;
}

/**
 * Draws the catalogue anew from the marks as they are now, so a purchase must be marked before
 * this is called. The pop-up's markup is part of the catalogue; `makePopup` therefore comes after
 * `showStand`.
 */
export function showCatalogue(index: number | string): void {
  showStand(catalogue(index), catalogueMenu());
  makePopup(CHOICES);
}

/**
 * Read from the page itself, so no flag has to be kept in step. What ends a purchase asks this
 * before it redraws, and so leaves a user who is on the other tab where he is. Without an active
 * page the answer is false.
 */
export const isCatalogueShown = (): boolean =>
  Boolean(activePage()?.querySelector('.newsTand-MobileTab > .tabViewall.active'));

function catalogue(index: number | string): Markup {
  const subscribed = subscriptionRuns(getPageIdentifierNewsstand(index));
  // `editionsOf` puts the oldest first, so of three editions the one at position 2 is the latest.
  // Positions are counted before the featured edition is taken out: if that one is the latest, no
  // previous issue offers a plan.
  const shelved = editionsOf(index).map((edition, position, { length }) => ({
    edition,
    standing: {
      bought: isBought(edition.id),
      subscribed,
      latest: position === length - 1,
    },
    buttons: buttonsOf(edition, String(position), String(index)),
  }));
  // `pop` and `reverse` change the array they are called on. Here that is the copy made by
  // `filter`, so `shelved` keeps its order and its length for the empty notice below.
  const featured = shelved.filter(({ edition }) => edition.isFeatured).pop();
  const issues = shelved.filter(({ edition }) => !edition.isFeatured).reverse();
  const tabs: [string, string] = [
    label('viewAll', text.view_all_newsstand),
    label('myCollection', text.my_collection_newsstand),
  ];
  return shelf(index, 0, tabs, [
    featured && featuredBlock(featured),
    issues.length > 0 && shelfTitle('Previous issues'),
    issues.map(issueRow),
    shelved.length === 0 && emptyState({ icon: 'icon-book', text: '' }),
    choicesPopup(),
  ]);
}

/** The owner's own word for a button. Where he has left one empty, the button would be blank. */
const label = (name: string, standard: string): string =>
  textIn(elementsIn(stand.newsStandSection, 'newsstandLanguageText')[0], name).trim() || standard;

/**
 * Makes the buttons without asking which of them fit; `issueOffers` and `featuredOffers` decide
 * that. A new `Offer` needs its entry here, or the record no longer fits its type.
 */
function buttonsOf(
  { id, sample, full }: EditionRecord,
  position: string,
  index: string,
): Record<Offer, Button> {
  // The order is that of `Wish`, which `buyOneEdition` takes apart by position. The second edition
  // of newsstand 0 at 4.50 with the id 17 gives '1', '0', '4.50', '17'. The amount goes along as
  // the definition has it, not as `priceIn` shows it.
  const purchase = [position, index, stand.amt, id] as const;
  const price = html`<bdi>${stand.currency} ${priceIn(stand.amt) ?? stand.amt}</bdi>`;
  // Inside this helper `tap` is the finished markup, not the imported function that makes it.
  const priceArea = (label: Button['label'], tap: Markup) => ({
    label,
    tap,
    classes: 'newstand-mobile-botPrice',
  });
  // `view` and `free` share the first, `price`, `buyOne` and `buyNow` the second: these differ in
  // their label alone. For a full file that isn't there, `toOpen` puts two empty strings into the
  // tap.
  const [open, buy] = [tap('filePreview', ...toOpen(full)), tap('buyOneEdition', ...purchase)];
  const buyNow = label('buyNowAlbum', text.buy_now_newsstand);
  return {
    sample: {
      label: label('previewText', text.preview_newsstand),
      classes: 'newstand-mobile-subscribe',
      plain: true,
      tap: tap('filePreview', ...toOpen(sample)),
    },
    subscribe: {
      label: label('subscribeNowText', text.subscribe_now_newsstand),
      id: 'subscribe_btn_neswtand',
      classes: 'newstand-mobile-subscribe newstand-mobile-onrangBtn',
      tap: tap(
        'openPopUpForSubscriptionType',
        ...purchase,
        stand.subsciptionBundleId,
        stand.subscriptionBundleIdYearly,
      ),
    },
    view: priceArea(text.view_newsstand, open),
    free: priceArea('Free', open),
    collect: priceArea(label('addToCollection', text.add_to_collection), tap('addtoCollection', id)),
    price: priceArea(price, buy),
    buyOne: priceArea(html`<span>${label('buyThisFor', text.buy_this_for_newsstand)} ${price}</span>`, buy),
    buyNow: priceArea(buyNow, buy),
    album: priceArea(buyNow, tap('openPopUpForAlbumType', ...purchase, stand.paymentTypeGlobal)),
  };
}

/**
 * "5-2016" becomes "5 - 2016"; a text of fewer than two characters counts as no date.
 */
const dateLine = ({ monthYear }: EditionRecord): string =>
  monthYear.length < 2 ? '' : monthYear.split('-').join(' - ');

function issueRow({ edition, standing, buttons }: Shelved): Markup {
  const offers = issueOffers(edition, stand, standing).map((offer) =>
    button({ ...buttons[offer], compact: true }),
  );
  return editionRow(edition, dateLine(edition), offers);
}

/**
 * Unlike a row, the card has fixed places: `open` is there in any case, while `cover`, `subscribe`
 * and `buy` may be undefined and are then left out.
 */
function featuredBlock({ edition, standing, buttons }: Shelved): Markup {
  const offers = featuredOffers(edition, stand, standing);
  // Only the free button below the text changes its opener. The cover and the button on it keep
  // the `filePreview` of their own offers.
  const inWebView = offers.buy === 'free' && isAppAmong(settings.newsstandWebViewApps);
  const buy = offers.buy && {
    ...buttons[offers.buy],
    id: 'featured_purchase_btn_neswtand',
    ...(inWebView && { tap: tap('opennativepdf', edition.full.address) }),
  };
  // `classes` stands after the spread and so replaces the button's own. Without `offers.cover` the
  // picture gets no tap.
  return card(
    html`<div class="newstand-Mobile-date quiet" dir="auto">${dateLine(edition)}</div>
<div class="newstand-mobile-topPic">${cover(edition.image, { tap: offers.cover && buttons[offers.cover].tap, label: edition.title })}
${button({ ...buttons[offers.open], classes: 'newstand-mobile-price', compact: true })}</div>
<h2 class="newstand-mobile-title">${edition.title}</h2><p class="newstand-description big-discp">${edition.summary}</p>
${offers.subscribe && button(buttons.subscribe)}${buy && button(buy)}
<p class="newstnad-mobile-disc quiet">${textIn(stand.newsStandSection, 'newsstandMagazineDescr').trim()}</p>`,
    { classes: 'newstand-mobileWrapper' },
  );
}
