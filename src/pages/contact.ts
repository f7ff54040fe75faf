/*
 * Builds the contact page from its section of the app's definition and hands it to `appendHtml`.
 * Each `contactUsrow` element becomes one link: `shownValue` gives its text and `tapOn` its
 * action, which usually passes on that same text. `rowStyle` turns the section's layout settings
 * into classes for the whole page. The taps name their operations as strings, and importing
 * `./contactTaps` is what registers these.
 */
import { childrenIn, elementsIn, textIn } from '../platform/definition';
import { html, type Markup, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { returnImageHtml } from '../shell/look/iconMarkup';
import { pageSection } from '../shell/pageTypes';
import { chevron } from '../ui';
import './contactTaps';
import { dressed, iconLook, ownPage, textLook } from './lookSettings';

/** The contact page: a row for each way of reaching the owner. */
export function getcontact(indexval: number): void {
  restoreLanguage();
  const section = pageSection('contact', indexval);
  // Only the values take `align`; the rest of the `contactContent` look goes to the page as a
  // whole.
  const { align, ...text } = textLook(section, 'contactContent');
  const icon = iconLook(section, 'contactIcon');
  const label = dressed(textLook(section, 'contactLabel'), 'label');
  const value = dressed({ align }, 'value');
  const rows = elementsIn(section, 'contactUsrow').map((row) => {
    const shown = shownValue(row);
    const action = tapOn(row, shown, section);
    // `bdi` keeps a phone number or an address in its own reading order when the text around it
    // runs from right to left. A false `action` also leaves out the chevron.
    return html`<a ${action}><span class="icon">${returnImageHtml(textIn(row, 'innerimage'), icon.colour)}</span>
<span class="words"><span ${label}><bdi>${textIn(row, 'text')}:</bdi></span><span ${value}><bdi>${shown}</bdi></span></span>${action && chevron}</a>`;
  });
  const styles = {
    '--row': textIn(section, 'contactfieldBgColor').trim(),
    '--border': textIn(section, 'contactBorderColor').trim(),
    '--icon': icon.ground,
  };
  appendHtml(
    ownPage(
      section,
      { upright: 'contactBackground', sideways: 'contactIpadBackground' },
      { text, classes: `contact-page ${rowStyle(section, icon.side)}`, styles },
      html`<h1 ${dressed(textLook(section, 'contactHeading'))}>${textIn(section, 'title')}</h1>${rows}`,
    ),
    '',
    1,
  );
}

function rowStyle(section: Element | null, iconSide: string | undefined): string {
  const isSet = (name: string) => textIn(section, name).trim().toLowerCase() === 'yes';
  const layout = textIn(section, 'contactLayout').trim();
  // Settings that are off give false and drop out before the join. A layout of "3" with only
  // `contactRounded` on gives "layout-3 rounded"; an empty or unknown layout, such as "4", counts
  // as 1.
  return [
    `layout-${layout === '2' || layout === '3' ? layout : 1}`,
    isSet('contactRounded') && 'rounded',
    isSet('contactHideIcon') && 'no-icons',
    iconSide === 'right' && 'icons-right',
  ]
    .filter(Boolean)
    .join(' ');
}

function shownValue(row: Element): string {
  if (textIn(row, 'addressType') === 'latlong') {
    return `${textIn(row, 'latitude')},${textIn(row, 'longitude')}`;
  }
  const value = textIn(row, 'subtext');
  return textIn(row, 'image') === 'link' ? value.replace('http://', '').replace('https://', '') : value;
}

/** The attributes of a row that can be tapped; one of an unknown kind can't. */
function tapOn(row: Element, shown: string, section: Element | null): Markup | false {
  const kind = textIn(row, 'image');
  const link = (action: Markup) => html`href="#" ${action}`;
  if (kind === 'map') return link(tap('showmapcontact', ...placeOf(row, section), shown));
  if (kind === 'sms') return link(tap('contactusSMS', kind, shown, textIn(row, 'smstext')));
  if (kind === 'link') return link(tap('contactUsListEvents', kind, textIn(row, 'subtext')));
  return ['email', 'phone', 'skype'].includes(kind) && link(tap('contactUsListEvents', kind, shown));
}

/** A place without coordinates of its own is the page's. */
function placeOf(row: Element, section: Element | null): [latitude: string, longitude: string] {
  // The presence of a `latitude` element decides, even an empty one. Both coordinates come from
  // the same owner, so a row's latitude is never paired with the page's longitude.
  const owner = childrenIn(row, 'latitude').length > 0 ? row : section;
  const degrees = (name: string) => childrenIn(owner, name)[0]?.textContent ?? '';
  return [degrees('latitude'), degrees('longitude')];
}

expose({ getcontact });
