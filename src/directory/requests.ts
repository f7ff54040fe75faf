import { appIdField, askService, type ServiceField } from '../platform/service';
import { session } from '../platform/stores';
import { checkNetworkConnection } from '../shell/alerts';
import { tellLost } from '../ui/tellLost';
import './directoryState';

export const askDirectory = (method: string, ...fields: ServiceField[]): Promise<string> =>
  askService({ service: 'directory-soap', method, fields });

export const pageField = (): ServiceField => ['dirPageId', session.get('dirPageId')];

/** The service's word for "nothing found", whatever was asked for. */
export const NOTHING = 'No Category available';

/** Lists come whole, as their first page. */
const WHOLE: ServiceField[] = [
  ['count', 3000],
  ['pageNo', 1],
];

export const askCategories = (): Promise<string> =>
  askDirectory('getCategoryListXml', appIdField(), pageField(), ...WHOLE);

/** The listings and subcategories of a category. With a user they tell which are bookmarked. */
export const askListings = (catId: string, listIds = '', user = ''): Promise<string> =>
  askDirectory(
    'getDirectoryListWithSubCategoryXmlNew',
    appIdField(),
    pageField(),
    ['catId', catId],
    ...WHOLE,
    ['searchText', ''],
    ['searchListId', listIds.replaceAll('|', ',')],
    ['emailUser', user],
  );

export const isOnline = (): boolean => checkNetworkConnection('true') === 1;

/** For taps that raise no alert without a network: a notice says why nothing comes of them. */
export function canAsk(): boolean {
  if (!isOnline()) tellLost('No network');
  return isOnline();
}
