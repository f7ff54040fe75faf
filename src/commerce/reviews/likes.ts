import type { Markup } from '../../platform/markup';
import { appIdField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { type Button, button, card, emptyState, screen, turn } from '../../ui';
import { ask } from '../service';
import { isConnected } from './connection';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** Whether the last tap on a heart asked to add its product. */
    isWishList: string;
  }
}

/** A marked heart takes its product off the wishlist, any other adds it; then it shows what the service answers. */
export async function toggleLike(
  productId: string,
  heart: HTMLElement,
  askToSignIn: () => void,
): Promise<void> {
  const adds = !heart.classList.contains('on');
  persistent.set('isWishList', String(adds));
  if (!hasWishlist()) return askToSignIn();
  if (!isConnected()) return;
  await sendOnce(`like ${productId}`, {
    send: async () => turn(heart, await changeWishlist(productId, adds ? 'add' : 'remove')),
  });
}

export const hasWishlist = (): boolean => keptText('applicationID') !== '' && currentUser() !== '';

/** Whether the product is on the wishlist afterwards. The shop's service keeps the only one. */
export async function changeWishlist(productId: string, change: 'add' | 'remove'): Promise<boolean> {
  const reply = await ask('ecomm-soap', 'addWishlist', [
    appIdField(),
    ['productId', productId],
    ['email', currentUser()],
    ['wishlistType', change],
  ]);
  return reply === 'added';
}

export const signInPrompt = (signUp: Button, signIn: Button): Markup =>
  screen(
    { classes: 'sign-in-prompt' },
    card([emptyState({ icon: 'icon-heart', text: '' }), button({ ...signUp, plain: true }), button(signIn)]),
  );
