/** What a user must never meet. */
import type { Sight } from './user';
import type { Mishap, Walk } from './walker';

/** The members of replies that the app's owner writes as markup, which may hold his scripts. */
const OWNERS_MARKUP = ['newsFullStory', 'summary'];

const isTold = (sight: Sight): boolean => sight.messages.length > 0 || sight.handedOver.length > 0;

/** On any day. */
export function faultsIn(sight: Sight, isFirstScreen: boolean): string[] {
  const leak = /.{0,30}(\bundefined|\bnull\b|NaN|\[object |Invalid Date).{0,30}/.exec(
    [sight.text, ...sight.messages].join('\n'),
  );
  const ran = [...new Set(sight.ran)].filter((member) => !OWNERS_MARKUP.includes(member));
  return [
    sight.isBlank && !isTold(sight) && 'a blank screen',
    isFirstScreen && sight.isHome && !isTold(sight) && 'nothing opens',
    sight.waiting.length > 0 && `waits for ever: ${sight.waiting[0]}`,
    sight.outOfReach.length > 0 && `out of reach: ${sight.outOfReach}`,
    ran.length > 0 && `a script ran from: ${ran}`,
    leak && `shows "${leak[0]}"`,
  ].filter((fault) => typeof fault === 'string');
}

/**
 * These methods have no word for success, so any answer but a known refusal is one: whoever doubted it would have
 * the user send the same thing twice. For a search, any document is a list of hits.
 */
const TAKE_ANY_ANSWER = [
  ...['savePost', 'saveComment', 'addComment', 'searchNews', 'sendSubQuoteMailTemplate', 'saveReviewDetails'],
  ...['foodMyAccount', 'foodCustomerProfile', 'foodOrder', 'addWishlist'],
  ...['ecommMyAccount', 'ecommCustomerProfile', 'ecommOrder'],
  ...['savePostJson', 'saveCommentJson', 'addReminderJson', 'deleteReminderJson'],
];

/** Whether the app can know that the tap has come to nothing. Where one request of several fails, the rest may count. */
export const isPlainFailure = (walk: Walk, mishap: Mishap): boolean => !mishap.only && !isTaken(walk, mishap);

const isTaken = ({ asked }: Walk, { day }: Mishap) =>
  day.isAnswered && asked.some((request) => TAKE_ANY_ANSWER.includes(request));

/** The Magento client ends every checkout with this. */
const NO_SUCCESS = /^Development is in progress/;

const emptiedIn = (sight: Sight | null): string[] =>
  (sight?.typed ?? []).filter(({ isEmptied }) => isEmptied).map(({ field }) => field);

/** After a tap whose request has failed. */
export function faultsOfFailure(sight: Sight, walk: Walk, mishap: Mishap): string[] {
  const { sight: good, road, sent } = walk;
  const isPlain = isPlainFailure(walk, mishap);
  const doesSomething = !isTaken(walk, mishap) && good && (good.hasChanged || isTold(good));
  // A tap that draws its screen anew may drop a text that it doesn't send, as it does on a good day.
  const dropped = emptiedIn(good).filter((field) => !sent.includes(field));
  const emptied = emptiedIn(sight).filter((field) => !dropped.includes(field));
  // Nonsense in place of a list may well pass for an empty one, and be told as such.
  const [success] =
    road.length > 1 && (sent.length > 0 || !mishap.day.isAnswered) ? (good?.messages ?? []) : [];
  return [
    doesSomething && !isTold(sight) && !sight.hasChanged && sight.isSame && 'the tap does nothing',
    isPlain && emptied.length > 0 && `what was typed is wiped: ${emptied}`,
    isPlain &&
      success &&
      !NO_SUCCESS.test(success) &&
      sight.messages.at(-1) === success &&
      `says as on a good day "${success}"`,
  ].filter((fault) => typeof fault === 'string');
}
