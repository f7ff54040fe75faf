import { tokens } from '../catalogue/tokens';
import { exposeValues } from '../platform/operations';
import { keepKeysWithPage, keepWithPage } from '../shell/navigation/keptValues';

/** What the directory's screens hand to one another. It lasts until the app is started again. */
export const directoryState = {
  // The open page
  /** The `indexval` of its section. */
  mainServiceIndex: 0,
  serviceHeaderName: 'DIRECTORY',
  /** "0" gives the first screen a back arrow in place of the menu. */
  checkmenuorback: '',
  defaultDistance: 'miles',
  /** "1" when a listing's detail shows its summary too. */
  dirSummaryListingDetailsPage: '',
  /** "block" once the service has accepted the user's password: only then may it be changed. */
  globchangepass: 'none' as 'none' | 'block',
  /** The top of the category screen, which the list of an only category takes over. */
  categoriesHTML: '',

  // The filter screen
  filterType: tokens.filter_type_services as string,
  distanceUnits: 'KM',
  minDist: 0,
  maxDist: 0,

  // The list in view (lists/shownList.ts)
  isFromMainSearch: false,
  /** The ids of its rows, in the order of the reply. */
  filterIdArray: [] as string[],
  /** The ids of the list before it. */
  filterIdArrayStored: [] as string[],
  /** Row number and distance of every listing of the list drawn last. */
  sortArray: [] as [row: number, distance: number][],
  /** The pins of the list in view, as the host's map reads them. */
  multipleLocStr: '',

  // The detail pager
  xmlDataDirDeatil: '' as Document | '',
  serviceHeader: '',

  // The listing form
  catIdArray: [] as string[],
  catNameArray: [] as string[],
  /** The category or subcategory that the listing will be filed under. */
  catIdSelected: '',
  /** A path or an address for each picture slot; empty where a picture was removed. */
  imageArraySubmitList: [] as string[],
  /** The slot that a picture is being picked for. */
  imgIndexSl: 0,
  /** The file names of the pictures that the service keeps for the listing, joined by commas. */
  bodyImageUpdateListing: '',
};

exposeValues(directoryState);
keepWithPage(directoryState, ['mainServiceIndex', 'serviceHeaderName']);
keepKeysWithPage('dirPageId');

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The listing that a review, a coupon or a bookmark is meant for. */
    listIdForRR: string;
    /** "internalSearch" from the choice on a list's own filter screen until the next category is opened. */
    isFrom: string;
    /** How the category opened last wants its listings: "alphabet" and "none" keep the order of the reply. */
    sortByDirName1: string;
    /** What waits for a sign-in: "greview", "glisting", "gupdatelisting". */
    reviewandpost: string;
    storeaddsubmitlisting: string;
    storeaddupdatelisting: string;
  }
  interface SessionKeys {
    /** The identifier of the directory's page, by which the service knows the directory. */
    dirPageId: string;
    /** The category of the list in view, and its name. */
    dirCatId: string;
    catgoryNamereview: string;
    /** What a guest has written until he has signed in, as JSON. It is given up when the app is closed. */
    waitingReview: string;
    /** The header of the listing in `listIdForRR`. */
    serviceHeaderreview: string;
    /** "true" when the directory has nothing but the category "Default", whose list then is the first screen. */
    servicesinglepage: string;
    /** "true" once such a directory has shown listings. */
    servicesinglepagesecond: string;
    /** "true" from the first screen's filter until its result. */
    servicesinglepagefilter: string;
  }
}
