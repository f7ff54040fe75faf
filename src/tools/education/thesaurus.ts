/*
 * Shows a search form for the thesaurus and draws the service's XML answer beneath it. Submitting
 * the form runs `SearchDictionary`, which builds the address and passes it with the typed word to
 * `MyWebservice_Education`. That one loads the document and fills the `result` area, with entries
 * if there are any and otherwise with suggestions. The form must be on the page before a search,
 * since both the word and the area are looked up by id.
 */
import { text } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { byId, fieldValue } from '../../platform/elements';
import { stayingLatest } from '../../platform/latest';
import { html, type Markup, on } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { fetchDocument } from '../../platform/web';
import { loadScreen } from '../../shell/loadScreen';
import { button, subheading } from '../../ui';
import { showAid } from './aidScreen';

declare module '../../platform/operations' {
  interface Operations {
    Dictionary: typeof Dictionary;
    SearchDictionary: typeof SearchDictionary;
    MyWebservice_Education: typeof MyWebservice_Education;
    /** Places at which a later script may step in. */
    doneEdu: () => void;
    CreateDictionary: () => void;
  }
}

function Dictionary(): void {
  showAid(
    'thesaurus',
    html`<form class="education-inner-detail" role="search" ${on('submit', 'SearchDictionary')}>
<input id="search" type="search" enterkeyhint="search" autocomplete="off" placeholder="${text.enterthekeywordtosearch_education}">
${button({ label: text.search_education, icon: 'icon-search', submits: true })}</form><div id="result"></div>`,
  );
}

function SearchDictionary(): Promise<void> {
  const typed = fieldValue('search').trim();
  // The address takes small letters while the heading keeps the word as typed: "Tea/cup" asks for
  // "tea%2Fcup" but is shown unchanged.
  const path = `/api/v1/references/thesaurus/xml/${encodeURIComponent(typed.toLowerCase())}`;
  return MyWebservice_Education(
    `${settings.thesaurusApi}${path}?key=${encodeURIComponent(settings.thesaurusApiKey)}`,
    typed,
  );
}

/** Only the look-up that was asked for last is drawn: the keyboard's search key also works under the overlay. */
async function MyWebservice_Education(address: string, word: string): Promise<void> {
  // Both are taken before the wait. A late answer thus goes to the area of the form that asked,
  // and a newer look-up can be told from this one.
  const [area, isLatest] = [byId('result'), stayingLatest('thesaurus')];
  await loadScreen({
    load: () => fetchDocument(address, { asGiven: true }),
    draw(reply) {
      if (area && isLatest()) area.innerHTML = result(reply, word).toString();
    },
  });
  // This comes after the load has ended, also when an overtaken answer wasn't drawn.
  call('doneEdu');
}

/** A word that the thesaurus doesn't know comes with words that it does. */
function result(reply: Document, word: string): Markup {
  const entries = elementsIn(reply, 'entry');
  const suggestions = elementsIn(reply, 'suggestion').map(
    ({ textContent }) => html`<li class="card">${textContent}</li>`,
  );
  // Entries win over suggestions. With neither, the heading for suggestions stands above an empty
  // list.
  const [title, items] =
    entries.length > 0
      ? [word, entries.map(entryItem)]
      : [html`<bdi>${word}</bdi>${text.suggestions_educatiuon}`, suggestions];
  return html`<div class="education-inner-detail-content"><div class="page-text">${subheading(title)}<ul dir="ltr">${items}</ul></div></div>`;
}

/** The thesaurus is English, and so are its labels. A line that the entry has nothing for is left out. */
function entryItem(entry: Element): Markup {
  // An empty or missing value is returned as it is and draws nothing, so its label doesn't stand
  // alone.
  const line = (label: string, value: string | null) => value && html`<p><b>${label}</b>${value}</p>`;
  const sentence = textIn(entry, 'vi');
  return html`<li class="card">${[
    line('Main Entry: ', entry.getAttribute('id')),
    line('Part of Speech: ', textIn(entry, 'fl')),
    line('Definition: ', textIn(entry, 'mc')),
    sentence && html`<p><b>Sentences:--</b><br>1 --${sentence}</p>`,
    line('Synonyms: ', textIn(entry, 'syn')),
  ]}</li>`;
}

expose({ Dictionary, SearchDictionary, MyWebservice_Education, doneEdu() {}, CreateDictionary() {} });
