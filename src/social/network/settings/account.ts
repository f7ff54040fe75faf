/** The member's name and e-mail address at the service. */
import { text } from '../../../catalogue/quorvel_language';
import { validateForm1 } from '../../../forms/fields/textChecks';
import { byId, fieldValue } from '../../../platform/elements';
import { html, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { button, field } from '../../../ui';
import { warn } from '../frame/alerts';
import { sendChange } from '../frame/screens';
import { askSocial, userId } from '../frame/service';
import { renaming } from '../people/memberName';
import { openSettingsPage } from './settingsPage';

declare module '../../../platform/operations' {
  interface Operations {
    Account: typeof Account;
    SaveAccount: typeof SaveAccount;
  }
}

const FIELDS = ['accoutUsername', 'accoutEmail'] as const;
type Field = (typeof FIELDS)[number];

function Account(): Promise<void> {
  // Starts hidden and gets its id from the field, which is how `showNotices` finds it again.
  const notice = (id: Field) =>
    html`<span id="${id}Notice" class="social-notice" role="alert" dir="auto" hidden></span>`;
  return openSettingsPage(['username', 'email'], ({ username, email }) => [
    field({ id: 'accoutUsername', label: 'Username', value: username, hint: notice('accoutUsername') }),
    field({
      id: 'accoutEmail',
      label: 'Email Address',
      type: 'email',
      value: email,
      hint: notice('accoutEmail'),
    }),
    button({ label: 'Save', tap: tap('SaveAccount') }),
  ]);
}

/**
 * Checks one thing at a time and returns at the first that fails, so no request goes out for input
 * known to be wrong. Only the empty text counts as blank: a single space passes and is sent.
 */
async function SaveAccount(): Promise<void> {
  const [username, email] = [fieldValue('accoutUsername'), fieldValue('accoutEmail')];
  if (username === '') return warn(text.alert_msg_usrname_cant_blank_socialapp);
  if (email === '') return warn(text.alert_msg_email_cant_blank_socialapp);
  // Naming the address alone also hides an older notice at the username.
  if (!validateForm1(email))
    return showNotices({ accoutEmail: text.inner_msg_not_valid_email_address_socialapp });
  // Prepared before the wait for the reply, while the form is still on the screen, and run only if
  // the reply is no refusal.
  const rename = renaming('accoutUsername');
  await sendChange(
    'account',
    async () => {
      const fields = [userId(), ['username', username], ['email', email]] as const;
      const reply = await askSocial('accountSettingJson', fields);
      // A refusal is an ordinary reply, not an error, so it has to be ruled out here before the
      // new name is taken over.
      if (!REFUSALS.includes(reply)) rename();
      return reply;
    },
    (reply) =>
      showNotices({
        accoutUsername: reply === REFUSALS[0] && 'Username already exist!',
        accoutEmail: reply === REFUSALS[1] && 'Email-id already exist!',
      }),
  );
}

/**
 * The order counts: `SaveAccount` takes the first for the username and the second for the address.
 * The wording must match the reply exactly.
 */
const REFUSALS = ['Username already exist', 'Email already exist'];

/** Those that aren't given are hidden. */
function showNotices(notices: Partial<Record<Field, string | false>>): void {
  for (const id of FIELDS) {
    const notice = byId(`${id}Notice`);
    // A reply that is no refusal gives false for both fields, which empties and hides both
    // notices.
    if (notice) Object.assign(notice, { textContent: notices[id] || '', hidden: !notices[id] });
  }
}

expose({ Account, SaveAccount });
