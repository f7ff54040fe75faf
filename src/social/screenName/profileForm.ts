import { byId } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { type Button, button, card, type Field, field, icon } from '../../ui';

interface ProfileForm {
  picture: { id: string; caption: string; tap: Markup };
  name: Field;
  save: Button;
}

/** Where a user without an account chooses a picture and a screen name. */
export const profileForm = ({ picture, name, save }: ProfileForm): Markup =>
  card(
    [
      html`<button type="button" class="screen-picture" aria-label="${picture.caption}" ${picture.tap}>
<span>${icon('icon-camera')}${picture.caption}</span><img id="${picture.id}" alt="" hidden></button>`,
      field({ autocomplete: 'nickname', ...name }),
      button(save),
    ],
    { classes: 'screen-name' },
  );

/** Puts a picture in the place of the caption. */
export function showFormPicture(id: string, address: string): void {
  const picture = byId<HTMLImageElement>(id);
  if (!picture || !address) return;
  picture.src = address;
  picture.hidden = false;
  picture.previousElementSibling?.toggleAttribute('hidden', true);
}

/** Ends the address of a person's picture, which may have changed since the web view has kept it. */
export const freshSuffix = (): string => `?${1 + Math.floor(Math.random() * 100)}`;
