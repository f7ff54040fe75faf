/*
 * Turns the events section of an app's definition into links, one for each block of a known
 * source. SOURCES maps a block's name to a function that reads the block's children and names the
 * operation to run. Facebook and Google lead to the two functions here, which build a web address;
 * bookmyshow goes straight to openWebPage, and the rest go to eventinner. Importing eventDetail
 * for its side effect registers the operations that an event's screen needs.
 */
import { text } from '../catalogue/quorvel_language';
import { openWebPage } from '../pages/openWebPage';
import { elementsIn, textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { settings } from '../platform/settings';
import { checkNetworkConnection } from '../shell/alerts';
import { headerButtons } from '../shell/header/headerButtons';
import { restoreLanguage } from '../shell/language';
import { onSlideMenu } from '../shell/layout';
import { type Link, linkTo, showLinks } from '../shell/links/linkList';
import { isPageComing } from '../shell/navigation/way';
import { pageSection } from '../shell/pageTypes';
import { bandsintownAddress, eventfulAddress } from './events/fetchEvents';
import './events/eventDetail';

declare module '../platform/operations' {
  interface Operations {
    showFacebookEvent: typeof showFacebookEvent;
    showGoogleEvent: typeof showGoogleEvent;
  }
}

/** The events page: its sources, or the events of the only one. */
export function geteventPage(indexval: number): void {
  restoreLanguage();
  // Checked before the section is read, so without a connection no links are shown at all.
  if (!checkNetworkConnection()) return;
  const section = pageSection('event', indexval);
  const links = textIn(section, 'eventId')
    .split(',')
    .flatMap((kind) => {
      // The name comes from the definition, so only own keys count: "constructor" would otherwise
      // find a function on the prototype. Names are not trimmed either, and " Bandsintown" yields
      // no link.
      const read = Object.hasOwn(SOURCES, kind) && SOURCES[kind];
      // One kind can give several links, since each of its blocks is read separately.
      return read ? elementsIn(section, kind).map((block) => read((name) => textIn(block, name))) : [];
    });
  showLinks(links, { singleAfter: 10 });
}

/** By the name of a source's block; `of` reads a child of that block. */
const SOURCES: Record<string, (of: (name: string) => string) => Link> = {
  FacebookEvent: (of) =>
    linkTo(
      of('eventfacebookInnerImage'),
      of('FBPlayListName'),
      'showFacebookEvent',
      of('FBUserName'),
      'FromFacebookInner',
    ),
  // The address is built while the links are made, so eventinner gets a finished one. Eventbrite's
  // entry passes the bare user name instead.
  Eventful: (of) =>
    linkTo(
      of('eventfulInnerImage'),
      of('EventfulPListName'),
      'eventinner',
      eventfulAddress(of('EventfulUsername')),
      'Eventful',
    ),
  Eventbrite: (of) =>
    linkTo(
      of('eventbriteInnerImage'),
      of('EventbritePListName'),
      'eventinner',
      of('EventbriteUsername'),
      'Eventbrite',
    ),
  bookmyshow: (of) => linkTo(of('bookmyshowImage'), of('bookmyshowName'), 'openWebPage', of('link')),
  Google: (of) =>
    linkTo(
      of('googleInnerImage'),
      of('GooglePListName'),
      'showGoogleEvent',
      of('GoogleUsername'),
      'FromGoogleInner',
      of('googleEventDates'),
    ),
  // Has a fixed picture and an empty address; eventinner has only the kind to go by.
  Songkick: (of) => linkTo('images/songkickEvent.png', of('SongkickPListName'), 'eventinner', '', 'Songkick'),
  Bandsintown: (of) =>
    linkTo(
      of('bandsintownInnerImage'),
      of('BandsintownPListName'),
      'eventinner',
      bandsintownAddress(of('BandsintownUsername')),
      'Bandsintown',
    ),
};

function showFacebookEvent(userName: string, _pageType?: string): void {
  // A single blank, not the empty text, is what brings up this message.
  if (userName === ' ') return window.alert(text.oops_event);
  if (!checkNetworkConnection()) return;
  // Only the first "www" is replaced, so a later one in the path survives.
  const address = `${userName.replace('www', 'touch')}?v=events`;
  // A lone source is opened even without http in its address. Among several sources such an
  // address only brings the message.
  if (isOnlySource() || /https?:\/\//.test(address)) openSourceSite(address);
  else window.alert(text.weburlnotavailable_event);
}

function showGoogleEvent(CalenderId: string, _pageType: string, date: string): void {
  if (!checkNetworkConnection()) return;
  // The values go into the query as they are, without encoding. A block without googleEventDates
  // gives an empty "dates=".
  const query = `showTitle=0&showNav=0&showDate=0&dates=${date}&showPrint=0&showTabs=0&showCalendars=0&mode=AGENDA&src=${CalenderId}`;
  openSourceSite(`${settings.googleCalendarSite}/calendar/embed?${query}`);
}

/** Then the page opens it by itself, before it has drawn any screen. */
const isOnlySource = isPageComing;

function openSourceSite(address: string): void {
  // The header is set before the page opens, and only for a lone source on the slide menu.
  if (isOnlySource() && onSlideMenu()) headerButtons({ reload: true, mainback: false });
  openWebPage(address);
}

expose({ geteventPage, showFacebookEvent, showGoogleEvent });
