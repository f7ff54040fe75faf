/*
 * Lets a user join the program of the open card. membership_view draws the form, and its button
 * runs Register, which reads the fields back from the page, checks them and has join send them to
 * the loyalty service. Only an answer that is a web address counts as success: the name and email
 * are then kept and the address goes on to getLoyalityData. For a signed-in user,
 * registerKnownUser fills the same fields from kept values and may call Register itself, so both
 * ways pass the same checks.
 */
import { text } from '../../catalogue/quorvel_language';
import { IsNumeric1 } from '../../forms/fields/textChecks';
import { isWebAddress } from '../../platform/addresses';
import { textIn } from '../../platform/definition';
import { deviceId } from '../../platform/device/deviceId';
import { byId, fieldValue } from '../../platform/elements';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { checkEmail } from '../../shell/checkEmail';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { button, field, heading, screen, showSaved } from '../../ui';
import { cardLevel, formLabel, openCard } from './openCard';
import { askLoyalty } from './requests';

declare module '../../platform/operations' {
  interface Operations {
    membership_view: typeof membership_view;
    Register: typeof Register;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The phone number that was last given to a loyalty program. */
    profilePhoneNo: string;
  }
}

const [NAME, EMAIL, PHONE] = ['memberFormName', 'memberFormEmail', 'memberFormPhone'];

/** The form by which a user joins a card's program. */
export function membership_view(): void {
  const form = [
    heading(formLabel('loyaltycardMobHeaderLabel')),
    field({ id: NAME, label: formLabel('loyaltycardMobNameLabel'), required: true, autocomplete: 'name' }),
    field({
      id: EMAIL,
      label: formLabel('loyaltycardMobEmailLabel'),
      required: true,
      type: 'email',
      autocomplete: 'email',
    }),
    field({ id: PHONE, label: formLabel('loyaltycardMobPhoneLabel'), type: 'tel', autocomplete: 'tel' }),
    button({ label: text.joinloyaltyprogram_card, tap: tap('Register') }),
  ];
  appendHtml(screen({ classes: 'member-form' }, form), 8, cardLevel());
  if (currentUser()) laterHere(registerKnownUser, 100);
}

/** Who is signed in, and known by name, joins without a tap. */
function registerKnownUser(): void {
  const known = {
    [NAME]: keptText('profileName'),
    [EMAIL]: currentUser(),
    [PHONE]: keptText('profilePhoneNo'),
  };
  // Setting the attribute changes only the default value, so a field the user has already typed
  // into keeps what was typed.
  for (const [id, value] of Object.entries(known)) byId(id)?.setAttribute('value', value);
  // Without a kept name the form stays open with the other known values filled in, since Register
  // would only complain about the missing name.
  if (known[NAME]) void Register();
}

async function Register(): Promise<void> {
  if (!checkNetworkConnection()) return;
  // The fields are the only source of the values, which is why registerKnownUser has to fill them
  // before it calls this.
  const [name, email, phone] = [fieldValue(NAME), fieldValue(EMAIL), fieldValue(PHONE)];
  if (!email || !name) return alertPopUp(text.alert_card, text.mandatoryfieldsblank_card);
  if (!checkEmail(email)) return alertPopUp('', text.entervalid_card);
  // "(555) 123-4567" fits the pattern; "5551234" is refused, being neither ten digits nor at least
  // 8 characters long.
  if (!isPhoneNumber(phone)) return alertPopUp(text.alert_card, text.pleasephonenumber_card);
  // Kept before the request, so the number outlasts a failed registration; name and email are kept
  // only after a success.
  persistent.set('profilePhoneNo', phone);
  await sendOnce('membership', {
    async send(isHere) {
      const address = await join(name, email, phone);
      if (!isWebAddress(address.trim())) throw new Error('The registration was refused');
      persistent.set('profileName', name);
      persistent.set('loyalityCardUserEmail', email);
      await pause(500);
      // Asked after the pause, because the user may have left the form in the meantime.
      if (isHere()) await showSaved(() => call('getLoyalityData', address, 'true'));
    },
    failed: () => alertPopUp(text.serverresponse_card, text.datanotfound_card),
  });
}

const join = (name: string, email: string, phone: string): Promise<string> =>
  askLoyalty(
    'loyalityRegistrationXml',
    [
      ['name', name],
      ['mobile', phone],
      ['email', email],
      ['device_token', deviceId()],
      ['loyaltycardUniqueId', textIn(openCard.row, 'loyaltycardUniqueId')],
    ],
    serviceAddress('/services/loyalty-soap#loyalityRegistration'),
  );

/** It may be left out. */
export const isPhoneNumber = (phone: string): boolean =>
  phone === '' ||
  /^\(?\d{3}\)?[-. ]?\d{3}[-. ]?\d{4}$/.test(phone) ||
  (phone.length >= 8 && IsNumeric1(phone));

// The form's button names its operation in tap('Register'), so Register has to be exposed although
// it isn't exported.
expose({ membership_view, Register });
