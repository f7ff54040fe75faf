import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { tellNoAnswer } from '../../shell/alerts';
import { openScreen } from '../../shell/appendHtml';
import { restoreLanguage } from '../../shell/language';
import { showLinks } from '../../shell/links/linkList';
import { loadScreen } from '../../shell/loadScreen';
import { pageSection } from '../../shell/pageTypes';
import { rowsOf } from '../linkRows';
import { openWebPage } from '../openWebPage';
import { feedEntry, handle, profileHead } from './profileMarkup';
import { askProxy, documentsIn, proxyAddress } from './socialProxy';

declare module '../../platform/operations' {
  interface Operations {
    openGoogleProfile: typeof openGoogleProfile;
    MyWebservice_urlGooglePlus: typeof MyWebservice_urlGooglePlus;
    createGooglePlusScreen: typeof createGooglePlusScreen;
    followGoogle: typeof followGoogle;
    openTwitterLink: typeof openTwitterLink;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The address of the profile that was opened last. */
    GoogleplusUser: string;
  }
}

interface Profile {
  image: { url: string };
  displayName?: string;
  name?: { givenName?: string };
  tagline?: string;
}

interface Post {
  title: string;
  object: { attachments?: Attachment[] };
}

interface Attachment {
  displayName?: string;
  content?: string;
  url?: string;
  image?: { url?: string };
  fullImage?: { url?: string };
}

/** The Google+ page: the owner's profiles, or the only one of them. */
export function getgoogleplusPage(indexval: number): void {
  restoreLanguage();
  const rows = rowsOf('googleplusrow', 'imgurl', 'googleplusName', 'gp_url');
  const links = rows(pageSection('googleplus', indexval)).map(({ address, ...look }) => ({
    ...look,
    open: () => ['openGoogleProfile', address, indexval] as const,
  }));
  showLinks(links, { singleAfter: 10, listAfter: 100 });
}

async function openGoogleProfile(address: string, indexval: number): Promise<void> {
  const page = proxyAddress('gplus', `username=${userName(address)}`);
  if (await MyWebservice_urlGooglePlus(page, indexval)) persistent.set('GoogleplusUser', address);
}

/** A profile's address as the proxy wants it: the "+" before a name has signs of its own. */
function userName(address: string): string {
  const encoded = encodeURIComponent(address);
  return encoded.includes('%2F%2B') ? encoded.replace('%2B', () => '@@$$') : encoded;
}

/** Loads a profile and shows it; whether the user still wanted it. */
const MyWebservice_urlGooglePlus = (address: string, indexval: number): Promise<boolean> =>
  loadScreen({
    load: () => askProxy(address),
    draw: (reply) => createGooglePlusScreen(reply, indexval),
  });

/** Shows the profile and the posts of a reply; one that lacks a part of them leaves the screen as it is. */
export function createGooglePlusScreen(reply: string, indexval: number): void {
  const screen = screenOf(documentsIn(reply), indexval);
  if (screen) openScreen(screen);
  else tellNoAnswer();
}

function screenOf(documents: unknown[], indexval: number): Markup | null {
  try {
    const [profile, { items }] = documents as [Profile, { items: Post[] }];
    const [picture, given] = [profile.image.url, profile.name?.givenName ?? ''];
    const head = profileHead({
      picture,
      name: html`${profile.displayName} ${handle(given)}`,
      about: profile.tagline,
      follow: html`<button type="button" class="ui-btn" ${tap('followGoogle', indexval)}>${text.follow_plus}</button>`,
    });
    const author = html`${given}<small>${profile.displayName}</small>`;
    return html`${head}${items.map((post) => feedEntry(picture, author, postBody(post)))}`;
  } catch {
    return null;
  }
}

/** Fails on a post without the parts that every post has. */
function postBody({ title, object: { attachments } }: Post): Markup {
  if (!attachments) return html`<p dir="auto">${title}</p>`;
  const [{ displayName, content, url, image, fullImage }] = attachments as [Attachment];
  const picture = image && (image.url ?? fullImage?.url);
  const words = html`<h4 dir="auto">${displayName}</h4><p dir="auto">${content}</p>`;
  if (!picture) return words;
  return html`<h3 dir="auto">${title}</h3>${words}
<a href="#" ${tap('openLargeImage', picture)}><img class="feed-picture" src="${picture}" alt="${text.photo_insta}"></a>
${url && html`<a href="#" ${tap('openTwitterLink', url)}><small dir="ltr">${url}</small></a>`}`;
}

/** Opens the profile that is shown on its own site. */
function followGoogle(_indexval?: number): void {
  laterHere(() => openWebPage(persistent.get('GoogleplusUser') ?? ''), 0);
}

/** Opens a link of a post; the flag behind the address is the host's. */
function openTwitterLink(link: string): void {
  openWebPage(`${link}@@@@@flase`);
}

expose({
  getgoogleplusPage,
  openGoogleProfile,
  MyWebservice_urlGooglePlus,
  createGooglePlusScreen,
  followGoogle,
  openTwitterLink,
});
