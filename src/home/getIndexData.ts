import { html, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { showPage } from '../platform/pages';
import { state } from '../shell/state';
import { setHeaderBarColorOrImage } from './appHeader';
import { setAppBackgroundColorOrImage } from './backgrounds';

/** Builds the home screen. */
export function getIndexData(): void {
  setHeaderBarColorOrImage();
  setAppBackgroundColorOrImage();
  const holder = document.getElementById('contentHolder1') as HTMLElement;
  holder.innerHTML =
    html`<section id="app_navigation_matrix" class="app_navigation_list">${state.PageName.map(
      (name, i) =>
        html`<a class="fixedList" href="#" ${tap('openPage', i)}><i class="pageIcon df ${state.pageIcons[i]}"></i><span>${name}</span></a>`,
    )}</section>`.toString();
  showPage('page1');
}

expose({ getIndexData });
