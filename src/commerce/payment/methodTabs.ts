import { text } from '../../catalogue/quorvel_language';
import { hideBusyAfter, showBusy, showBusyFor } from '../../platform/busy';
import { EmptyAnswer } from '../../platform/emptyAnswer';
import { call, expose } from '../../platform/operations';
import { activePage, PAGE_SHOWN } from '../../platform/pages';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { loadScreen } from '../../shell/loadScreen';
import { tellIn } from '../catalogue/loading';
import { currentTill, type Till, tills } from '../order/tills';
import { ask } from '../service';
import { commerce } from '../state';
import { getCCPhoneNo } from './gatewaySettings';
import { ALL_METHODS, arrange, LABELLED, labelsIn, METHODS, type Method } from './methods';
import { paymentElement } from './panels';

declare module '../../platform/operations' {
  interface Operations {
    checkPaymentTypeFoodNew: typeof checkPaymentTypeFoodNew;
    checkPaymentType: typeof checkPaymentType;
    checkPaymentTabsfood: typeof checkPaymentTabsfood;
    checkPaymentTabs: typeof checkPaymentTabs;
  }
}

/** How a module reads the service's two replies. */
export interface MethodRules {
  till: Till;
  /** The gateway settings that a label asks for. */
  settings: { [method in Method]?: 'getPaymentTypePaypal' | 'getPaymentTypePayU' };
  keysIn(list: string): string[];
  /** The method that keeps its tab when it is the only one. */
  ownTab?: Method;
}

const keysIn = (list: string): string[] => list.split(',').map((key) => (key === 'Stripe' ? 'stripe' : key));

export const FOOD_METHODS: MethodRules = {
  till: tills.food,
  settings: { paypal: 'getPaymentTypePaypal', payu_money: 'getPaymentTypePayU' },
  // Pick-up is chosen at the checkout.
  keysIn: (list) => keysIn(list.replace(',pu', '')),
};

export const SHOP_METHODS: MethodRules = {
  till: tills.ecom,
  settings: { paypal: 'getPaymentTypePaypal', payu_money: 'getPaymentTypePaypal' },
  keysIn,
  ownTab: 'cod',
};

function checkPaymentTypeFoodNew(jsonTab: string): void {
  showBusyFor(2000);
  void offerMethods(FOOD_METHODS, jsonTab).then(() => hideBusyAfter(0));
}

const checkPaymentType = (labelText: string): void => void offerMethods(SHOP_METHODS, labelText);

/** Shows the tabs of the labelled methods at once, and narrows the screen when the list of the enabled ones has come. */
export function offerMethods(rules: MethodRules, labelReply: string): Promise<boolean> {
  const { till } = rules;
  const labels = labelsIn(labelReply);
  const labelled = LABELLED.filter((method) => labels.has(method));
  showTabs(labelled);
  openPanel(till, undefined);
  for (const method of labelled) persistent.set(method, labels.get(method) ?? '');
  for (const fetch of new Set(labelled.map((method) => rules.settings[method]))) if (fetch) call(fetch);

  return loadScreen({
    quiet: true,
    load: async () => rules.keysIn(await ask(till.service, till.methods.offered, [appIdField()])),
    draw(keys) {
      const { tabs, open } = arrange(keys, labelled, rules.ownTab);
      if (tabs.length === 0 && !open) return tellNoMethods(till, new EmptyAnswer());
      showTabs(tabs);
      // On a slow line the customer may have chosen by now.
      if (!tabs.some((method) => method === paymentElement('paymentView')?.dataset.open))
        openPanel(till, open);
      if (keys.includes('cc_phone')) getCCPhoneNo(till.caller);
    },
    failed: (error) => tellNoMethods(till, error),
  });
}

/** In place of the methods. The header stays, with its way back. */
export function tellNoMethods(till: Till, error: unknown): void {
  const view = paymentElement('paymentView');
  if (!view) return;
  view.hidden = false;
  tellIn(view, error, () => call('paymentTypeView', till.caller));
}

const checkPaymentTabsfood = (current: HTMLElement): void => chooseTab(tills.food, current);

function checkPaymentTabs(tab: HTMLElement): void {
  showBusy();
  chooseTab(tills.ecom, tab);
  hideBusyAfter(2000);
}

/** The method of a tab, by the tab's id: captions change with the language and the owner's texts. */
export const methodOfTab = (tab: HTMLElement): Method =>
  ALL_METHODS.find((method) => METHODS[method].tab === tab.id) ?? 'cod';

const chooseTab = (till: Till, tab: HTMLElement): void => openPanel(till, methodOfTab(tab));

function showTabs(methods: readonly Method[]): void {
  for (const method of ALL_METHODS) setShown(METHODS[method].tab, methods.includes(method));
  setShown('paymentTabs', methods.length > 0);
}

/** The button at the bottom belongs to the card. */
export function openPanel(till: Till, method: Method | undefined): void {
  const open = method && METHODS[method].panel;
  for (const { panel } of Object.values(METHODS)) setShown(panel, panel === open);
  for (const each of ALL_METHODS)
    paymentElement(METHODS[each].tab)?.setAttribute('aria-selected', String(each === method));
  const cardHeading = method === 'stripe' ? text.stripe_heading_pay : text.card_heading_pay;
  paymentElement('paraText')?.replaceChildren(cardHeading);
  setShown('stripeLable', open === 'payCard');
  setShown('payBtn', open === 'payCard');
  paymentElement('paymentView')?.setAttribute('data-open', method ?? '');
  commerce[till.stripeFlag] = method === 'stripe';
}

/** The way back can lead to an earlier payment screen, which pays by the tab that is open there. */
document.addEventListener(PAGE_SHOWN, () => {
  const view = activePage()?.querySelector<HTMLElement>('#paymentView');
  if (view) commerce[currentTill().stripeFlag] = view.dataset.open === 'stripe';
});

const setShown = (id: string, isShown: boolean): void =>
  void paymentElement(id)?.toggleAttribute('hidden', !isShown);

expose({ checkPaymentTypeFoodNew, checkPaymentType, checkPaymentTabsfood, checkPaymentTabs });
