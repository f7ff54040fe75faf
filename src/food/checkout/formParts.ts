/** What the delivery form and the pick-up form have in common. */
import { text } from '../../catalogue/quorvel_language';
import { checkoutForm } from '../../commerce/order/handOff';
import { html, type Markup, on, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { field, icon, selectField, tabs } from '../../ui';

declare module '../../platform/operations' {
  interface Operations {
    foodTime: typeof foodTime;
  }
}

export const isTimeRequired = (): boolean => persistent.get('preferred_deliverytime_required') === 'yes';

/** A tap on the delivery tab of the delivery form would only lose what is typed. */
export const wayTabs = (selected: 'delivery' | 'pickUp'): Markup =>
  tabs(
    [
      { label: text.delivery_food, tap: selected === 'delivery' ? html`` : tap('checkoutView', '1') },
      { label: text.pickup_food, tap: tap('checkoutView') },
    ],
    { selected: selected === 'delivery' ? 0 : 1, segmented: true },
  );

/** The list that `getStoreAdd` fills, and the hidden box that a pick-up order reads when it holds no store. */
export const storeChoice = (hint?: string): Markup =>
  html`${selectField({ id: 'pickUpAddress', label: 'Delivery From Location', required: true, hint, options: [] })}
<div id="pickUpAddText" hidden>${field({ id: 'pickUpText', type: 'textarea', label: 'Address', required: true })}</div>`;

interface TimeBlock {
  label: string;
  required?: boolean;
  /** The field that is read. Hidden, it leaves the whole line to the picker that fills it. */
  field: { id: string; name?: string; type: 'text' | 'time'; hidden?: boolean };
  pickerId?: string;
  /** The caption of the link to the store's hours. */
  link?: string | false;
}

export function timeBlock({
  label,
  required,
  field: { id, name, type, hidden },
  pickerId,
  link,
}: TimeBlock): Markup {
  const picker = html`<input type="time" ${pickerId && html`id="${pickerId}"`} data-rel="${id}" aria-label="${label}" ${on('change', 'foodTime', thisElement)}>`;
  return html`<div class="ui-field time-block"><span class="ui-label"><bdi>${label}</bdi>${required && html` <span class="red-astrick">*</span>`}</span>
<div class="ui-line"><input id="${id}" ${name && html`name="${name}"`} class="named-above" type="${type}" placeholder="${label}" aria-label="${label}" autocomplete="off" ${hidden && html`hidden`}>
${hidden ? picker : html`<span class="time-picker">${icon('icon-clock')}${picker}</span>`}</div>
${link && html`<a href="#" class="store-time" ${tap('openPopupShedule2')}>${link}</a>`}</div>`;
}

/** Copies a picker's time into the field that its `data-rel` names. */
function foodTime(picker: HTMLElement): void {
  const target = checkoutForm().element(picker.dataset.rel ?? '');
  setTimeout(() => {
    if (!(picker instanceof HTMLInputElement && target instanceof HTMLInputElement)) return;
    target.value = picker.value;
    target.dispatchEvent(new Event('input'));
  }, 100);
}

expose({ foodTime });
