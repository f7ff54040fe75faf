import { type Content, html, type Markup, prepared } from '../../platform/markup';
import { pictureAt } from '../../shell/look/screenValue';
import { screen } from '../../ui';
import type { StampCard } from './stampCard';

/** A screen on the card's background picture. The content has a ground of its own, so it can be read on any picture. */
export const onCard = (card: StampCard, classes: string, content: Content): Markup =>
  screen(
    { classes },
    html`<div class="stamp-card" ${backgroundOf(card)}><div class="stamp-face">${content}</div></div>`,
  );

export function backgroundOf({ value }: StampCard): Content {
  const address = value('imgcardbackground_saveimage');
  return isSet(address) && html`style="background-image:${pictureAt(address)}"`;
}

export function headerPicture({ value }: StampCard): Content {
  const address = value('imgcardheader_saveimage');
  return isSet(address) && html`<img class="stamp-header" loading="lazy" src="${prepared(address)}" alt="">`;
}

/** The builder writes a blank for a picture that isn't set. */
const isSet = (address: string): boolean => address.length > 1;
