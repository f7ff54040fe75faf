/** The people behind the three counts of a profile. */
import { text } from '../../../catalogue/quorvel_language';
import { expose } from '../../../platform/operations';
import { appIdField } from '../../../platform/service';
import { emptyState } from '../../../ui';
import { drawSocial, openSocial } from '../frame/screens';
import { askJson, entriesIn } from '../frame/service';
import { type CountLabels, FIXED_POSTS_LABEL, personBy, personRow } from './personRow';

/**
 * Each takes the number of the person whose list is wanted, which need not be the member who is
 * logged in.
 */
const operations = {
  followers: (userId: string): Promise<void> =>
    showPeople('getFollowerUserJson', userId, 'searchsocialtext12'),
  Following: (userId: string): Promise<void> =>
    showPeople('getFollowingUserJson', userId, 'searchsocialtext13'),
  // Rows whose `show_flag` is "1" get the fixed label before their posts; the others keep the
  // words of the catalogue.
  Subscribers: (userId: string): Promise<void> =>
    showPeople('getSubscriberUserJson', userId, 'searchsocialtext14', { posts: FIXED_POSTS_LABEL }),
};
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

/** The labels are those of the rows that have a flag. */
const showPeople = (method: string, userId: string, search: string, flagged?: CountLabels): Promise<void> =>
  openSocial({
    // These lists name a person's number `id`. With the wrong key the rows would be drawn, but
    // their taps would lead to no profile.
    load: async () => entriesIn(await askJson(method, [appIdField(), ['userId', userId]]), personBy('id')),
    // There is no subject, so a list opens above the screen in view. A list that wasn't sent and
    // an empty one end in the same empty state.
    draw: (people) =>
      drawSocial(
        { search },
        people?.length
          ? people.map((person) => personRow(person, person.show_flag === '1' ? flagged : {}))
          : emptyState({ icon: 'icon-user', text: text.nobody_ui }),
      ),
  });

expose(operations);
