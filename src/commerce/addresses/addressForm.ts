import { html, type Markup, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { slide } from '../../platform/widgets/slide';
import { field, labelled } from '../../ui';
import { type Address, type AddressKind, type AddressMember, addressOf } from './address';
import { type ShownForm, shownForm } from './shownForm';

declare module '../../platform/operations' {
  interface Operations {
    showShippingAddress: typeof showShippingAddress;
  }
}

/** The fields of an address, in the order of the screen. Account pages and checkouts all use these ids. */
export const FIELD_IDS = {
  Billing: {
    name: 'bfname',
    phone: 'bpNo',
    address: 'bsAddress',
    city: 'bCity',
    state: 'bState',
    zip: 'bZip',
    country: 'bCountry',
  },
  Shipping: {
    name: 'sfname',
    phone: 'spNo',
    address: 'ssAddress',
    city: 'sCity',
    state: 'sState',
    zip: 'sZip',
    country: 'sCountry',
  },
} as const satisfies Record<AddressKind, Address>;

/** Where `getCountry` puts the country lists. */
export const COUNTRY_HOLDERS = { Billing: 'bcountryTry', Shipping: 'scountryTry' } as const;

export interface AddressLook {
  labels: Address;
  /** What stands in the empty fields, where it isn't their label. */
  hints?: Partial<Address>;
  /** Stands after the telephone: the e-mail field of a checkout. */
  afterPhone?: Markup;
  /** Gives each field its id and this ending as a class: "food" makes `bfnamefood` and its like. */
  classEnding?: string;
}

/** The fields of one address. Call `getCountry` once they are drawn: it adds the country list and the saved address. */
export function addressFields(kind: AddressKind, look: AddressLook): Markup {
  const ids = FIELD_IDS[kind];
  const of = (member: keyof typeof AUTOCOMPLETE) =>
    requiredField({
      id: ids[member],
      label: look.labels[member],
      hint: look.hints?.[member],
      type: member === 'phone' ? 'tel' : 'text',
      autocomplete: `${kind.toLowerCase()} ${AUTOCOMPLETE[member]}`,
      classes: look.classEnding && ids[member] + look.classEnding,
    });
  const holder = html`<span id="${COUNTRY_HOLDERS[kind]}" class="country-holder"></span>`;
  return html`${of('name')}${of('phone')}${look.afterPhone}${of('address')}${of('city')}
<div class="ui-pair">${of('state')}${of('zip')}</div>${labelled({ label: look.labels.country, required: true }, holder)}`;
}

const AUTOCOMPLETE = {
  name: 'name',
  phone: 'tel',
  address: 'street-address',
  city: 'address-level2',
  state: 'address-level1',
  zip: 'postal-code',
} satisfies Partial<Record<AddressMember, string>>;

interface RequiredField {
  id: string;
  label: string;
  hint?: string | undefined;
  type: 'text' | 'tel' | 'email';
  autocomplete: string;
  classes?: string | undefined;
  more?: Markup | undefined;
}

/** A hint that only repeats the label above it isn't shown. */
export const requiredField = ({ hint, autocomplete, classes, more, ...parts }: RequiredField): Markup =>
  field({
    ...parts,
    required: true,
    placeholder: hint ?? parts.label,
    classes: `${classes ?? ''} ${(hint ?? parts.label) === parts.label ? 'named-above' : ''}`.trim(),
    attributes: html`autocomplete="${autocomplete}" ${more}`,
  });

/** What is typed into the fields of one address; of the shown page, unless another form is given. */
export const typedAddress = (kind: AddressKind, form: ShownForm = shownForm()): Address =>
  addressOf((member) => form.value(FIELD_IDS[kind][member]));

/** Whether one of an account page's forms holds what isn't saved: the page is then not drawn anew, nor left. */
export const hasUnsaved = (form: ShownForm): boolean =>
  ['fname', 'telno', ...Object.values(FIELD_IDS).flatMap((ids) => Object.values(ids))].some(form.isTyped);

/** The tick box that opens and closes the block of the class `shipping-address`. */
export const shippingToggle = (caption: string, attributes?: Markup): Markup =>
  html`<label class="choice showShippingAddress" dir=".shipping-address" ${attributes} ${tap('showShippingAddress', thisElement)}>
    <input type="checkbox" id="show_billing_address"><span>${caption}</span></label>`;

/** The toggle's `dir` names the block; the mark "on" goes with the tick. */
export function showShippingAddress(toggle: HTMLElement): void {
  const isOn = toggle.classList.toggle('on');
  const box = toggle.querySelector('input');
  const tick = () => {
    if (box) box.checked = toggle.classList.contains('on');
  };
  tick();
  // The browser takes back the tick of a tap on the box itself, once the tap has been handled.
  setTimeout(tick);
  const block = toggle.closest('.page')?.querySelector<HTMLElement>(toggle.getAttribute('dir') ?? '');
  if (block) slide(block, isOn, 600);
}

expose({ showShippingAddress });
