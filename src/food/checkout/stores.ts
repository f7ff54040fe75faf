import { text } from '../../catalogue/quorvel_language';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { amountIn } from '../../commerce/money';
import { checkoutForm } from '../../commerce/order/handOff';
import { ask } from '../../commerce/service';
import { commerce } from '../../commerce/state';
import { isRecord, jsonIn, listIn, memberAt, textAt } from '../../platform/json';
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
const getStoreAdd = (): Promise<unknown> =>
  listStores((stores) => (stores.length > 1 ? [NO_STORE, ...stores] : stores));

export async function listStores(entriesOf: (stores: string[]) => string[]): Promise<void> {
  const list = checkoutForm().element('pickUpAddress');
  if (!list) return;
  const draw = (stores: string[]) => {
    const options = entriesOf(stores).map(
      (entry) => html`<option value="${entry}" dir="auto">${entry}</option>`,
    );
    list.innerHTML = html`${options}`.toString();
  };
  // With the list empty an order would go to no store: so under the overlay, and after a failure with the stores that
  // the cart's charges have named.
  await loadScreen({ into: list, load: askStores, draw, failed: () => draw(commerce.storeaddressList) });
}

async function askStores(): Promise<string[]> {
  const reply = jsonIn(await ask('food-soap', 'foodStoreAddress', [appIdField()]));
  const stores = listIn(memberAt(reply, 'store_address'));
  if (!stores) throw new Error('The reply holds no stores');
  return stores.map((store) => textAt(store, 'address'));
}

export function checkStoreChoice(form: ShownForm): Refusal | undefined {
  if (form.value('pickUpAddress') !== NO_STORE) return undefined;
  return { title: 'Alert', message: text.please_select_pickup_location_food, field: 'pickUpAddress' };
}

/** Reads the delivery configuration. A distance that the owner has dropped goes; one without a place changes nothing. */
export async function getDeliveryDistance(): Promise<void> {
  const reply = jsonIn(await ask('food-soap', 'foodConfiguration', [appIdField()]).catch(() => ''));
  if (!isRecord(reply)) return;
  const member = (name: string) => textAt(reply, name);
  if (amountIn(member('free_delivery_distance')) <= 0) return persistent.remove('foodDeliveryDist');
  const place = ['store_address', 'store_latitude', 'store_longitude'];
  if (place.some((name) => member(name).length <= 1)) return;
  persistent.set('storeAdd', member('store_address'));
  persistent.set('foodDeliveryDist', member('free_delivery_distance'));
  persistent.set('calculateNearByInUnits', member('free_delivery_unit') === 'km' ? 'kms' : 'mi');
}

expose({ getStoreAdd, getDeliveryDistance });
