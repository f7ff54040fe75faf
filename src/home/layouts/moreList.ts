import { addClasses, all } from '../../platform/elements';
import { hostRequest } from '../../platform/host';
import { html, type Markup, raw, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { removeHeaderBars, showPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { Showhideupdatebutton } from '../../shell/header/headerBar';
import { headerButtons } from '../../shell/header/headerButtons';
import { state } from '../../shell/state';
import { entryLook, iconForm, style } from '../look/entryLook';
import { hiddenParts, navigationFont } from '../look/theme';

/** The entries before it have tabs. */
const FIRST_LISTED = 4;

/** Shows the home entries that have no place in the tab bar. */
function openIndexPage(): void {
  leaveScreen();
  session.set('openPageIndex', 'true');
  hostRequest('removeWebSite:');
  for (const tab of all('.bottomClass')) tab.classList.toggle('ui-btn-active', tab.id === 'classActive4');
  headerButtons({
    logo: true,
    mainback: false,
    mainbackfoodecom: false,
    shopmenu: false,
    bookmark: false,
  });
  Showhideupdatebutton();
  const hidden = hiddenParts();
  session.set('iconbackgrounddisplayval', hidden.backgrounds ? 'none' : 'start');
  if (hidden.borders) session.set('iconborderdisplayval', 'none');
  const holder = document.getElementById('contentHolder1');
  if (holder) holder.innerHTML = moreList().toString();
  showList();
}

function moreList(): Markup {
  const look = entryLook();
  const display = { display: look.iconDisplay };
  const icon = iconForm(look, display, display, look.border);
  const rowStyle = style({ 'background-color': `${look.backgroundColor} !important` });
  const titleStyle = style({ color: `${look.textColor} !important` });
  const rows = state.PageName.slice(FIRST_LISTED).map((title, i) => {
    const position = FIRST_LISTED + i;
    return html`<a class="${look.border}" ${rowStyle} href="#" ${tap('openPage', position)}>${icon(state.pageIcons[position] ?? '')}<span ${titleStyle}>${raw(title)}</span></a>`;
  });
  return html`<section id="app_navigation_matrix" class="app_navigation_list">${rows}</section>`;
}

function showList(): void {
  if (session.get('hideHeaderBar') === 'true') removeHeaderBars();
  const page = document.getElementById('page1');
  addClasses(page, navigationFont());
  // In view already, it goes back to its top; else it keeps the place where the user left it.
  page?.scrollTo(0, 0);
  showPage('page1', 'slide');
}

expose({ openIndexPage });
