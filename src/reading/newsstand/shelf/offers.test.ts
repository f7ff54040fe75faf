/*
 * Checks the choice of buttons as tables, one for previous issues and one for the featured
 * edition. Each case lays its own terms and standing over a common base, an edition sold in the
 * phone's store that the user doesn't own. The offers found are joined into one string, so a case
 * fixes their order as well as their presence. Nothing is drawn.
 */
import { expect, test } from 'vitest';
import { editionIn, stand, type Terms } from '../section';
import { featuredOffers, issueOffers, type Standing } from './offers';

/**
 * Long enough for the thresholds in use: a source of more than two letters counts as there, an
 * address of more than three as a full file.
 */
const file = { source: 'url', address: 'http://a.example/a.pdf', kind: 'E-book' };
const edition = { ...editionIn(null), sample: file, full: file };
const nobody: Standing = { bought: false, subscribed: false, latest: false };
/**
 * The plan has a product and a price, so `latest` alone decides whether "subscribe" appears in the
 * base case.
 */
const priced = {
  ...stand,
  paymentTypeGlobal: 'inApp',
  amt: '4.50',
  productidinapp: 'one',
  subsciptionBundleId: 'plan',
  subsPlanMonthGlobal: '1.50',
};

type Case = [name: string, terms: Partial<Terms>, standing: Partial<Standing>, offers: string];

/**
 * The empty product shows that at PayPal the price is enough to sell.
 */
const PAYPAL = { paymentTypeGlobal: 'paypal_express', productidinapp: '' };

test.each<Case>([
  ['for sale', {}, {}, 'sample price'],
  ['the latest', {}, { latest: true }, 'sample subscribe price'],
  ['bought', {}, { bought: true }, 'view'],
  ['bought, and the latest', {}, { bought: true, latest: true }, 'subscribe view'],
  ['bought by a subscriber, and the latest', {}, { bought: true, subscribed: true, latest: true }, 'view'],
  ['the latest, for a subscriber', {}, { subscribed: true, latest: true }, 'sample collect'],
  ['the latest beside an album', { paidPaymentTypeGlobal: 'album' }, { latest: true }, 'sample price'],
  ['sold by plans only', { amt: '' }, { latest: true }, 'sample subscribe'],
  ['sold by plans only, for a subscriber', { amt: '' }, { subscribed: true }, 'sample collect'],
  ['sold by plans only, and older', { amt: '' }, {}, 'sample'],
  ['without price or plan', { amt: '', subsciptionBundleId: '' }, {}, 'sample view'],
  ['without a product', { productidinapp: '' }, {}, 'sample'],
  ['sold at PayPal', PAYPAL, {}, 'sample price'],
  ['the latest, without a plan', { ...PAYPAL, subsPlanMonthGlobal: '' }, { latest: true }, 'sample price'],
  ['free', { paymentTypeGlobal: 'free' }, {}, 'sample free'],
])('A previous issue that is %s', (_name, terms, standing, offers) => {
  expect(issueOffers(edition, { ...priced, ...terms }, { ...nobody, ...standing }).join(' ')).toBe(offers);
});

// The words stand for cover, open, subscribe and buy, in this order. A bought edition that isn't
// free has no preview and so no cover offer: "view subscribe" starts with the open button.
test.each<Case>([
  ['for sale', {}, { latest: true }, 'sample sample subscribe buyOne'],
  ['bought', {}, { bought: true }, 'view'],
  ['bought, and the latest', {}, { bought: true, latest: true }, 'view subscribe'],
  ['the latest, for a subscriber', {}, { subscribed: true, latest: true }, 'sample sample collect'],
  ['sold by plans only, for a subscriber', { amt: '' }, { subscribed: true }, 'sample sample collect'],
  ['part of an album', { paidPaymentTypeGlobal: 'album', albumPrice: '9' }, {}, 'sample sample album'],
  ['without a product', { productidinapp: '' }, {}, 'sample sample'],
  ['sold at PayPal', PAYPAL, {}, 'sample sample buyOne'],
  ['free', { paymentTypeGlobal: 'free' }, {}, 'sample view free'],
])('A featured edition that is %s', (_name, terms, standing, offers) => {
  const found = featuredOffers(edition, { ...priced, ...terms }, { ...nobody, ...standing });
  // `Object.values` follows the order in which `featuredOffers` writes its properties; places left
  // undefined drop out.
  expect(Object.values(found).filter(Boolean).join(' ')).toBe(offers);
});
