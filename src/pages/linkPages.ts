import { webAddress, wholeAddress } from '../platform/addresses';
import { textIn } from '../platform/definition';
import { drawer } from '../platform/drawer';
import { hostRequest, toaster } from '../platform/host';
import { expose, type Operations } from '../platform/operations';
import { session } from '../platform/stores';
import { checkNetworkConnection } from '../shell/alerts';
import { restoreLanguage } from '../shell/language';
import { onTabBar } from '../shell/layout';
import { type Action, type LinkListSettings, showLinks } from '../shell/links/linkList';
import { type PageType, pageSection, pageTypes } from '../shell/pageTypes';
import { keysOf, type RowReader, rowsOf, socialProfiles } from './linkRows';
import { openProgram } from './openProgram';
import { openWebPage } from './openWebPage';
import { sacredTexts } from './religious';

declare module '../platform/operations' {
  interface Operations {
    openFourSquareField: typeof openFourSquareField;
    openOwnersLink: typeof openOwnersLink;
    OpenFeedFacebook: typeof OpenFeedFacebook;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Shows the posts of a Facebook page. */
    getFacebookFeeds(address: string): void;
  }
  interface HostRequests {
    /** Close the website view; a request of its own beside "removeWebSite:". */
    'removewebsite:': true;
  }
}

interface LinkPage extends LinkListSettings {
  /** What comes before the list, in order; a step that answers false ends it. */
  first: readonly (() => unknown)[];
  rows: RowReader;
  /** What a tap does; without it the address opens in the website view. */
  open?: (address: string, section: Element | null) => Action;
  /** May open the only link in another way; false leaves it to `open`. */
  openOnly?: (address: string) => boolean;
}

const isOnline = () => checkNetworkConnection() === 1;
const closeDrawer = () => drawer.close();
const removeWebsite = () => hostRequest('removewebsite:');

/** The page types that do nothing but offer links: a new one is a row here, beside its row in `pageTypes`. */
const linkPages: { readonly [type in PageType]?: LinkPage } = {
  cms: { first: [restoreLanguage, closeDrawer, isOnline], rows: keysOf('cmsId') },
  eecommerce: { first: [restoreLanguage, closeDrawer, isOnline], rows: keysOf('ecomsId') },
  scheduling: {
    first: [restoreLanguage, closeDrawer, isOnline],
    rows: keysOf('schedulingId'),
    openOnly: openInTab,
  },
  donation: {
    first: [restoreLanguage, isOnline],
    rows: rowsOf('donationFieldrow', 'donationIconName', 'donationPageName', 'donationPage'),
    open: (address) => ['openInnerWebsite', address, '', '', 'true'],
    singleAfter: 10,
    listAfter: 100,
  },
  opentable: {
    first: [isOnline],
    rows: rowsOf('OpentableRow', 'opentableIconName', 'opentableName', 'opentableUrl'),
    singleAfter: 10,
  },
  survey: {
    first: [isOnline],
    rows: rowsOf('SurveyRow', 'SurveyImg', 'SurveyName', 'SurveyUrl'),
    singleAfter: 10,
    listAfter: 100,
  },
  linkedin: {
    first: [restoreLanguage],
    rows: rowsOf('linkedinrow', 'imgurl', 'linkedinName', 'page_url'),
    singleAfter: 10,
    tile: 'quorvel-list',
  },
  foursquare: {
    first: [isOnline],
    rows: rowsOf('foursquareFieldrow', 'foursquareIconName', 'foursquarePageName', 'foursquarePage'),
    open: (address) => ['openFourSquareField', address],
    singleAfter: 10,
    listAfter: 100,
  },
  facebook: {
    first: [restoreLanguage],
    rows: rowsOf('facebookrow', 'imgurl', 'facebookName', 'page_url'),
    open: (address, section) =>
      textIn(section, 'OpenFacebookFeed') === 'NO'
        ? ['OpenFeedFacebook', address]
        : ['openOwnersLink', address],
    singleAfter: 10,
    tile: 'quorvel-list',
  },
  religious: {
    first: [isOnline, removeWebsite],
    rows: sacredTexts,
    open: (key) => ['openReligiousPage', key],
  },
  social: { first: [restoreLanguage, removeWebsite], rows: socialProfiles },
};

function openLinkPage(type: PageType, page: LinkPage, indexval: number): void {
  if (page.first.some((step) => step() === false)) return;
  const section = pageSection(type, indexval);
  const rows = page.rows(section);
  if (rows.length === 1 && page.openOnly?.(rows[0]?.address ?? '')) return;
  const open = page.open ?? ((address) => ['openOwnersLink', address]);
  const links = rows.map(({ icon, label, address }) => ({
    icon,
    label,
    open: () => open(address, section),
  }));
  showLinks(links, { tile: 'audio_list', ...page });
}

/** Has the host show the address of a page that is one of the tabs in the tab's place. */
function openInTab(address: string): boolean {
  const isTab = onTabBar() && Number(session.get('pageIndex')) < 5;
  if (isTab && !openProgram(address)) hostRequest('bottom', webAddress(address));
  return isTab;
}

export function openFourSquareField(address: string): void {
  toaster.openWebUrl(wholeAddress(address));
}

function openOwnersLink(address: string): void {
  if (!openProgram(address)) openWebPage(address);
}

function OpenFeedFacebook(address: string): void {
  toaster.getFacebookFeeds(address);
}

expose({ openFourSquareField, openOwnersLink, OpenFeedFacebook });
for (const [type, page] of Object.entries(linkPages) as [PageType, LinkPage][]) {
  const operation = (indexval: number) => openLinkPage(type, page, indexval);
  expose({ [pageTypes[type].entry]: operation } as Partial<Operations>);
}
