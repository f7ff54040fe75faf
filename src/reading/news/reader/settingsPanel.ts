/** The panel in which a reader chooses his alerts. It is a side menu of the whole width, so the back key shuts it. */
import { text } from '../../../catalogue/quorvel_language';
import { IGNORE_DRAG } from '../../../platform/drawer';
import { addClasses, all } from '../../../platform/elements';
import { html, type Markup, tap } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { pagesBody } from '../../../platform/pages';
import { session } from '../../../platform/stores';
import {
  backButton,
  bottomBar,
  button,
  type Choice,
  choice,
  moduleHeader,
  openSideMenu,
  subheading,
} from '../../../ui';
import { hasReader } from './account';

declare module '../../../platform/operations' {
  interface Operations {
    newsSettingShow: typeof newsSettingShow;
    checkboxList: typeof checkboxList;
  }
}

/** The value of the row that stands for a number of messages a day. */
export const COUNT = '4-5';

/**
 * Looks only inside the panel and gives an empty array while that is not built, so loops over it
 * do nothing. A selector with a comma would be confined to the panel in its first part only.
 */
export const inputsOf = (selector: string): HTMLInputElement[] =>
  Array.from(document.querySelectorAll<HTMLInputElement>(`#setting_page ${selector}`));

export function buildSettingsPanel(): void {
  // A panel from an earlier call goes first; otherwise the ids would be there twice and lookups
  // would find the old fields.
  document.getElementById('setting_page')?.remove();
  pagesBody().insertAdjacentHTML('beforeend', panel().toString());
  addClasses(document.getElementById('setting_page'), session.get('appPageFont'));
  // From here on the code looks elements up in the document, so it has to follow the insertion.
  all('#setting_page .list').forEach(checkboxList);
  const [quiet] = inputsOf('#do_not_disturb');
  const [count] = inputsOf('#perday');
  quiet?.addEventListener('change', () => setQuietHours(quiet.checked));
  // Going into the number field chooses its row. It is a click and not `checked = true`, because a
  // click fires the change event on which the list recolours its rows.
  count?.addEventListener('focus', () => inputsOf(`[value="${COUNT}"]`)[0]?.click());
}

export function newsSettingShow(): false {
  if (hasReader('setting')) {
    // Not waited for: the panel opens at once with what it holds, and the saved settings are
    // filled in when the reply comes.
    call('setting');
    openSideMenu(document.getElementById('setting_page'));
  }
  return false;
}

function panel(): Markup {
  const header = moduleHeader({
    classes: 'newsHeader setting-head',
    start: backButton({ classes: 'back-btn', tap: tap('newsNavs', false) }),
  });
  const save = button({
    classes: 'savebtn',
    label: html`<span id="save-button">${text.save_news}</span>`,
    tap: tap('set_settings'),
  });
  // The ids run 1, 2, 1, 2. hasPlaceholders recognises these rows by 'alert_recieve1', and
  // searches the checkbox list alone because the radios carry that id too.
  const placeholders = [text.news_news, text.sports_news, text.entertainment_news, text.tech_news].map(
    (label, at) => choiceRow({ id: `alert_recieve${(at % 2) + 1}`, label }),
  );
  return html`<div id="setting_page" class="news-setting ui-menu" ${IGNORE_DRAG}="true" hidden><div class="news-paper">${header}
<section><h2 class="news-list-title">${text.settings_news}</h2><p class="quiet">${text.choosewhichpushalertsreceive_news}</p>
${subheading(text.alertsneeded_news)}<ul class="list radio">${modeRows()}</ul>
${subheading(text.dontsendalert_news)}${quietHours()}
${subheading(text.morealeroptions_news)}<p class="quiet">${text.youcategoriesyourinterests_news}</p>
<b>${text.categories_news}</b><ul class="list checkbox">${placeholders}</ul></section>${bottomBar(save)}</div></div>`;
}

/** Whether placeholders stand in for the paper's categories, as they do until the reader's settings have been asked for. */
export const hasPlaceholders = (): boolean => inputsOf('.list.checkbox #alert_recieve1').length > 0;

/**
 * The row is spread last, so a name of its own would replace the common one.
 */
export const choiceRow = (row: Choice): Markup => html`<li>${choice({ name: 'alert_recieve', ...row })}</li>`;

function modeRows(): Markup[] {
  // The number field sits inside the label of the COUNT row and starts at 5. The radio's value
  // stays '4-5' whatever is typed; set_settings reads the number from here.
  const count = html`<input type="text" inputmode="numeric" name="alert_recieve" id="perday" class="text_day" value="5" aria-label="${text.everydays_news}">`;
  const modes = [
    { value: 'none', label: text.none_news },
    { value: 'all', label: text.all_news },
    { value: COUNT, label: html`${count}${text.everydays_news}` },
  ];
  // The three radios share one id and are told apart by their values.
  return modes.map((mode) => choiceRow({ type: 'radio', id: 'alert_recieve1', ...mode }));
}

const quietHours = (): Markup => html`<div class="time-mode">
<label><input type="checkbox" name="dontSend" id="do_not_disturb" aria-label="${text.dontsendalert_news}"></label>
<input type="time" name="startcurrenttime" id="txtTime1" aria-label="${text.from_ui}">–<input type="time" name="endcurrenttime" id="txtTime2" aria-label="${text.until_ui}"></div>`;

/** Keeps the class `on` at the rows of a list that are chosen. */
function checkboxList(list: HTMLElement): void {
  // The handler sits on the list, which change events of its rows bubble up to. It therefore still
  // works after showCategories has replaced the rows. Assigning it, instead of adding a listener,
  // keeps a second call from doubling it.
  list.onchange = markRows;
}

/**
 * Goes through all rows, because choosing one radio unchooses another that fires no event. Code
 * that sets `checked` by script must call this itself.
 */
export function markRows(): void {
  for (const row of all('#setting_page .list > li'))
    row.classList.toggle('on', row.querySelector(':checked') !== null);
}

/**
 * Keeps the box, the look and the two time fields in step. Switching off empties the times, so
 * applySaved calls this with true before it fills them in.
 */
export function setQuietHours(isOn: boolean): void {
  for (const box of inputsOf('#do_not_disturb')) box.checked = isOn;
  for (const part of all('#setting_page :is(.time-mode, .time-mode > label)'))
    part.classList.toggle('on', isOn);
  for (const time of inputsOf('[type="time"]')) {
    time.disabled = !isOn;
    // A time in a field that can't be reached any more would refuse every save.
    if (!isOn) time.value = '';
  }
}

expose({ newsSettingShow, checkboxList });
