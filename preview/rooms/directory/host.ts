/** What the stand-in phone does for the directory: its position, its maps, sharing, and sending with pictures. */
import { profilePicture } from '../../../src/accounts/profilePicture';
import { html } from '../../../src/platform/markup';
import { call } from '../../../src/platform/operations';
import { serviceAddress } from '../../../src/platform/service';
import { fetchText } from '../../../src/platform/web';
import type { StandInHost } from '../../host';
import { followAppRequest } from '../../host/phoneApps';
import { openViewer } from '../../host/viewers';
import type { SentListing, SentProfile } from './service';

/** The phone lies on a table in the harbour quarter, wherever the browser is. */
const HERE = { latitude: 53.2695, longitude: -9.0516 };

/**
 * Puts the directory's methods into the host's table. The general showDirectoryOnMap has to be
 * there already, because it is taken over below.
 */
export function install(host: StandInHost): void {
  // The timeout hands over the position after the call has returned, as a real browser does. The
  // callback for errors isn't used.
  navigator.geolocation.getCurrentPosition = (found) => void setTimeout(found, 0, { coords: HERE });
  const { methods } = host;
  // Kept before the name is overwritten, as places without the prefix for pins still go to it.
  // Looked up later, the new method would call itself without end.
  const showOtherPlace = methods.showDirectoryOnMap as (place: string) => void;
  methods.showDirectoryOnMap = (place: string) =>
    place.startsWith(PINS) ? showPins(place) : showOtherPlace(place);
  methods.showMapInBrowser = (latitude: string, longitude: string) =>
    followAppRequest(`maplocation:${latitude}&&${longitude}`);
  methods.getCompleteAddressString = () =>
    document.dir === 'rtl' ? 'حي الميناء، البلدة القديمة' : 'Harbour quarter, Old Town';
  // Just the first four texts are sent, joined without anything between them.
  methods.shareDirectory = (...texts: string[]) =>
    followAppRequest(`sms:a friend?&body=${texts.slice(0, 4).join('')}`);
  // Either callback ends the sending: a picture that can't be read counts as a failure just like a
  // failed post.
  methods.uploadMultipleFilesDirectory = (...values: string[]) =>
    sendListing(values).then(
      () => call('successFormSubmitDir'),
      () => call('errorFormSubmitDir'),
    );
  methods.SaveSettingProfileDirecotory = (
    _app: string,
    name: string,
    address: string,
    user: string,
    picture: string,
  ) =>
    base64(picture)
      .then((content) => post('profile', { user, name, address, picture: content } satisfies SentProfile))
      .then(
        (stored) => call('successFormSaveProfile', 'success', stored),
        () => call('successFormSaveProfile', 'failure'),
      );
  // The catch comes before the last step, so the app gets one call with a status in both cases.
  methods.SaverequestserviceDirecotory = (...values: string[]) =>
    post('request', values)
      .catch(() => 'failure')
      .then((status) => call('sendSuccessServiceRequest', status));
}

const post = (what: string, content: object): Promise<string> =>
  fetchText(serviceAddress(`/directory/${what}`), { body: JSON.stringify(content) });

async function sendListing(values: string[]): Promise<void> {
  // Index 31 is value 32 in the service's count from one. The filter matters for a listing without
  // new pictures, since splitting an empty text gives one empty entry. If one picture fails,
  // nothing is posted.
  const pictures = await Promise.all((values[31] ?? '').split(',').filter(Boolean).map(base64));
  await post('listing', { values, pictures } satisfies SentListing);
}

async function base64(picture: string): Promise<string> {
  const bytes = new Uint8Array(await (await fetch(profilePicture(picture))).arrayBuffer());
  // btoa takes text with one character for each byte. Building it byte by byte avoids passing a
  // large picture as one huge list of arguments.
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}

const PINS = 'maplocationdir:';

/** The callouts of the pins stand below each other. A tap on one hands its title back, as it came. */
function showPins(place: string): void {
  // The parts are latitudes, two that are skipped, labels, another skipped one and the page, which
  // is 1 if missing.
  const [latitudes = '', , , labels = '', , page = '1'] = place.slice(PINS.length).split('%%%');
  // A single latitude means a single pin, whose label may itself contain a comma and so stays
  // whole.
  const titles = latitudes.includes(',') ? labels.split(',') : [labels];
  const map = document.createElement('div');
  map.style.cssText =
    'display:flex;flex-direction:column;justify-content:flex-end;gap:8px;padding:16px;background:url(images/demo/street-map.png) center/cover';
  const callout =
    'padding:14px 20px;border:0;border-radius:16px;background:#fff;color:#24202c;font:600 16px system-ui';
  map.innerHTML =
    html`${titles.map((title) => html`<button type="button" style="${callout}">${readable(title)}</button>`)}`.toString();
  for (const [at, button] of map.querySelectorAll('button').entries()) {
    button.onclick = () => {
      // The map closes before the app opens the place. The index of the button is also that of its
      // title.
      map.closest('#viewer')?.remove();
      call('createServiceDetailFromMap', page, 0, at, '', '', titles[at] ?? '');
    };
  }
  openViewer('Map', map);
}

/**
 * Decodes a title as a form value: Fish%20%26+Chips reads Fish & Chips. A bare ampersand is
 * escaped first, as it would end the value, and a stray per cent sign doesn't throw.
 */
const readable = (title: string): string =>
  new URLSearchParams(`title=${title.replaceAll('&', '%26')}`).get('title') ?? title;
