import { showTextPage } from '../pages/textpage';
import { sectionIn } from '../platform/definition';
import { exposer } from '../platform/operations';
import { state } from '../shell/state';

/** The text page before it had styles and video pages: pictures stand below their text, videos above it. */
function gettextpage(indexval: number): void {
  showTextPage(sectionIn(state.masterData, 'TextPage', indexval), (kind) =>
    kind === 'image' ? { kind, textFirst: true } : { kind: 'video', textFirst: false },
  );
}

exposer()({ gettextpage });
