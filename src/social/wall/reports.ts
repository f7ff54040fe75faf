/*
 * Sends a report of a post or a comment to the wall's service and marks the tapped control once it
 * is taken. One factory makes all four operations, and the kind it is given goes into both the
 * request and the name under which sendOnce runs it.
 */
import { byId } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { sendOnce } from '../../shell/sendOnce';
import { tellLost } from '../../ui/tellLost';
import { askWall } from './identity';
import { KEY_SEPARATOR } from './postMarkup';

declare module '../../platform/operations' {
  interface Operations extends OwnOperations {}
}

type OwnOperations = typeof operations;

/** Reports abuse. A post and a comment can have the same key, so the control hands itself over. */
const reporter =
  (reportType: 'post' | 'comment') =>
  (key: string, control = byId(key)): Promise<boolean> =>
    sendOnce(`wall report ${reportType} ${key}`, {
      async send() {
        // The id is the part of the key after the first separator; a key without a separator sends
        // an empty one.
        await askWall('report', [
          ['reportId', key.split(KEY_SEPARATOR)[1] ?? ''],
          ['reportType', reportType],
        ]);
        // Stands after the await, so a failed report leaves the control unmarked.
        control?.classList.add('on');
      },
      failed: tellLost,
    });

const operations = {
  reportpost: reporter('post'),
  reportcomment: reporter('comment'),
  reportpostPostPage: reporter('post'),
  reportcommentPostPage: reporter('comment'),
};

expose(operations);
