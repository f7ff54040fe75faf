import { text } from '../../catalogue/quorvel_language';
import { html } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { actions, button, card } from '../../ui';

let isPrepared = false;

/**
 * The first page of a run would wait for the browser to open the theme's fonts in each size and weight, and to read the
 * rules of a page change and of the common pieces. So a sample is laid out, unseen, while the user still looks at the home screen.
 */
export function preparePagesSoon(): void {
  if (!isPrepared) requestIdleCallback(layOutSample);
  isPrepared = true;
}

function layOutSample(): void {
  const home = activePage();
  if (home?.id !== 'page1') return;
  const word = text.home_mcom;
  const sample = document.createElement('div');
  sample.className = 'page shown changing slide-fade';
  sample.style.visibility = 'hidden';
  sample.innerHTML = html`<div class="page-content ${session.get('appPageCsize')}">
<h1 class="${session.get('appPageHsize')}">${word}</h1><h2>${word}</h2>
${card(html`<p>${word} <b>${word}</b> <small>${word}</small></p>`)}${actions(button({ label: word }))}</div>`.toString();
  home.after(sample);
  sample.getBoundingClientRect();
  sample.remove();
}
