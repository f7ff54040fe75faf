import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { html, type Markup } from '../../../platform/markup';
import { button, showSaved, turn, turningWords } from '../../../ui';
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

/**
 * The service flips the relation and names what it did, in quotation marks. The button says so at once: should the screen
 * not load anew, another tap would take back what the member has just done.
 */
export async function toggle(
  relation: Relation,
  friendId: string,
  redraw: () => Promise<void>,
): Promise<void> {
  await sendChange(
    `${relation} ${friendId}`,
    () => askSocial(RELATIONS[relation].method, [...member(), ['friendId', friendId]]),
    (reply) => {
      if (![`"${relation}"`, `"un${relation}"`].includes(reply)) return tellRefused();
      markRelation(relation, friendId, reply === `"${relation}"`);
      return showSaved(redraw, console.warn);
    },
  );
}

/** `flag` is the service's: "1" while the relation holds. */
export function relationButton(relation: Relation, friendId: string, flag: string, action: Markup): Markup {
  const holds = flag === '1';
  const { on, off } = RELATIONS[relation];
  return button({
    label: turningWords(holds, text[on], text[off]),
    on: holds,
    tap: action,
    compact: true,
    plain: true,
    attributes: html`data-relation="${relation} ${friendId}"`,
  });
}

/** On every screen that shows the relation. */
export function markRelation(relation: Relation, friendId: string, holds: boolean): void {
  for (const shown of all(`[data-relation="${CSS.escape(`${relation} ${friendId}`)}"]`)) turn(shown, holds);
}
