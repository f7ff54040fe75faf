import { text } from '../catalogue/quorvel_language';
import { childrenIn, elementsIn, joinedTextIn, textIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { laterHere } from '../platform/visits';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { type Action, type Link, linkTiles, linkTo } from '../shell/links/linkList';
import { pageSection } from '../shell/pageTypes';
import { markOldDevice } from '../shell/start/oldDevice';
import { state } from '../shell/state';
import { showAppointmentPage } from './appointments/appointmentForm';
import './fields/countryField';
import { showCustomPage } from './custom/customForm';
import { type FormKind, type FormSection, formState, useSection } from './formState';
import { showQuotePage } from './quotes/quoteForm';
import './appointments/sendAppointment';
import './custom/sendCustomForm';

declare module '../platform/operations' {
  interface Operations {
    getFormIndexForService: typeof getFormIndexForService;
    getOnlyCustomForm: typeof getOnlyCustomForm;
  }
}

/** The form builder's page: the owner's appointment, quote and custom form, or the only one of them. */
export function getForm(indexval: number): void {
  restoreLanguage();
  markOldDevice();
  toaster.startGCM();
  const { section, forms } = readSection(indexval);
  const [only] = forms;
  if (forms.length > 1) {
    useSection(section);
    const links = forms.flatMap((form) => linksTo(form, indexval));
    return appendHtml(linkTiles(links, 'audio_list'), '', 1);
  }
  if (only === 'app' || only === 'custom') session.set('singlePage', 'true');
  openForm(only, section);
}

/** A directory listing opens the custom form of the page with that id; the other values are the listing's own. */
export function getFormIndexForService(
  _formType: string,
  _formBuilderForm: string,
  formBuilderPageId: string,
  _listId: string,
): void {
  const sections = elementsIn(state.masterData, 'Formbuilder');
  const position = sections.findIndex(
    (section) => textIn(section, 'formbuilderPageId') === formBuilderPageId,
  );
  if (position >= 0) getOnlyCustomForm(position);
}

/** Of several forms it opens the custom one, without a list. */
function getOnlyCustomForm(position: number): void {
  const { section, forms } = readSection(position);
  if (forms.length > 1) {
    laterHere(() => openForm('custom', section), 10);
    return;
  }
  openForm(forms[0], section);
  session.set('singlePage', 'true');
}

/** A section with the ids of its forms. Until one of them is drawn, the form on screen keeps its own. */
function readSection(indexval: number): { section: FormSection; forms: string[] } {
  useErrorTexts();
  const element = pageSection('formbuilder', indexval);
  const formbuilderPageId = textIn(element, 'formbuilderPageId');
  return {
    section: { globalIndex: indexval, currentFormSection: element, formbuilderPageId },
    forms: textIn(element, 'formbuilderId').split(','),
  };
}

/** The owner may have texts of his own for wrong addresses and phone numbers. */
function useErrorTexts(): void {
  const settings = elementsIn(state.masterData, 'LanguageSettings');
  if (settings.length === 0) return;
  const own = (name: string) => settings.map((one) => joinedTextIn(one, name)).join('');
  text.ErrorEmailField = own('email') || text.pleaseentervalidemail_builder;
  text.ErrorPhoneField = own('phone') || text.pleaseentervalidphonenumber_builder;
}

function openForm(form: string | undefined, section: FormSection): void {
  if (form === 'app') showAppointmentPage(0, section);
  if (form === 'quote') showQuotePage(0, section);
  if (form === 'custom') showCustomPage(0, 0, section);
}

/** The links of the list to a form; an id that names no form has none. */
function linksTo(form: string, indexval: number): Link[] {
  const links = (kind: FormKind, ...open: Action) =>
    childrenIn(formState.currentFormSection, kind).map((element) =>
      linkTo(textIn(element, `${kind}Icon`), textIn(element, `${kind}FormName`), ...open),
    );
  if (form === 'app') return links('appointment', 'showAppointmentPage', 1);
  if (form === 'quote') return links('quote', 'showQuotePage', 1);
  return form === 'custom' ? links('custom', 'showCustomPage', indexval, 1) : [];
}

expose({ getForm, getFormIndexForService, getOnlyCustomForm });
