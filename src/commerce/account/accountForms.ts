import { profilePicture } from '../../accounts/profilePicture';
import { all } from '../../platform/elements';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { avatar, button, card, iconButton, setPicture, subheading } from '../../ui';
import type { AddressKind } from '../addresses/address';
import { type AddressLook, addressFields, requiredField } from '../addresses/addressForm';
import { notice } from './notices';

/** The blocks that the account pages of food ordering and the shop are made of. */

interface Block {
  heading: string;
  button: string;
}

type ContactTexts = Record<'name' | 'email' | 'phone', string>;

interface ContactBlock extends Block {
  labels: ContactTexts;
  hints?: ContactTexts;
  saved: string;
}

/** `showContactInfoedit` fills it. */
export function contactBlock({ labels, hints, ...block }: ContactBlock): Markup {
  const named = (member: keyof ContactTexts) => ({ label: labels[member], hint: hints?.[member] });
  return html`${notice('cart-MSG1', 'cart_success', block.saved)}${notice('cart-MSG2', 'cart_error')}${card([
    subheading(block.heading),
    requiredField({ ...named('name'), id: 'fname', type: 'text', autocomplete: 'name' }),
    requiredField({
      ...named('email'),
      id: 'emailid',
      type: 'email',
      autocomplete: 'off',
      more: html`readonly`,
    }),
    requiredField({ ...named('phone'), id: 'telno', type: 'tel', autocomplete: 'tel' }),
    button({ label: block.button, tap: tap('updatePesonalInformation') }),
  ])}`;
}

interface AddressBlock extends Block, AddressLook {
  /** Between the fields and the button. */
  after?: Content;
  hidden?: boolean;
}

/** `getCountry` fills it. */
export function addressBlock(kind: AddressKind, block: AddressBlock): Markup {
  const save = tap(kind === 'Billing' ? 'updateDefaultBilling' : 'updateDefaultShipping');
  const form = card([
    subheading(block.heading),
    addressFields(kind, block),
    block.after,
    button({ label: block.button, tap: save }),
  ]);
  return html`<div class="${kind.toLowerCase()}-address" ${block.hidden && html`hidden`}>${form}</div>`;
}

/** The customer's picture; with `change` it and its edit control can be tapped. */
export const pictureBlock = (change?: { label: string; tap: Markup }): Markup =>
  html`<div class="account-picture">${avatar(profilePicture(), { id: 'ecomSettingsProfile', size: 'large', tap: change?.tap, attributes: html`aria-hidden="true"` })}${
    change && iconButton({ ...change, icon: 'icon-camera' })
  }</div>`;

/** Shows a picture wherever the menus and the account pages have the customer's; the stored one unless another is given. */
export function showCustomerPicture(picture?: string): void {
  for (const place of all('[id="ecomSettingsProfile"], [id="profile_add_pics"]'))
    setPicture(place, profilePicture(picture));
}

/** The texts of an account page. */
export interface AccountForms {
  contact: ContactBlock;
  billing: AddressBlock;
  shipping: AddressBlock;
}
