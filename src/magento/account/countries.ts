import { drawCountryLists } from '../../commerce/addresses/countryLists';
import { shownForm } from '../../commerce/addresses/shownForm';
import { documentAt } from '../../commerce/service';
import { askService } from '../../platform/service';
import { stayingHere } from '../../platform/visits';
import { tellLost } from '../../ui/tellLost';
import { isRefused } from '../store/faults';
import { client } from '../store/keys';
import { recordsIn } from '../store/replies';
import { logFailure, storeCall } from '../store/requests';

/** Gives the address form that is shown the store's countries. */
export async function loadCountryList(): Promise<void> {
  const [form, isHere] = [shownForm(), stayingHere()];
  client.countryIdList = [];
  client.countryNameList = [];
  // No address can be saved without them.
  const reply = await storeCall('directory_country.list', '').catch((error) =>
    (isHere() ? tellLost : logFailure)(error),
  );
  if (!reply || (isHere() && isRefused(reply))) return;
  const countries = recordsIn(reply)
    .map(({ country_id = '', name = '' }) => [country_id, name] as const)
    .filter(([id, name]) => id && name);
  client.countryIdList = countries.map(([id]) => id);
  client.countryNameList = countries.map(([, name]) => name);
  drawCountryLists(form, countries);
}

/** The store lists an address with the name of its country. */
export const countryIdOf = (name = ''): string | undefined =>
  client.countryIdList[client.countryNameList.indexOf(name)];

/** Fetches the service's own list, of which the client makes no use. */
export const getCountry = (): Promise<void> =>
  askService({ service: 'app-user-soap', method: 'getCountryList', fields: [] }).then(
    createCountryList,
    logFailure,
  );

export async function createCountryList(address: string): Promise<void> {
  await documentAt(address).catch(logFailure);
}
