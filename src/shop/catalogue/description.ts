import { partOfPage } from '../../commerce/catalogue/loading';
import { ownerMarkup } from '../../platform/cleaning';
import { expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    showMore: typeof showMore;
    cutString: typeof cutString;
  }
}

/** Opens the product's whole description, or folds it to a few lines again. */
function showMore(button: HTMLElement): void {
  const description = partOfPage('#pDiscription');
  if (!description) return;
  description.innerHTML = ownerMarkup(keptText('ecomproductdescription')).toString();
  description.classList.toggle('less', !button.classList.toggle('less'));
  description.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
}

/** The first so many words, which end at every single blank. */
export function cutString(text: string, words: number): string {
  const pieces = text.split(' ');
  return pieces.length > words ? `${pieces.slice(0, words).join(' ')} ...` : text;
}

expose({ showMore, cutString });
