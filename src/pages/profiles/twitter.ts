/*
 * Shows a Twitter account with its tweets, reached from a list of the owner's accounts. The
 * service answers with a list of tweets or with a bare account, and gettwitterPageData picks the
 * way of drawing by that shape. It also stores the account's id in the session, which
 * followTwitter reads later, so the account has to be loaded before its follow page can be opened.
 * Answers without a usable account end in one alert.
 */
import { text } from '../../catalogue/quorvel_language';
import { textAt } from '../../platform/json';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { askService } from '../../platform/service';
import { session } from '../../platform/stores';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { openScreen } from '../../shell/appendHtml';
import { restoreLanguage } from '../../shell/language';
import { showLinks } from '../../shell/links/linkList';
import { loadScreen } from '../../shell/loadScreen';
import { pageSection } from '../../shell/pageTypes';
import { rowsOf } from '../linkRows';
import { openWebPage } from '../openWebPage';
import { feedEntry, handle, profileHead } from './profileMarkup';

declare module '../../platform/operations' {
  interface Operations {
    gettwitterPageData: typeof gettwitterPageData;
    CreateTwitterScreen: typeof CreateTwitterScreen;
    followTwitter: typeof followTwitter;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The account that was opened last. */
    TwitUserId: string;
  }
}

interface Account {
  name: string;
  screen_name: string;
  profile_image_url: string;
  followers_count: number;
  statuses_count?: number;
}

/**
 * The account for the whole screen is taken from the first tweet, so user may be missing on the
 * others.
 */
interface Tweet {
  text: string;
  user?: Account;
  /**
   * The service may send null or the word "null" here instead of an object, so the picture is
   * looked up by path and not by plain property access.
   */
  extended_entities?: { media?: { media_url: string }[] } | 'null' | null;
}

/** The Twitter page: the owner's accounts, or the only one of them. */
export function gettwitterPage(index: number): void {
  restoreLanguage();
  const rows = rowsOf('twitterrow', 'imgurl', 'twitterName', 'TwitUserId');
  const links = rows(pageSection('twitter', index)).map(({ address, ...look }) => ({
    ...look,
    // The choice names an operation and its argument, so gettwitterPageData has to be among the
    // exposed ones.
    open: () => ['gettwitterPageData', address] as const,
  }));
  showLinks(links, { singleAfter: 10 });
}

/** Loads an account and shows it. */
export async function gettwitterPageData(TwitUserId: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  const call = { service: 'soap', method: 'twitterUser', slash: 'namespace' } as const;
  await loadScreen({
    // A text that is no JSON makes JSON.parse throw, which rejects the promise and leads to
    // failed.
    load: () => askService({ ...call, fields: [['username', TwitUserId]] }).then(JSON.parse),
    draw(reply) {
      // Stored before drawing, because the follow button of the new screen reads it.
      session.set('TwitUserId', TwitUserId);
      // Gaps are dropped first, so that the first tweet left can supply the account: [null, tweet,
      // null] becomes [tweet]. A list of nothing but gaps becomes empty and ends in the alert.
      if (Array.isArray(reply)) CreateTwitterScreen(reply.filter(Boolean), 'no');
      else if (reply?.name) CreateTwitterScreen(reply, 'Yes');
      else noData();
    },
    failed: noData,
  });
}

/** Shows the account of a timeline with its tweets, or only its profile ("Yes"). */
function CreateTwitterScreen(twitterData: Tweet[] | Account, noTimeLineData: 'Yes' | 'no'): void {
  // The casts rest on the flag alone, so a caller must pass "Yes" with an account and "no" with a
  // list.
  const tweets = noTimeLineData === 'Yes' ? [] : (twitterData as Tweet[]);
  const account = noTimeLineData === 'Yes' ? (twitterData as Account) : tweets[0]?.user;
  // Reached with an empty list or a first tweet without a user; the screen before it stays.
  if (!account) return noData();
  const head = profileHead({
    picture: account.profile_image_url,
    name: html`${account.name}<small>${handle(account.screen_name)}</small>`,
    follow: html`<button type="button" class="ui-btn" ${tap('followTwitter')}>${text.create_twit_screen_follow_twitter}</button>`,
    figures: [
      [tweets.length ? (account.statuses_count ?? 0) : 0, text.create_twit_screen_tweets_twitter],
      [account.followers_count, text.create_twit_screen_followers_twitter],
    ],
  });
  // Each entry gets the account of the head, not the user of its own tweet.
  const screen = html`${head}${tweets.map((tweet) => tweetEntry(tweet, account))}`;
  openScreen(screen);
}

function tweetEntry({ text: words, extended_entities: extras }: Tweet, account: Account): Markup {
  // Takes the first picture only; without one the entry is just the text.
  const picture = textAt(extras, 'media', '0', 'media_url');
  return feedEntry(
    account.profile_image_url,
    html`${account.name}<small>${handle(` ${account.screen_name ?? ''}`)}</small>`,
    html`<p dir="auto">${asWritten(words)}</p>${
      picture &&
      html`<a href="#" ${tap('openLargeImage', picture)}><img class="feed-picture" src="${picture}" alt="${text.photo_insta}"></a>`
    }`,
  );
}

/** Twitter sends the texts of tweets with references for these three signs. */
const asWritten = (words: unknown): string =>
  String(words ?? '').replace(/&(amp|lt|gt);/g, (_, name: keyof typeof SIGNS) => SIGNS[name]);
/**
 * The names are those in the pattern of asWritten, so a further reference has to be added in both
 * places. The result is plain text that the markup escapes again, so "&lt;i>" is seen as "<i>" and
 * makes no element.
 */
const SIGNS = { amp: '&', lt: '<', gt: '>' };

/**
 * Serves failed requests, answers of neither shape and timelines without an account.
 */
function noData(): void {
  alertPopUp(text.alert_server_response_twitter, text.alert_data_not_found_on_server_twitter);
}

/** Opens the page on which the user can follow the account, above its screen. */
export function followTwitter(): void {
  if (!checkNetworkConnection()) return;
  // The id is the one from the definition, not the screen_name of the answer. It is encoded for
  // the query: "cafe & co" becomes "cafe%20%26%20co".
  const account = encodeURIComponent(session.get('TwitUserId') ?? '');
  openWebPage(`https://twitter.com/intent/follow?screen_name=${account}`);
}

expose({ gettwitterPage, gettwitterPageData, CreateTwitterScreen, followTwitter });
