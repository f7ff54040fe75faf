import { text } from '../../catalogue/quorvel_language';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { amountIn } from '../../commerce/money';
import { checkoutForm } from '../../commerce/order/handOff';
import { ask } from '../../commerce/service';
import { html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { loadScreen } from '../../shell/loadScreen';

declare module '../../platform/operations' {
  interface Operations {
    getStoreAdd: typeof getStoreAdd;
    getDeliveryDistance: typeof getDeliveryDistance;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys {
    /** Where the route to a customer is asked for. */
    storeAdd: string;
    /** The free-delivery distance. Once there is one, every delivery needs a route. */
    foodDeliveryDist: string;
    /** "kms" or "mi". */
    calculateNearByInUnits: string;
  }
}

/** The first entry where there are several stores, which is no choice. */
const NO_STORE = 'Please select address';

/** Fills the form's list of stores. A single store is chosen at once. */
export const getStoreAdd = (): Promise<unknown> =>
  listStores((stores) => (stores.length > 1 ? [NO_STORE, ...stores] : stores));

export async function listStores(entriesOf: (stores: string[]) => string[]): Promise<void> {
  const list = checkoutForm().element('pickUpAddress');
  if (!list) return;
  // Under the overlay: with the list still empty, an order would go to no store.
  await loadScreen({
    into: list,
    async load(): Promise<string[]> {
      const { store_address } = JSON.parse(await ask('food-soap', 'foodStoreAddress', [appIdField()]));
      return store_address.map((store: { address?: string }) => String(store.address ?? ''));
    },
    draw(stores) {
      list.innerHTML =
        html`${entriesOf(stores).map((entry) => html`<option value="${entry}" dir="auto">${entry}</option>`)}`.toString();
    },
    failed: () => {},
  });
}

export function checkStoreChoice(form: ShownForm): Refusal | undefined {
  if (form.value('pickUpAddress') !== NO_STORE) return undefined;
  return { title: 'Alert', message: text.please_select_pickup_location_food, field: 'pickUpAddress' };
}

/** Reads the delivery configuration. One without a place or a distance leaves the earlier one in force. */
export async function getDeliveryDistance(): Promise<void> {
  const reply = await ask('food-soap', 'foodConfiguration', [appIdField()])
    .then((answer): Record<string, unknown> | null => JSON.parse(answer))
    .catch(() => null);
  const member = (name: string) => String(reply?.[name] ?? '');
  const hasPlace = ['store_address', 'store_latitude', 'store_longitude'].every(
    (name) => member(name).length > 1,
  );
  if (!hasPlace || amountIn(member('free_delivery_distance')) <= 0) return;
  persistent.set('storeAdd', member('store_address'));
  persistent.set('foodDeliveryDist', member('free_delivery_distance'));
  persistent.set('calculateNearByInUnits', member('free_delivery_unit') === 'km' ? 'kms' : 'mi');
}

expose({ getStoreAdd, getDeliveryDistance });
