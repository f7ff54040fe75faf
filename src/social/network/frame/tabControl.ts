import { all } from '../../../platform/elements';
import { type Content, html, type Markup, tap, thisElement } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { tabs } from '../../../ui';

declare module '../../../platform/operations' {
  interface Operations {
    showSocialTab: typeof showSocialTab;
  }
}

interface Panel {
  label: string;
  /** Stands in place of the label. */
  icon?: string;
  content: Content;
}

/** Tabs over panels, of which the first is shown. Unlike the swiped panes they scroll with what stands above them. */
export function tabControl(panels: readonly Panel[]): Markup {
  const heads = panels.map(({ label, icon }, position) => ({
    icon,
    label: !icon && label,
    attributes: html`aria-label="${label}"`,
    tap: tap('showSocialTab', thisElement, position),
  }));
  return html`<div class="social-tabs">${tabs(heads, { segmented: true })}
${panels.map(({ content }, position) => html`<div role="tabpanel" ${position > 0 && html`hidden`}>${content}</div>`)}</div>`;
}

function showSocialTab(tab: HTMLElement, position: number): void {
  all('[role="tabpanel"]', tab.closest('.social-tabs') ?? tab).forEach((panel, n) => {
    panel.hidden = n !== position;
  });
}

expose({ showSocialTab });
