import { exposeValues } from '../platform/operations';

interface TakeOver {
  /** The module's page type. */
  by: string;
  undoSteps: Set<() => void>;
}

/** Values that live as long as the page; markup, the host and page modules use them by these names. */
const initial = {
  /** The parsed app definition. */
  masterData: undefined as Document | undefined,
  /** The page section that the last dispatch found. */
  $menuXmlData: null as Element | null,

  // Home entries, one position each
  PageID: [] as string[],
  PageName: [] as string[],
  pageIcons: [] as string[],
  /** How many earlier entries have the same page type: the `indexval` of the entry's section. */
  PageIndex: [] as number[],
  PageInvisibleID: [] as string[],
  /** The page identifiers of the home entries. */
  appbeaconidentifierarray: [] as string[],

  /** "true" when the whole app needs a sign-in. */
  loginText: '',
  /** "true" while no stored user is confirmed. */
  resrictLogin: 'true',
  /** Whether the service has just confirmed the user, at the start, and no page has opened since. */
  isUserConfirmed: false,
  /** Whether the last check of the user got no answer. */
  isUserCheckSilent: false,
  isSecureAuthenticationActive: '',
  userRegistrationStatus: '',
  authorizedEmail: '',

  /** Whether the app shows ads. */
  mobileADS: false,
  primaryColor: '',
  secondaryColor: '',
  textIndentation: 'left',
  setBorderStyle: 'border',
  contentNameToAppend: '',
  /** The pictures of the rotating background. */
  imagesforbackchange: [] as string[],
  headerBarBackgroundColor: '#000',
  headerBarTextColor: '#fff',
  headerBarFont: 'georgia',
  headerBarSize: 'mediumHeaderBar',
  nav_header_image_name: '',

  /** The device's folder of the home icons. */
  documentPath: '',
  iconPath: '',
  /** The address of the phone's file system, once it is open. */
  requestedFileSystem: undefined as string | undefined,

  /** Becomes 1 when the slide menu's first, automatic page is passed over. */
  loadPageFlag: 0,
  /** Whether the back key has changed the screen a moment ago. */
  isGoingBack: false,
  /** Whether the page that was opened last since the start is the first home entry. */
  isFirstPageOpen: false,
  /** Whether the user has begun something since the start page was loaded. */
  isInUse: false,
  /** The big module that has changed the app around it. */
  takeOver: undefined as TakeOver | undefined,
  /** Notification launches handled. */
  indexCount: 0,
  /** Whether a new note is being written, or an earlier one, and the handle of that one. */
  addnotesflag: false,
  editnotesflag: false,
  editid: '',
  isDailymotionVideoPlaying: false,
  /** The in-app navigation flag of the website page shown last; with one, addresses go to the host without its own. */
  navigationCheck: '',
  /** The pictures of the text page, by the position of their paragraph. */
  imageSavedUrl: [] as string[],
  /** "1" once a map page wants its places shown by a map app outside the host. */
  mapThirdPartyFlag: '0',
  /** "NO" when videos play in the host's own players, not in the phone's apps. */
  openInNative: 'false',
  /** The autoplay settings of the video page and of the audio page opened last; the players get them as they are. */
  openAutoPlay: 'false',
  enableAutoPlay: undefined as string | undefined,
  /** The kind of stream of the last radio station on an audio page. */
  plsType: '',
  /** "true" while food ordering is open. */
  checkFlag: '',
  checkmsgonlognblockbyadmin:
    'Your account is currently not active. App Admin needs to activate your account before you can login. Please contact App Admin.',
};

export const state = { ...initial };
exposeValues(state);

/** Back to the values of a freshly loaded page. */
export const resetState = (): void => void Object.assign(state, structuredClone(initial));
