/*
 * Builds the licence agreement as a hidden layer of a profile screen and switches that layer on
 * and off. The text is woven from catalogue pieces with the app's name between them, in wordings
 * that the calling screen supplies. The markup has to be on the page before showAgreement can
 * reveal it. Accepting is left to the action the screen passes in, while declining only hides the
 * layer again.
 */
import { all } from '../../platform/elements';
import { html, type Markup, raw, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { keptText } from '../../platform/stores';
import { actions, button, subheading } from '../../ui';

declare module '../../platform/operations' {
  interface Operations {
    DeclineLicence: typeof DeclineLicence;
  }
}

interface Agreement {
  title: string;
  /** The catalogue's texts, in the language of this agreement. */
  wording(name: (typeof PIECES)[number] | Label): string;
  accept: Markup;
  /** For a wording that may run against the app's direction. */
  dir?: 'ltr';
}

type Label = 'aaccept_walpost' | 'ddecline_wallpost';

/** The end-user agreement over a profile screen, hidden until `showAgreement`. */
export function agreement({ title, wording, accept, dir }: Agreement): Markup {
  const name = keptText('AppName');
  // PIECES stands further down, which works because it is read only when agreement is called,
  // after the module has loaded. The first piece has index 0 and gets no name before it, so the 35
  // pieces hold the name 34 times. The wordings go in as raw markup, so they must come from the
  // catalogue and not from what a user typed.
  const body = PIECES.map((piece, at) => html`${at > 0 && name}${raw(wording(piece))}`);
  const buttons = actions(
    button({ label: wording('aaccept_walpost'), tap: accept }),
    button({ label: wording('ddecline_wallpost'), tap: tap('DeclineLicence'), plain: true }),
  );
  return html`<div class="agreement" hidden>
<section role="dialog" aria-label="${title}" ${dir && html`dir="${dir}"`}>${subheading(title)}<p>${body}</p>${buttons}</section></div>`;
}

export const showAgreement = (): void => setShown(true);

export const DeclineLicence = (): void => setShown(false);

function setShown(isShown: boolean): void {
  // Looks on the active page first, so a layer on another page isn't touched. Without an active
  // page the whole document is searched, and where there is no layer nothing happens.
  for (const layer of all('.agreement', activePage() ?? document)) layer.hidden = !isShown;
}

/** The app's name stands between each two. */
const PIECES = [
  'thisenduserlicenseagreement_wallpost',
  'andgovernsuseof_wallpost',
  'apyouagree_wallpost',
  'appnordertoensure_wallpost',
  'providesthebestexperiencepossible_wallpost',
  'onlandnopplenc_wallpost',
  'notappleis_wallpost',
  'aappandits',
  'maycollectanduse_wallpost',
  'appincludingcertaintypesof_wallpost',
  'mayusethisinformationaslongas_wallpost',
  'applimited',
  'grantsyoualimitednon',
  'appyourpersonal_wallpost',
  'apponappledevices_wallpost',
  'apprepresenwarrant_wallpost',
  'apviolateapplicable_wallpost',
  'appmaterminated_wallpost',
  'believessole_wallpost',
  'youagreebound_wallpost',
  'objectionablecontentpolicy_wallpost',
  'whowillmoderateall_wallpost',
  'disclaimsallwarranties_walpost',
  'fullestextentpermitted_wallpost',
  'notappleshall_wallpost',
  'doesprovideminimalmaintenance_wallpost',
  'appleshallobligatedfurnish_wallpost',
  'responsibladdressing_walpost',
  'includinglimited_wallpost',
  'failsapplicable_wallpost',
  'shallobligatedindemnifydefend_wallpost',
  'theextent_wallpost',
  'isprovideindemnification_wallpost',
  'solelyinvestigation_wallpost',
  'useinfringe_wallpost',
] as const;

expose({ DeclineLicence });
