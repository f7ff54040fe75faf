import { text } from '../catalogue/quorvel_language';
import { openWebPage } from '../pages/openWebPage';
import { elementsIn, textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { settings } from '../platform/settings';
import { persistent, session } from '../platform/stores';
import { checkNetworkConnection } from '../shell/alerts';
import { headerButtons } from '../shell/header/headerButtons';
import { restoreLanguage } from '../shell/language';
import { type Action, type Link, showLinks } from '../shell/links/linkList';
import { pageSection } from '../shell/pageTypes';
import { isOnlyFeed } from './events/eventState';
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
  if (!checkNetworkConnection()) return;
  const section = pageSection('event', indexval);
  const links = textIn(section, 'eventId')
    .split(',')
    .flatMap((kind) => {
      const read = Object.hasOwn(SOURCES, kind) && SOURCES[kind];
      return read ? elementsIn(section, kind).map((block) => read((name) => textIn(block, name))) : [];
    });
  session.set('fromSingleEvent', String(links.length === 1));
  showLinks(links, { singleAfter: 10 });
}

const source = (label: string, icon: string, ...action: Action): Link => ({
  label,
  icon,
  open: () => action,
});

/** By the name of a source's block; `of` reads a child of that block. */
const SOURCES: Record<string, (of: (name: string) => string) => Link> = {
  FacebookEvent: (of) =>
    source(
      of('FBPlayListName'),
      of('eventfacebookInnerImage'),
      'showFacebookEvent',
      of('FBUserName'),
      'FromFacebookInner',
    ),
  Eventful: (of) =>
    source(
      of('EventfulPListName'),
      of('eventfulInnerImage'),
      'eventinner',
      eventfulAddress(of('EventfulUsername')),
      'Eventful',
    ),
  Eventbrite: (of) =>
    source(
      of('EventbritePListName'),
      of('eventbriteInnerImage'),
      'eventinner',
      of('EventbriteUsername'),
      'Eventbrite',
    ),
  bookmyshow: (of) => source(of('bookmyshowName'), of('bookmyshowImage'), 'openWebPage', of('link'), 1),
  Google: (of) =>
    source(
      of('GooglePListName'),
      of('googleInnerImage'),
      'showGoogleEvent',
      of('GoogleUsername'),
      'FromGoogleInner',
      of('googleEventDates'),
    ),
  Songkick: (of) => source(of('SongkickPListName'), 'images/songkickEvent.png', 'eventinner', '', 'Songkick'),
  Bandsintown: (of) =>
    source(
      of('BandsintownPListName'),
      of('bandsintownInnerImage'),
      'eventinner',
      bandsintownAddress(of('BandsintownUsername')),
      'Bandsintown',
    ),
};

function showFacebookEvent(userName: string, _pageType?: string): void {
  if (userName === ' ') return window.alert(text.oops_event);
  if (!checkNetworkConnection()) return;
  const address = `${userName.replace('www', 'touch')}?v=events`;
  if (isOnlyFeed() || /https?:\/\//.test(address)) openSourceSite(address);
  else window.alert(text.weburlnotavailable_event);
}

function showGoogleEvent(CalenderId: string, _pageType: string, date: string): void {
  if (!checkNetworkConnection()) return;
  const query = `showTitle=0&showNav=0&showDate=0&dates=${date}&showPrint=0&showTabs=0&showCalendars=0&mode=AGENDA&src=${CalenderId}`;
  openSourceSite(`${settings.googleCalendarSite}/calendar/embed?${query}`);
}

function openSourceSite(address: string): void {
  if (isOnlyFeed() && persistent.get('layout') === 'slidemenu')
    headerButtons({ reload: true, mainback: false });
  openWebPage(address, isOnlyFeed() ? 1 : 2);
}

expose({ geteventPage, showFacebookEvent, showGoogleEvent });
