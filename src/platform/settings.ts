/**
 * Everything that differs between one operator of the service and another: hosts, keys, credentials.
 * A page that carries the runtime can set any of them in a global `quorvelSettings` before the runtime loads.
 */
const defaults = {
  // The service
  /** Scheme of every request to the service. */
  scheme: 'http',
  /** An app definition whose `reseller` holds this host is served by it alone, without a first label. */
  developmentServiceHost: '',
  /** Host that registers new users, where it isn't the service's own. */
  registrationHost: '',
  /** Key of the JSON user service's cipher, which the service shares: 64 hex digits. */
  userServiceKey: '',
  /** Sent with every file download: the Base64 text of a user name, ":" and a password. */
  downloadCredential: '',
  /** How long the start and the login gate wait for the service before they go on without it, in ms. */
  serviceWait: 5000,
  /** After this time a service that stays silent won't answer any more, in ms. */
  requestWait: 30_000,

  // The look, and the count of visits
  /** Host of the web-font service. */
  webFontHost: 'fonts.googleapis.com',
  /** Host of the web analytics tracker's endpoint. */
  trackerHost: '',

  // Maps and places
  /** Script of the web maps service, which draws maps and finds addresses. */
  mapsScript: 'https://maps.googleapis.com/maps/api/js',
  /** Where the web services of the maps service answer. */
  mapsService: 'https://maps.googleapis.com',
  /** The operator's key for both. */
  mapsKey: '',
  /** Where the query service answers that finds places by their name. */
  placeService: 'https://query.yahooapis.com',
  /** Tells the country of the caller's internet address, at its path /json. */
  countryService: 'http://ip-api.com',

  // Payments
  /** Where PayPal's web checkout takes its forms. */
  paypalCheckout: 'https://www.paypal.com/cgi-bin/webscr',
  paypalSandboxCheckout: 'https://www.sandbox.paypal.com/cgi-bin/webscr',
  /** Orders of an app whose owner's e-mail address contains one of these are paid in PayPal's sandbox. */
  paypalTestOwners: [] as string[],
  /** The older food script has these owners' orders paid to this account of the sandbox. */
  paypalSandboxAccount: '',
  /** The operator's partner code, in the field `bn` of the PayPal forms that have one. */
  paypalPartnerCode: 'Quorvel_SP',
  /** Apps whose name carries a trade-mark sign on the shop's PayPal payments. */
  tradeMarkedApps: ['TrovaleMX'],
  /** The item that the service is told of after a Stripe payment. */
  stripeNoticeItem: 'zove',

  // Food ordering, the shop and the Magento store
  /** Ids of the apps whose address forms offer a guest Australia, wherever the phone is. */
  australianApps: [] as string[],
  /** Ids of the apps in which no pick-up time is too soon. */
  pickUpLeadExemptApps: [] as string[],
  /** Where the older food script sends the shop's orders by phone, if not to the app's service host. */
  centralOrderHost: '',
  /** Host of the Magento store, the user of its API and that user's key. */
  magentoHost: '',
  magentoUser: '',
  magentoPass: '',
  /** The store wants a last name, which the sign-up doesn't ask for: every new customer gets this one. */
  magentoLastName: 'Toskwith',

  // The directory
  /** The builder's own host and a second one: the directory knows their "no image" picture besides the service's. */
  builderHost: '',
  secondImageHost: '',
  /** Where the directory takes a device to be that can't tell its position. */
  fallbackLatitude: '28.5935650',
  fallbackLongitude: '77.3188020',

  // Videos
  /** Where the video services answer, each with its scheme. */
  youtubeMobileSite: 'https://m.youtube.com',
  youtubeThumbnails: 'https://img.youtube.com',
  youtubeDataApi: 'https://www.googleapis.com',
  youtubeFeedApi: 'https://gdata.youtube.com',
  dailymotionApi: 'https://api.dailymotion.com',
  dailymotionSite: 'https://www.dailymotion.com',
  /** Tokens travel to this one: keep it on HTTPS. */
  facebookGraphApi: 'https://graph.facebook.com',
  facebookSite: 'https://www.facebook.com',
  /** A live stream whose address holds this host is a web page. */
  youtubeSiteHost: 'www.youtube.com',
  /** Keys of YouTube's Data API: for searches, and for channels and playlists. */
  youtubeSearchApiKey: '',
  youtubeChannelPlaylistApiKey: '',
  /** The Facebook app that reads the videos of pages. */
  facebookVideoClientId: '',
  facebookVideoClientSecret: '',
  /** The app whose own videos can't be shared, and the one that refuses video pages without "http://". */
  customVideoNoShareAppId: '',
  videoUrlCheckAppId: '',
  /** A podcast or video feed whose address holds the first text is fetched from the second. */
  feedOverrideMatch: '',
  feedOverrideAddress: '',

  // Photos
  /** Where the photo services answer. */
  picasaApi: 'https://picasaweb.google.com',
  pinterestApi: 'https://api.pinterest.com',
  flickrApi: 'https://api.flickr.com/services/rest/',
  flickrApiKey: '',
  /** Reads Facebook albums: the app's id, "|" and its key. */
  facebookAppAccessToken: '',

  // Audio
  /** Where the audio services answer. */
  soundCloudApi: 'https://api.soundcloud.com',
  radioDirectoryApi: 'https://api.dirble.com',
  spotifyApi: 'https://api.spotify.com',
  soundCloudStreamClientId: '',
  radioDirectoryApiKey: '',
  /** The apps whose podcasts show no dates. */
  podcastNoDateAppIds: [] as string[],

  // The newsstand and the library
  /** The accounts that the newsstand makes for its guests. */
  newsstandGuestDomain: 'guests.quorvel.example',
  newsstandGuestPassword: '9081726',
  /** Ids of the apps whose featured free edition opens in the host's web view. */
  newsstandWebViewApps: [] as string[],
  /** The apps whose library shows none of the owner's pictures for books that are to be downloaded, nor for PDF books. */
  defaultBookPictureApps: [] as string[],
  /** The apps whose PDF books open in the host's viewer for online documents. */
  pdfViewerApps: [] as string[],

  // Events, feeds and blogs
  /** Where the event services answer, and the operator's keys for them. */
  eventfulApi: 'http://api.eventful.com',
  eventfulAppKey: '',
  bandsintownApi: 'http://api.bandsintown.com',
  bandsintownAppId: '',
  googleCalendarSite: 'https://calendar.google.com',
  /** Ids of the apps whose RSS feeds, or blogs, open in the host's own reader. */
  rssReaderApps: [] as string[],
  blogReaderApps: [] as string[],
  /** The feed that this reader gets in place of a blog's address. */
  blogReaderAddressMap: {} as Record<string, string>,
  /** By app id: the one feed that all blogs of that app show. */
  blogFixedFeeds: {} as Record<string, string>,
  /** Ids of the apps whose blogs are read from their sites' own feeds. */
  blogSiteFeedApps: [] as string[],

  // Chats
  /** Host of the live-chat widget's page. */
  chatWidgetHost: '',
  /** The visitor that a chat page names to the widget: 14 letters and digits. */
  chatWidgetVisitor: 'Qv7Lw2Ch9Vs4Tr',
  /** Script of the real-time database client that the chat rooms use. */
  chatClientScript: '',

  // Bookings, stamp cards, quizzes and tools
  /** Host of the form in which OpenTable takes bookings. */
  openTableHost: 'secure.opentable.com',
  /** What the stamp cards send as the id of a device that has none. */
  stampCardDeviceId: '2614259103',
  /** The first label gives way to the second in the addresses of quizzes and their pictures, when both are set. */
  quizDevelopmentLabel: '',
  quizProductionLabel: '',
  /** Host of the builder's own pages for the pocket tools; without one they are asked of the service. */
  toolsHost: '',
  nearbyMapPath: '/media/testapp/pokemap',
  bibleSite: 'https://www.bible.com',
  quranSite: 'http://m.quran.com',
  /** Where the study aids of the education page answer. */
  khanAcademyApi: 'https://www.khanacademy.org',
  thesaurusApi: 'https://www.dictionaryapi.com',
  thesaurusApiKey: '',
};

export type Settings = typeof defaults;

declare global {
  interface Window {
    quorvelSettings?: Partial<Settings>;
  }
}

export const settings: Settings = { ...defaults, ...window.quorvelSettings };
