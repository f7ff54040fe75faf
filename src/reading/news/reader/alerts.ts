/** Loads and saves a reader's push alerts. The service keeps them; the phone stores nothing. */
import { text } from '../../../catalogue/quorvel_language';
import { elementsIn, parseXml, textIn } from '../../../platform/definition';
import { all } from '../../../platform/elements';
import { toaster } from '../../../platform/host';
import { expose } from '../../../platform/operations';
import type { ServiceField } from '../../../platform/service';
import { keptText } from '../../../platform/stores';
import { alertPopUp, tellNoAnswer } from '../../../shell/alerts';
import { loadScreen } from '../../../shell/loadScreen';
import { sendOnce } from '../../../shell/sendOnce';
import { tellLost } from '../../../ui/tellLost';
import { setting_catList } from '../drawer';
import { askNews, paperFields } from '../service';
import { paper } from '../state';
import { COUNT, choiceRow, hasPlaceholders, inputsOf, markRows, setQuietHours } from './settingsPanel';

declare module '../../../platform/operations' {
  interface Operations {
    setting: typeof setting;
    getSettingData: typeof getSettingData;
    set_settings: typeof set_settings;
  }
}

function deviceFields(): ServiceField[] {
  // The start comes before the id is read. Where there is still no id, an empty token is sent.
  toaster.startGCM();
  const token = toaster.getGCMId() ?? '';
  return [
    ...paperFields(),
    ['deviceType', 'Android'],
    ['deviceId', toaster.getUniqueDeviceId() ?? ''],
    ['deviceToken', token],
  ];
}

/** The categories with which the open settings were saved last, until these have come. */
let savedCategories: string[] | undefined;

async function setting(): Promise<void> {
  const reader = keptText('newsuserid');
  // Cleared before the request, so that a load that fails can't leave the categories of an earlier
  // one for chosenCategories to send.
  savedCategories = undefined;
  await loadScreen({
    quiet: true,
    async load() {
      // The rows are drawn from the paper's categories, so these must be there before the reply
      // is; they are fetched only while the list is empty.
      if (paper.checkedArray.length === 0) await setting_catList();
      return askNews('notificationStatus', [...deviceFields(), ['userEmail', reader]]);
    },
    // The reader may have changed while the request was under way. Then the reply belongs to
    // somebody else and is not drawn.
    draw: (reply) => keptText('newsuserid') === reader && getSettingData(reply),
    failed(error) {
      // A save would send the placeholders' ids as the reader's categories.
      if (hasPlaceholders()) showCategories();
      tellLost(error);
    },
  });
}

function showCategories(): void {
  // The two arrays run in parallel: the label at a position belongs to the id at the same
  // position.
  const rows = paper.catItemsListArray.map((label, at) => choiceRow({ id: paper.checkedArray[at], label }));
  for (const list of all('#setting_page .list.checkbox')) list.innerHTML = rows.join('');
}

/**
 * The order matters: showCategories puts in fresh, unticked boxes, applySaved ticks them, and
 * markRows then colours the rows, since ticking by script fires no change event.
 */
function getSettingData(reply: string): void {
  showCategories();
  const saved = elementsIn(parseXml(reply), 'notificationSetting').flatMap((setting) =>
    elementsIn(setting, 'settingDetail'),
  );
  // A reply without categories gives an empty list, which means that none are chosen; undefined
  // means that they are not known.
  savedCategories = saved.flatMap(categoriesOf);
  saved.forEach(applySaved);
  markRows();
}

function applySaved(saved: Element): void {
  const mode = textIn(saved, 'alertReceive');
  // Digits, or a range such as "12-15".
  const isCount = /^[1-9]*(.\d*)?$/.test(mode);
  // A count selects the row with the value COUNT and goes into its number field. So '10' passes
  // the pattern (1, then 0 as the free character) and shows 10, while 'all' fails it and selects
  // the radio of that value.
  for (const radio of inputsOf('[type="radio"]'))
    if (radio.value === (isCount ? COUNT : mode)) radio.checked = true;
  if (isCount) for (const count of inputsOf('#perday')) count.value = mode;

  const times = ['donotSendStartTime', 'donotSendEndTime'].map((name) => textIn(saved, name).trim());
  if (times.every(Boolean)) {
    setQuietHours(true);
    // Quiet hours need both times. A record without them switches the fields off only if the box
    // is not ticked, so it can't undo the hours of a record before it.
    for (const [at, field] of inputsOf('[type="time"]').entries()) field.value = times[at] ?? '';
  } else if (!isQuiet()) setQuietHours(false);

  const ids = categoriesOf(saved);
  // Ticks add up over several records; a record doesn't untick what another has ticked.
  for (const box of inputsOf('.list.checkbox input')) box.checked ||= ids.includes(box.id);
}

const categoriesOf = (saved: Element): string[] => textIn(saved, 'newsCatId').split(',').filter(Boolean);

const isQuiet = (): boolean => inputsOf('#do_not_disturb:checked').length > 0;
const valueAt = (selector: string): string | undefined => inputsOf(selector)[0]?.value;

async function set_settings(): Promise<void> {
  const row = valueAt('[type="radio"]:checked') ?? 'all';
  // COUNT only marks the row: with 7 in the number field, '7' is sent and not '4-5'.
  const mode = row === COUNT ? (valueAt('#perday') ?? '') : row;
  const [start = '', end = ''] = [valueAt('#txtTime1'), valueAt('#txtTime2')];
  const refusal = row === COUNT && /\D/.test(mode) ? text.countindigits_ui : refusalOfHours(start, end);
  if (refusal) return alertPopUp(text.error_news, refusal);
  const categories = chosenCategories();
  // An empty array is truthy, so a reader can save with no category ticked. Only unknown
  // categories stop the save.
  if (!categories) return tellNoAnswer();
  await sendOnce(`news alerts of ${paper.pageId}`, {
    quiet: true,
    async send(isHere) {
      // The time zone is the second word of the time's text: '10:15:30 GMT+0530 (...)' gives
      // 'GMT+0530'.
      await askNews('addNotification', [
        ...deviceFields(),
        ['alertReceive', mode],
        ['donotSendStartTime', start],
        ['donotSendEndTime', end],
        ['catIdsJson', categories.join()],
        ['userEmail', keptText('newsuserid')],
        ['timeZone', new Date().toTimeString().split(' ')[1] ?? ''],
      ]);
      if (isHere()) alertPopUp(text.ccongratulation_news, text.settingsaddedsuccessfully_news);
    },
  });
}

/** Where the paper's categories have not come, nobody could choose: the saved ones stay, if these are known. */
const chosenCategories = (): string[] | undefined =>
  paper.checkedArray.length > 0
    ? inputsOf('.list.checkbox input:checked').map(({ id }) => id)
    : savedCategories;

function refusalOfHours(start: string, end: string): string {
  if (!isQuiet()) return start || end ? text.pleaseselectcheckbox_news : '';
  if (!start) return text.pleaseenterstarttime_news;
  if (!end) return text.pleaseenterendtime_news;
  // Time fields give 'HH:MM' with leading zeros, so comparing the texts compares the times:
  // '09:30' to '18:00' passes, '22:00' to '06:00' and two equal times are refused.
  return start >= end ? text.endtimealwaysgreater_news : '';
}

expose({ setting, getSettingData, set_settings });
