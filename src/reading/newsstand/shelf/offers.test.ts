import { expect, test } from 'vitest';
import { editionIn, stand, type Terms } from '../section';
import { featuredOffers, issueOffers, type Standing } from './offers';

const file = { source: 'url', address: 'http://a.example/a.pdf', kind: 'E-book' };
const edition = { ...editionIn(null), sample: file, full: file };
const nobody: Standing = { bought: false, marked: false, subscribed: false, latest: false };
const priced = {
  ...stand,
  paymentTypeGlobal: 'inApp',
  amt: '4.50',
  productidinapp: 'one',
  subsciptionBundleId: 'plan',
};

type Case = [name: string, terms: Partial<Terms>, standing: Partial<Standing>, offers: string];

test.each<Case>([
  ['for sale', {}, {}, 'sample price'],
  ['the latest', {}, { latest: true }, 'sample subscribe price'],
  ['another user’s', {}, { latest: true, marked: true }, 'sample price'],
  ['bought', {}, { bought: true, marked: true }, 'view'],
  ['for a subscriber', {}, { subscribed: true }, 'sample collect'],
  ['sold by plans only', { amt: '' }, { latest: true }, 'sample subscribe'],
  ['sold by plans only, and another user’s', { amt: '' }, { marked: true }, 'sample'],
  ['without price or plan', { amt: '', subsciptionBundleId: '' }, {}, 'sample view'],
  ['without a product', { productidinapp: '' }, {}, 'sample'],
  ['free', { paymentTypeGlobal: 'free' }, {}, 'sample free'],
])('A previous issue that is %s', (_name, terms, standing, offers) => {
  expect(issueOffers(edition, { ...priced, ...terms }, { ...nobody, ...standing }).join(' ')).toBe(offers);
});

test.each<Case>([
  ['for sale', {}, { latest: true }, 'sample sample subscribe buyOne'],
  ['bought', {}, { bought: true, latest: true }, 'view'],
  ['part of an album', { paidPaymentTypeGlobal: 'album', albumPrice: '9' }, {}, 'sample sample album'],
  ['without a product', { productidinapp: '' }, {}, 'sample sample'],
  ['free', { paymentTypeGlobal: 'free' }, {}, 'sample view free'],
])('A featured edition that is %s', (_name, terms, standing, offers) => {
  const found = featuredOffers(edition, { ...priced, ...terms }, { ...nobody, ...standing });
  expect(Object.values(found).filter(Boolean).join(' ')).toBe(offers);
});
