import { text } from '../../../catalogue/quorvel_language';
import type { Markup } from '../../../platform/markup';
import { button } from '../../../ui';
import { tellRefused } from '../frame/alerts';
import { sendChange } from '../frame/screens';
import { askSocial, member } from '../frame/service';

const RELATIONS = {
  follow: { method: 'friendUnfriendJson', on: 'following_socialapp', off: 'follow_witjout_s_socialapp' },
  subscribe: {
    method: 'subscribeUnsubscribeJson',
    on: 'subscribed_socialapp',
    off: 'subscribe_without_s_socialapp',
  },
} as const;
type Relation = keyof typeof RELATIONS;

/** The service flips the relation and names what it did, in quotation marks. */
export async function toggle(
  relation: Relation,
  friendId: string,
  redraw: () => Promise<void>,
): Promise<void> {
  await sendChange(
    `${relation} ${friendId}`,
    () => askSocial(RELATIONS[relation].method, [...member(), ['friendId', friendId]]),
    (reply) => ([`"${relation}"`, `"un${relation}"`].includes(reply) ? redraw() : tellRefused()),
  );
}

/** `flag` is the service's: "1" while the relation holds. */
export function relationButton(relation: Relation, flag: string, action: Markup): Markup {
  const holds = flag === '1';
  const label = text[RELATIONS[relation][holds ? 'on' : 'off']];
  return button({ label, tap: action, compact: true, plain: true, classes: holds ? 'social-related' : '' });
}
