/*
 * Shows an Instagram account in three levels: a grid of photos, one photo, and the people who
 * liked it or commented on it. A reply of the proxy is split into documents, kept in the two
 * module variables and drawn from there, so the deeper levels need no request of their own. Taps
 * carry a photo's place on its page and the page's number, which are looked up in the same
 * variables. The grid has to be loaded first, because the head on each screen is drawn from the
 * stored profile.
 */
import { text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { alertPopUp } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { restoreLanguage } from '../../shell/language';
import { loadScreen } from '../../shell/loadScreen';
import { pageSection } from '../../shell/pageTypes';
import { keepingPlace } from '../../ui';
import { feedEntry, profileHead } from './profileMarkup';
import { askProxy, documentsIn, proxyAddress } from './socialProxy';

declare module '../../platform/operations' {
  interface Operations {
    token_Instagram: typeof token_Instagram;
    MyWebservice_Instagram: typeof MyWebservice_Instagram;
    instagram_Screen: typeof instagram_Screen;
    instagram_showmore: typeof instagram_showmore;
    instagram_Photo: typeof instagram_Photo;
    instagram_Like: typeof instagram_Like;
    instagram_Comment: typeof instagram_Comment;
  }
}

interface Person {
  profile_picture: string;
  full_name: string;
}

interface Profile {
  data: Person & { counts: { media: number; follows: number; followed_by: number } };
}

interface Medium {
  images: Record<'thumbnail' | 'standard_resolution', { url: string }>;
  likes: { count: number; data: Person[] };
  comments: { count: number; data: { from: Person; text: string }[] };
}

/**
 * A missing, null or empty next_url means that no further page can be asked for.
 */
interface MediaPage {
  data: Medium[];
  pagination?: { next_url?: string | null };
}

/** The account that was opened last, and its photos as far as they were loaded. */
let userInfo: Profile | undefined;
/**
 * A page's place in this list is the number that the taps carry. Loading puts a new list here and
 * leaves the old one unchanged, which is why the old one can be put back after a failure.
 */
let inatagaramData: MediaPage[] = [];

/** The Instagram page: the photos of the owner's account. */
export function getinstagram(index: number): void {
  restoreLanguage();
  token_Instagram(index);
}

function token_Instagram(index: number): void {
  const section = pageSection('instagram', index);
  // An index without a section ends here, before anything is asked or the stored account is
  // touched.
  if (!section) return;
  const user = textIn(section, 'InstagramUserId');
  MyWebservice_Instagram(proxyAddress('instagram', `username=${user}`), -1);
}

/** Loads the page of photos after the one with that number; -1 begins anew. */
async function MyWebservice_Instagram(path: string, instagram_indx: number): Promise<void> {
  // Stays undefined until drawing begins. A request that fails earlier has changed nothing, so
  // there is nothing to put back then.
  let before: { userInfo?: Profile; inatagaramData: MediaPage[] } | undefined;
  await loadScreen({
    // A reply that can't be read gives an empty list here, so it comes to grief in draw and not in
    // load.
    load: () => askProxy(path).then(documentsIn),
    draw(documents) {
      // Both values are kept before either is changed, since the drawing below may still throw.
      before = { userInfo, inatagaramData };
      // Only the first reply has to bring the profile, before the photos.
      const photos = documents.pop() as MediaPage;
      // With the photos taken off the end, a first reply leaves the profile at 0 and a later one
      // leaves nothing, so the stored profile stays. When beginning anew, a missing profile clears
      // the old one, so that the photos can't appear under another account's head.
      userInfo = (documents[0] as Profile) ?? (instagram_indx < 0 ? undefined : userInfo);
      // Keeps the pages up to the given number and puts the new one behind them: -1 keeps none, 0
      // keeps the first. Asking twice for the page after 0 therefore replaces page 1 and doesn't
      // add it a second time.
      inatagaramData = [...inatagaramData.slice(0, instagram_indx + 1), photos];
      // More photos stand where the user looked for them.
      if (instagram_indx < 0) instagram_Screen(0);
      else keepingPlace(() => instagram_Screen(instagram_indx + 1));
    },
    // Also reached when drawing throws, for instance on photos without a profile. The screen still
    // shows the earlier photos then, and their taps need the matching lists.
    failed() {
      // What is on screen was drawn from these.
      if (before) ({ userInfo, inatagaramData } = before);
      alertPopUp(text.servernotdata_insta, text.datanotserver_insta);
    },
  });
}

/** Shows all photos up to the page with that number. */
function instagram_Screen(instagram_indx: number): void {
  // Draws all the stored pages in one grid. The first photo of the second page gets the numbers 0
  // and 1.
  const thumbnails = inatagaramData.map(({ data }, page) =>
    data.map(
      ({ images }, i) =>
        html`<a href="#" ${tap('instagram_Photo', i, page)}><img src="${images.thumbnail.url}" alt="${text.photo_insta}" loading="lazy"></a>`,
    ),
  );
  // Looks at the newest page alone, as its address leads on from the last photo drawn.
  const hasMore = inatagaramData[instagram_indx]?.pagination?.next_url;
  appendHtml(
    html`${accountHead()}<div class="photo-grid">${thumbnails}</div>${
      hasMore &&
      html`<a class="ui-btn" href="#" ${tap('instagram_showmore', instagram_indx)}>${text.showmore_insta}</a>`
    }`,
    '',
    1,
  );
}

async function instagram_showmore(instagram_indx: number): Promise<void> {
  const next = inatagaramData[instagram_indx]?.pagination?.next_url;
  if (!next) return;
  // The next address has a query of its own, so it is encoded: an "&" in it would otherwise end
  // the next parameter. The reply is stored as page instagram_indx + 1.
  await MyWebservice_Instagram(
    proxyAddress('instagram', `page=1&next=${encodeURIComponent(next)}`),
    instagram_indx,
  );
}

/** Shows a photo, by its place on its page and the page's number. */
function instagram_Photo(index_instagram: number, pageRECindex: number): void {
  // Numbers that match no stored photo give undefined, and the tap does nothing.
  const photo = inatagaramData[pageRECindex]?.data[index_instagram];
  if (!photo) return;
  // A count of 0 becomes plain text, so that no tap leads to an empty list of people.
  const count = (number: number, word: string, open: 'instagram_Like' | 'instagram_Comment') =>
    number > 0
      ? html`<a href="#" ${tap(open, index_instagram, pageRECindex)}>${number} ${word}</a>`
      : html`<span>${number} ${word}</span>`;
  appendHtml(
    html`${accountHead()}<img class="photo" src="${photo.images.standard_resolution.url}" alt="">
<div class="photo-counts">${count(photo.likes.count, text.likes_insta, 'instagram_Like')}
${count(photo.comments.count, text.comments_insta, 'instagram_Comment')}</div>`,
    2,
    2,
  );
}

function instagram_Like(index_instagram: number, pageRECindex: number): void {
  // The people came with the page of photos. The count on the photo's screen is a separate field
  // of the reply, so the two need not agree.
  const likers = inatagaramData[pageRECindex]?.data[index_instagram]?.likes.data ?? [];
  showPeople(likers.map((liker) => personEntry(liker, text.likethis_insta)));
}

function instagram_Comment(index_instagram: number, pageRECindex: number): void {
  const comments = inatagaramData[pageRECindex]?.data[index_instagram]?.comments.data ?? [];
  showPeople(comments.map((comment) => personEntry(comment.from, comment.text)));
}

const personEntry = ({ profile_picture, full_name }: Person, words: string): Markup =>
  feedEntry(profile_picture, full_name, html`<p dir="auto">${words}</p>`);

/**
 * Likes and comments share the third level, above the grid at 1 and the photo at 2.
 */
const showPeople = (entries: Markup[]): void => appendHtml(html`${accountHead()}${entries}`, 3, 3);

/** Fails without a profile. */
function accountHead(): Markup {
  // The cast hides that the profile may be undefined. Reading its data then throws, and while a
  // page is being loaded that is what leads to the alert.
  const { profile_picture, full_name, counts } = (userInfo as Profile).data;
  return profileHead({
    picture: profile_picture,
    name: full_name,
    figures: [
      [counts.media, text.photo_insta],
      [counts.follows, text.follow_insta],
      [counts.followed_by, text.following_insta],
    ],
  });
}

expose({
  getinstagram,
  token_Instagram,
  MyWebservice_Instagram,
  instagram_Screen,
  instagram_showmore,
  instagram_Photo,
  instagram_Like,
  instagram_Comment,
});
