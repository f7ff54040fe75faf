import { holdBusy } from '../platform/busy';
import { type Content, html, type Markup } from '../platform/markup';
import { persistent } from '../platform/stores';
import { laterHere } from '../platform/visits';
import { screen } from '../ui';

declare module '../platform/stores' {
  interface PersistentKeys {
    /** "True" when the host lays a banner over the foot of the tools' screens. */
    iad: string;
  }
}

export const toolScreen = (classes: string, content: Content): Markup =>
  screen({ classes }, [content, persistent.get('iad') === 'True' && html`<br><br>`]);

/** Many screens of the tools come a second after their tap. The overlay shows that it was taken, and takes the next. */
export function inASecond(step: () => void): void {
  const release = holdBusy();
  laterHere(() => {
    release();
    step();
  }, 1000);
}
