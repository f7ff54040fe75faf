/*
 * Shows a page with the owner's terms or privacy text and fills it from the service of food
 * ordering or of the shop. The empty page is drawn first, because the loading step looks up the
 * heading and the body in the active page and gives up without them.
 */
import { text } from '../../catalogue/quorvel_language';
import { ownerMarkup } from '../../platform/cleaning';
import { elementsIn, textIn } from '../../platform/definition';
import { drawer } from '../../platform/drawer';
import { html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { appIdField } from '../../platform/service';
import { onSlideMenu } from '../../shell/layout';
import { emptyState, heading, screen } from '../../ui';
import { fill, loadStep } from '../catalogue/loading';
import { ask, documentAt } from '../service';
import type { CustomerModule } from './customerModule';

declare module '../../platform/operations' {
  interface Operations {
    getCMS: typeof getCMS;
  }
}

type Policy = 'terms_and_conditions' | 'privacy_policy';

export async function showPolicy(module: CustomerModule, policy: Policy): Promise<void> {
  module.closeMenu();
  if (onSlideMenu()) drawer.close();
  const page = [heading('', { id: 'pageHead' }), html`<div class="food-ordering-product prose"></div>`];
  module.show(screen({ classes: 'policy-page' }, page));
  await getCMS(policy, module.word);
}

/** Fills the policy page that is shown with the owner's text. */
async function getCMS(pagename: string, pagetype: string): Promise<void> {
  // Both elements are looked up before the request, so a late reply still fills the page that
  // asked for it.
  const title = activePage()?.querySelector('#pageHead');
  const body = activePage()?.querySelector('.food-ordering-product');
  if (!title || !body) return;
  const [service, method] =
    pagetype === 'food' ? (['food-soap', 'foodCmsXml'] as const) : (['ecomm-soap', 'ecommCmsXml'] as const);
  await loadStep(
    async () => documentAt(await ask(service, method, [appIdField(), ['identifire', pagename]])),
    (policy) => {
      // The name is appended as plain text, the content as markup that has passed through
      // `ownerMarkup`. Several records add up on the same page.
      for (const part of elementsIn(policy, 'product')) {
        title.append(textIn(part, 'name'));
        body.insertAdjacentHTML('beforeend', ownerMarkup(textIn(part, 'content')).toString());
      }
      // Counting child elements keeps a text that consists only of a picture from passing for an
      // empty one.
      if (!title.textContent && !body.textContent && body.childElementCount === 0)
        fill(body, emptyState({ icon: 'icon-doc', text: text.nodatafound_video }));
    },
    { into: body },
  );
}

expose({ getCMS });
