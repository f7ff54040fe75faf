import { elementsIn, sectionIn, textIn } from '../platform/definition';
import { html, raw } from '../platform/markup';
import { expose } from '../platform/operations';
import { appendHtml } from '../shell/appendHtml';
import { state } from '../shell/state';

/** The text page: headings and bodies of the app owner. */
export function gettextpage(indexval: number): void {
  const section = sectionIn(state.masterData, 'TextPage', indexval);
  const blocks = elementsIn(section, 'textFieldrow').map(
    (row) => html`<h2>${raw(textIn(row, 'heading'))}</h2><div>${raw(textIn(row, 'body'))}</div>`,
  );
  appendHtml(html`${blocks}`, '', 1);
}

expose({ gettextpage });
