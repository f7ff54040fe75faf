import { flash } from '../../commerce/account/notices';
import { html, type Markup } from '../../platform/markup';
import { call } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { inOrder } from '../../shell/sendOnce';
import { button, subheading } from '../../ui';
import { NOTICE_TIME } from '../frame/messages';
import { isRefused, sendToStore } from '../store/faults';
import type { Reply } from '../store/replies';

/** The heading of a box, with its "edit" or "Save". */
export const boxTitle = (title: string, label: string, tap: Markup): Markup =>
  html`<div class="ui-line magento-title">${subheading(title, { classes: 'ui-grow' })}${button({ label, tap, compact: true, plain: label !== 'Save' })}</div>`;

/** A save that the store takes shows its notice and returns to the dashboard; after any other the form stays. */
export const saveAndReturn = (
  notice: HTMLElement | undefined,
  entries: object,
  save: () => Promise<Reply>,
): Promise<void> =>
  sendToStore(`account ${notice?.id} ${JSON.stringify(entries)}`, async (isHere) => {
    if (isRefused(await inOrder(`account ${notice?.id}`, save))) return;
    flash(notice, NOTICE_TIME);
    await pause(NOTICE_TIME);
    if (isHere()) call('MyaccountMagento');
  });
