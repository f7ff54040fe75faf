/** The ways of paying by their keys at the service, in the order of their tabs. */
export const METHODS = {
  cc: { tab: 'eOrderCard', panel: 'payCard' },
  stripe: { tab: 'eOrderStripe', panel: 'payCard' },
  cc_phone: { tab: 'eOrderPhone', panel: 'payPhoneCall' },
  payu_money: { tab: 'eOrderPayu', panel: 'payPayu' },
  paypal: { tab: 'eOrderPaypal', panel: 'payPaypal' },
  cod: { tab: 'eOrderCod', panel: 'payCashOnD' },
} as const;

export type Method = keyof typeof METHODS;

export const ALL_METHODS = Object.keys(METHODS) as Method[];

/** The methods that a label switches on. Among several, the first of these opens its panel. */
const LABELLED = ['cc', 'cc_phone', 'payu_money', 'paypal', 'cod'] as const;

export type LabelledMethod = (typeof LABELLED)[number];

/** The labels in a reply such as "cod|Cash##paypal|"; an empty one switches its method off. */
export function labelsIn(reply: string): Map<LabelledMethod, string> {
  const labels = new Map<LabelledMethod, string>();
  for (const [key, label] of labelEntries(reply)) {
    const method = LABELLED.find((known) => known === key);
    if (method && label) labels.set(method, label);
    else if (method) labels.delete(method);
  }
  return labels;
}

export const labelEntries = (reply: string): [key: string, label: string][] =>
  reply.split('##').map((entry) => {
    const [key = '', label = ''] = entry.split('|');
    return [key, label];
  });

export interface Arrangement {
  tabs: readonly Method[];
  /** The method whose panel is open. */
  open: Method | undefined;
}

/**
 * What the screen shows for the keys that the service has enabled; without a known one, the `labelled` tabs stay. A method
 * that is the only one has its panel and no tab, except for `ownTab`.
 */
export function arrange(keys: readonly string[], labelled: readonly Method[], ownTab?: Method): Arrangement {
  // One that has a label but isn't enabled would take orders that nobody pays.
  const offered = ALL_METHODS.filter((method) => keys.includes(method));
  const [only] = offered;
  return {
    tabs: only ? (keys.length > 1 || only === ownTab ? offered : []) : labelled,
    open: LABELLED.find((method) => offered.includes(method)) ?? only,
  };
}
