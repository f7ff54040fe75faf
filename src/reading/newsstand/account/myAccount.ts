/** My Account, the page that restores purchases, and the logout. */
import { returnToGate, signOutInModule } from '../../../accounts/moduleLogout';
import { text } from '../../../catalogue/quorvel_language';
import { byId, hide, show } from '../../../platform/elements';
import { jsonListIn, textAt } from '../../../platform/json';
import { tap } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { askService } from '../../../platform/service';
import { keptText } from '../../../platform/stores';
import { checkNetworkConnection } from '../../../shell/alerts';
import { loadScreen } from '../../../shell/loadScreen';
import { currentUser, hasUser } from '../../../shell/start/userCheck';
import { card, emptyState, heading, row, screen, subheading } from '../../../ui';
import { entries, ownLogout, showStand } from '../menus';
import { openIndex } from '../section';
import { resgisterPage } from './notSignedIn';

declare module '../../../platform/operations' {
  interface Operations {
    myaccount_newstand: typeof myaccount_newstand;
    showContactInfoNewstand: typeof showContactInfoNewstand;
    restorePage: typeof restorePage;
    logoutNewstand: typeof logoutNewstand;
  }
}

/**
 * Without a connection the page stays as it is. Without a user the sign-in page comes instead,
 * called with no page name, so that a purchase given up earlier is forgotten and a guest goes on
 * to the catalogue.
 */
export function myaccount_newstand(): void {
  if (!checkNetworkConnection()) return;
  if (!currentUser()) return resgisterPage();
  const content = [
    heading(text.my_dashboard_newsstand),
    card(subheading('Contact Information'), { id: 'user_tab1', classes: 'user_tab' }),
  ];
  const menu = [entries.home(), entries.mainMenu(), entries.restore(), ownLogout(true)];
  showStand(screen({ classes: 'newsstand' }, content), menu);
  // The card is drawn with its subheading alone and filled afterwards. This has to follow
  // showStand, since the filling looks the card up by its id and gives up quietly when it is not
  // there. Nothing waits for it here.
  showContactInfoNewstand();
  // The slide menu chose its hidden entries by hasUser() when it was filled, so after a later
  // sign-in these two have to be switched by hand.
  hide('login_register');
  show('logoutBtn');
}

/**
 * The first of each pair is the key in the service's details, the second the icon of its row. The
 * rows appear in this order, whatever the order of the reply.
 */
const CONTACT = [
  ['name', 'icon-user'],
  ['email', 'icon-mail'],
  ['phone', 'icon-phone'],
] as const;

async function showContactInfoNewstand(): Promise<void> {
  const block = byId('user_tab1');
  if (!block) return;
  await loadScreen({
    quiet: true,
    into: block,
    async load() {
      const fields = Object.entries({ appId: keptText('applicationID'), email: currentUser() });
      const reply = await askService({
        service: 'app-user-soap',
        method: 'getUserProfileDetailJson',
        fields,
      });
      // A list of records, each with one of the details.
      const details = Object.assign({}, ...jsonListIn(reply));
      // A detail that is missing or empty gives an empty list, which flatMap drops: with a name
      // and a phone but no email, two rows are drawn, the name first.
      return CONTACT.flatMap(([name, icon]) => {
        const title = textAt(details, name);
        return title ? row({ icon, title }) : [];
      });
    },
    // Adding at the end keeps the subheading that the card already holds.
    draw: (rows) => block.insertAdjacentHTML('beforeend', rows.join('')),
  });
}

/**
 * Needs no user: My Account and the logout are merely hidden without one. Nothing is restored
 * here, the button opens the collection of the page that is open now.
 */
function restorePage(): void {
  if (!checkNetworkConnection()) return;
  const explanation = emptyState({
    classes: 'restore-box',
    icon: 'icon-arrows-cw',
    title: text.restore__your_purchases_newsstand,
    text: `${text.if_u_ve_reinstalled_newsstand} ${keptText('AppName')} ${text.on_ur_device_recover_purchase_newsstand}`,
    button: {
      label: text.restore_newsstand,
      classes: 'restore-btn',
      tap: tap('newsstandPagePaid', openIndex()),
    },
  });
  showStand(screen({ classes: 'newsstand' }, explanation), [
    entries.home(),
    entries.mainMenu(),
    entries.account({ id: 'myAccNewstandrestore', hidden: !hasUser() }),
    ownLogout(hasUser()),
  ]);
}

/**
 * The user is signed out before the next screen is chosen, so that it is drawn without him. When
 * returnToGate answers true the catalogue is not drawn.
 */
function logoutNewstand(): void {
  signOutInModule();
  if (returnToGate({ type: 'newsstand', indexval: Number(openIndex()) })) return;
  call('newsstandPage', Number(openIndex()));
}

expose({ myaccount_newstand, showContactInfoNewstand, restorePage, logoutNewstand });
