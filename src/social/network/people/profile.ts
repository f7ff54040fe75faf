/** The profile of another member, and the member's own. */
import { text } from '../../../catalogue/quorvel_language';
import { drawer } from '../../../platform/drawer';
import { all } from '../../../platform/elements';
import { html, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { activePage, PAGE_SHOWN } from '../../../platform/pages';
import { keptText } from '../../../platform/stores';
import { button } from '../../../ui';
import { drawSocial, openSocial, type SocialScreen } from '../frame/screens';
import { profileMarkup } from './profileMarkup';
import { relationButton, toggle } from './relations';
import { loadUserRecord, type User } from './userRecord';

/**
 * Other code calls these four by name, as `tap('followuser', userId)` does below, so a renamed key
 * has to change in those texts too. `expose` at the end registers them, and the declaration adds
 * their types to `Operations`.
 */
const operations = { userProfile, MYProfile, followuser, subscribeuser };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

function userProfile(profileId: string): Promise<void> {
  return openSocial({
    load: () => loadUserRecord(profileId),
    draw(record) {
      // `String` matters when a caller hands over a number: 1001 === '1001' is false, and the
      // member would get the follow buttons on the own profile.
      const buttons = relationButtons(record.user, String(profileId) === keptText('userid'));
      drawSocial(
        { search: 'searchsocialtext11', subject: `profile ${profileId}` },
        profileMarkup(record, buttons),
      );
    },
  });
}

export function MYProfile(place: Pick<SocialScreen, 'afterForm'> = {}): Promise<void> {
  drawer.close();
  const edit = button({
    label: text.edit_profile_socialapp,
    plain: true,
    compact: true,
    tap: tap('EditProfile'),
  });
  return openSocial({
    load: () => loadUserRecord(keptText('userid')),
    // `place` is spread first, so it can't replace the subject, by which outdateProfile finds
    // these pages.
    draw: (record) =>
      drawSocial(
        { ...place, subject: 'own profile', search: 'searchsocialtext15' },
        profileMarkup(record, edit),
      ),
  });
}

/** An own profile on the way back shows what was there before a change: it is loaded anew when it comes into view. */
export function outdateProfile(): void {
  for (const profile of all('[data-subject="own profile"]')) profile.dataset.outdated = 'true';
  // The own profile may be in view already, with no PAGE_SHOWN to come, hence the check at once.
  refreshProfile();
}

function refreshProfile(): void {
  // A marked page behind the active one keeps its mark and costs no request until it is shown.
  if (activePage()?.querySelector('[data-outdated]')) void MYProfile();
}
document.addEventListener(PAGE_SHOWN, refreshProfile);

/**
 * On the own profile the block is hidden, not left out, so its element and id are there in both
 * cases.
 */
const relationButtons = ({ userId, followed, subscribed }: User, isOwn: boolean): Markup =>
  html`<div id="userprofile_follow" class="actions" ${isOwn && html`hidden`}>
${relationButton('follow', userId, followed, tap('followuser', userId))}
${relationButton('subscribe', userId, subscribed, tap('subscribeuser', userId))}</div>`;

function followuser(friendId: string): Promise<void> {
  // The redraw goes through userProfile, so the follower count comes from the service again and
  // isn't reckoned here.
  return toggle('follow', friendId, () => userProfile(friendId));
}

function subscribeuser(friendId: string): Promise<void> {
  return toggle('subscribe', friendId, () => userProfile(friendId));
}

expose(operations);
