/** Who may comment, and what the service shall write a mail about. */
import { drawer } from '../../../platform/drawer';
import { byId } from '../../../platform/elements';
import { html, on, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { button, card, choice, row, selectField, subheading } from '../../../ui';
import { sendChange } from '../frame/screens';
import { askSocial, member } from '../frame/service';
import { openSettingsPage } from './settingsPage';

const operations = { mysetting, getSettingMessage, emailSetting, getSettingEmail };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

/**
 * The values are those the service stores and returns in `ntf_comment`, so they can't be
 * renumbered here alone.
 */
const COMMENTERS = [
  { value: '0', label: 'AnyOne' },
  { value: '1', label: "People I'm following & People I'm subscribed" },
  { value: '2', label: 'No one' },
];

function mysetting(): Promise<void> {
  // Shut first, so that an open drawer doesn't cover the page while its settings load.
  drawer.close();
  return openSettingsPage(['ntf_comment'], ({ ntf_comment }) => [
    row({ icon: 'icon-user', title: 'Account', tap: tap('Account') }),
    row({ icon: 'icon-mail', title: 'Email Notification', classes: 'social-lead', tap: tap('emailSetting') }),
    selectField({
      id: 'comment_sel',
      label: 'Receive comments from',
      options: COMMENTERS,
      value: ntf_comment,
      attributes: on('change', 'getSettingMessage', 'comment_sel'),
    }),
  ]);
}

/** A choice that didn't reach the service goes back to the saved one, which is the list's default. */
async function getSettingMessage(listId: string): Promise<void> {
  const list = byId<HTMLSelectElement>(listId);
  if (!list) return;
  // The value is read before the request starts, so what is sent is the choice that raised the
  // event.
  const fields = [...member(), ['fieldname', 'ntf_comment'], ['value', list.value]] as const;
  const isSaved = await sendChange('commenters', () => askSocial('messageSettingJson', fields));
  // The default marks of the options serve as the memory of what was saved. After a success they
  // take over the present selection, and after a failure the selection is set back to them: with 2
  // saved, a failed change to 1 shows 2 again. The loop covers all options, since the former
  // default has to lose its mark too.
  for (const option of Array.from(list.options)) {
    if (isSaved) option.defaultSelected = option.selected;
    else option.selected = option.defaultSelected;
  }
}

/**
 * The keys are the names of the settings in the service's reply, and the ids are those of the
 * boxes. `emailSetting` draws from this table and `getSettingEmail` reads the boxes through it, so
 * both stay in step.
 */
const MAILS = {
  mail_them_when_follow: { id: 'checkbox1social', label: 'When someone follows me' },
  mail_them_when_subscribe: { id: 'checkbox2social', label: 'When someone subscribes to me' },
  mail_them_when_comment_on_posts: { id: 'checkbox3social', label: 'When someone comments on my post' },
  mail_them_when_like_posts: { id: 'checkbox5social', label: 'When someone likes my post' },
};
type Mail = keyof typeof MAILS;

function emailSetting(): Promise<void> {
  // `Object.keys` is typed as plain strings; the cast keeps the settings typed by their names.
  const mails = Object.keys(MAILS) as Mail[];
  return openSettingsPage(mails, (settings) => [
    subheading(html`<bdi>Send me an email for these events:</bdi>`),
    card(mails.map((mail) => choice({ ...MAILS[mail], checked: settings[mail] === '1' }))),
    button({ label: 'SAVE', tap: tap('getSettingEmail') }),
  ]);
}

async function getSettingEmail(): Promise<void> {
  // A box that isn't on the page counts as not ticked.
  const ticked = (mail: Mail) => (byId<HTMLInputElement>(MAILS[mail].id)?.checked ? '1' : '0');
  // The request uses other names than the reply: `mail_them_when_comment_on_posts` goes out as
  // `posts`, for instance. All four choices are sent each time, also the unchanged ones.
  // `mentions` and `update` have no box and go out as 1.
  await sendChange('mails', () =>
    askSocial('emailSettingJson', [
      ...member(),
      ['follow', ticked('mail_them_when_follow')],
      ['subscribe', ticked('mail_them_when_subscribe')],
      ['posts', ticked('mail_them_when_comment_on_posts')],
      ['mentions', '1'],
      ['likePosts', ticked('mail_them_when_like_posts')],
      ['update', '1'],
    ]),
  );
}

expose(operations);
