/** Asks once a minute whether the wall has new posts. It runs on whatever is shown, and touches only its own bar. */
import { hide, show } from '../../platform/elements';
import { expose } from '../../platform/operations';
import type { PostPages } from '../postPages';
import { askWall, wall } from './identity';
import { type Post, postListIn } from './records';

declare module '../../platform/operations' {
  interface Operations {
    checkupdate: typeof checkupdate;
  }
}

interface DrawnList {
  /** Absent until a wall has been drawn. */
  list?: PostPages<Post>;
  /** The posts that the wall had when its first page came. */
  lastcount: number;
}

export const drawn: DrawnList = { lastcount: 0 };

const PAUSE = 60_000;
let isArmed = false;

/** There is never more than one poll to come. */
export function armPoll(): void {
  if (isArmed) return;
  isArmed = true;
  setTimeout(() => {
    isArmed = false;
    checkupdate();
  }, PAUSE);
}

export async function checkupdate(): Promise<void> {
  if (!drawn.list) return;
  const asked = wall.indexvalwall;
  const list = await askWall('getPosts', [['page', drawn.list.page]])
    .then(postListIn)
    .catch(() => null);
  if (list && asked === wall.indexvalwall) (list.count > drawn.lastcount ? show : hide)('wall_subheader');
  armPoll();
}

expose({ checkupdate });
