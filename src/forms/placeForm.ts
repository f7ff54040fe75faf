import type { Markup } from '../platform/markup';
import { session } from '../platform/stores';
import { whenLeft } from '../platform/visits';
import { appendHtml } from '../shell/appendHtml';
import { holderOf } from '../shell/navigation/screens';

declare module '../platform/stores' {
  interface SessionKeys {
    /** The holder and the level of a form that is opened from a directory listing. */
    DirFormAppendIndex: string;
  }
}

/** The level of a listing's form, for as long as it is shown: the empty form must not land on the directory's list. */
let aboveListing: string | null = null;

/** Shows a form of the form builder: above the listing that has opened it, else at that level. */
export function placeForm(form: Markup, level: number): void {
  const holder = session.get('DirFormAppendIndex') ?? aboveListing;
  session.remove('DirFormAppendIndex');
  if (holder) appendHtml(form, holderOf(Number(holder)), holder);
  else appendHtml(form, 2, level);
  aboveListing = holder;
  whenLeft(() => {
    aboveListing = null;
  });
}
