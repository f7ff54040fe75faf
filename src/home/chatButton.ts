/*
 * Fills the page's chat button from the key in the app definition, stores that key for the session
 * and hides the button when there is none.
 */
import { text } from '../catalogue/quorvel_language';
import { givenIn } from '../platform/definition';
import { hide } from '../platform/elements';
import { html, tap } from '../platform/markup';
import { settings } from '../platform/settings';
import { session } from '../platform/stores';
import { onTabBar } from '../shell/layout';
import { state } from '../shell/state';

/** Shows the floating live-chat button in apps that have a chat. */
export function showChatButton(): void {
  const button = document.getElementById('chatZopim');
  const key = givenIn(state.masterData, 'zopimChatCode')?.trim();
  if (!button) return;
  // Set at each build, so a button the user has closed comes back with the next one.
  button.hidden = !key;
  if (!key) return;
  session.set('zopimchat', key);
  // Unencoded, the & in a key like "a&b" would start another parameter.
  const address = `https://${settings.chatWidgetHost}/widget/livechat.html?key=${encodeURIComponent(key)}`;
  button.innerHTML =
    html`<button type="button">X</button><b><i class="pageIcon iconz-chat"></i></b><a href="#" ${tap('openTheWebsiteOnNewPage', address)}>${text.cchathere_code}</a>`.toString();
  // The close button must stay the first node of the markup above.
  (button.firstChild as HTMLElement).onclick = () => hide('chatZopim');
  button.classList.toggle('zopimbottom', onTabBar());
  button.classList.toggle('zopimbottomwithads', state.mobileADS);
}
