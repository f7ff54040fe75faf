import { keepPhoto, profilePicture, uprightPhoto } from '../../accounts/profilePicture';
import { capture, chooseFromLibrary, recordVideo } from '../../platform/device/capture';
import { nativeConfirm } from '../../platform/dialogs';
import { all } from '../../platform/elements';
import { upload } from '../../platform/files';
import type { Markup } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { serviceAddress } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { hideStatusBarSoon, markTab, PICTURE_QUALITY } from '../../ui';
import { composerMarkup, OTHER_TAB } from './composerMarkup';
import type { Captured, ComposerTable, Medium, Mode } from './table';

/** What "Post" sends, with the caption as typed. */
export type Draft = { kind: 'text'; caption: string } | MediaDraft;
export type MediaDraft = { kind: Medium; caption: string; file: string };

/**
 * The box in which a status, a photo or a video is posted. It works on the element of the class `composer` on the shown
 * page, which itself holds its mode and its files: what is sent is what is seen, whatever the stored keys say by then.
 * Checking a draft, sending a status and what follows a reply are the business of the wall and of the social network.
 */
export class Composer {
  /** The box that a draft was read from, which may no longer be shown when its reply comes. */
  private readonly boxes = new WeakMap<Draft, HTMLElement>();
  private lastDraft: Draft | undefined;

  constructor(private readonly table: ComposerTable) {}

  /** For each drawing of the screen, which may have texts of its own. */
  markup(own: Partial<ReturnType<ComposerTable['texts']>> = {}): Markup {
    persistent.set(this.table.keys.kind, 'text');
    return composerMarkup({ ...this.table, texts: () => ({ ...this.table.texts(), ...own }) });
  }

  /** Opens one panel; for a photo or a video, with the file that was picked last. */
  show(mode: Mode, form = shownForm()): void {
    const { keys } = this.table;
    if (mode !== 'choice') persistent.set(keys.kind, mode);
    if (!form) return;
    for (const panel of all('[data-mode]', form)) panel.hidden = panel.dataset.mode !== mode;
    form.querySelector('video')?.pause();
    markTabs(form, mode);
    if (mode === 'image' || mode === 'video') showFile(form, mode, persistent.get(keys[mode]) ?? '');
  }

  /** Asks whether the camera or the gallery shall open. */
  askSource(medium: Medium): void {
    const { message, title, labels } = this.table.question();
    nativeConfirm(message, title, labels, (button) => this.openSource(medium, button));
  }

  /** The answer to that question: 1 is the camera, 2 the library, any other nothing. */
  async openSource(medium: Medium, button: number): Promise<void> {
    if (button === 1) return this.openCamera(medium);
    if (button !== 2) return;
    const picked = await chooseFromLibrary(medium, PICTURE_QUALITY).catch(() => undefined);
    if (picked) this.chosen(medium, picked.address);
    else this.table.nothingPicked('library');
  }

  async openCamera(medium: Medium): Promise<void> {
    const { videoSeconds, upright } = this.table;
    const taking = medium === 'video' ? recordVideo(videoSeconds, upright) : capture(medium, PICTURE_QUALITY);
    const taken = await taking.catch(() => undefined);
    if (!taken) return this.table.nothingPicked('camera');
    // The host can turn only what lies in the phone's files.
    const fullPath = upright && medium === 'image' ? await keepPhoto(taken, 'postPicture') : taken.address;
    this.captured(medium, [{ fullPath }]);
  }

  /** The library's answer. */
  chosen(medium: Medium, address: string): void {
    this.take(medium, address, 'library');
  }

  /** The camera's answer. */
  captured(medium: Medium, [first]: Captured): void {
    if (!first) return;
    const isTurned = this.table.upright && medium === 'image';
    this.take(medium, isTurned ? uprightPhoto(first.fullPath) : first.fullPath, 'camera');
  }

  draft(): Draft {
    const form = shownForm();
    const draft = draftIn(form);
    if (form) this.boxes.set(draft, form);
    this.lastDraft = draft;
    return draft;
  }

  /** Draws the shown list again. A post that is being written stays, with its file and the keyboard. */
  keepingDraft(draw: () => void): void {
    const [form, focused] = [shownForm(), document.activeElement];
    const { kind, caption } = draftIn(form);
    draw();
    if (!form || form.isConnected || (kind === 'text' && caption === '')) return;
    shownForm()?.replaceWith(form);
    persistent.set(this.table.keys.kind, kind);
    if (focused instanceof HTMLTextAreaElement) focused.focus({ preventScroll: true });
  }

  /**
   * Once a draft has arrived. The list may come late or not at all, and "Post" must not send the same again. What has
   * been written there since stays.
   */
  clear(draft = this.lastDraft): void {
    const form = draft && this.boxes.get(draft);
    if (!form || JSON.stringify(draftIn(form)) !== JSON.stringify(draft)) return;
    for (const box of form.querySelectorAll('textarea')) box.value = '';
    this.show('text', form);
  }

  /** The text of the reply, "success" when the post was saved. */
  upload({ kind, caption, file }: MediaDraft): Promise<string> {
    return upload(serviceAddress(this.table.uploadPath), {
      file,
      name: kind === 'video' ? '23456.mp4' : '23456.jpg',
      type: 'text/plain',
      fields: { ...this.table.uploadFields(), caption, type: kind },
    });
  }

  private take(medium: Medium, file: string, source: 'camera' | 'library'): void {
    if (this.table.hidesStatusBar(medium, source)) hideStatusBarSoon();
    persistent.set(this.table.keys[medium], file);
    this.show(medium);
  }
}

const shownForm = () => activePage()?.querySelector<HTMLElement>('.composer');

function draftIn(form: HTMLElement | null | undefined): Draft {
  const panel = form?.querySelector<HTMLElement>('[data-mode]:not([hidden])');
  // The upload screen has one caption, outside its panels.
  const caption = (panel?.querySelector('textarea') ?? form?.querySelector('textarea'))?.value ?? '';
  const { mode, file = '' } = panel?.dataset ?? {};
  return mode === 'image' || mode === 'video' ? { kind: mode, caption, file } : { kind: 'text', caption };
}

function markTabs(form: HTMLElement, mode: Mode): void {
  const [status, media] = all('[role="tab"]', form);
  status?.classList.toggle(OTHER_TAB, mode !== 'text');
  media?.classList.toggle(OTHER_TAB, mode === 'text');
  markTab(mode === 'text' ? status : media);
}

function showFile(form: HTMLElement, medium: Medium, file: string): void {
  const panel = form.querySelector(`[data-mode="${medium}"]`);
  panel?.setAttribute('data-file', file);
  panel?.querySelector('.composer-preview')?.setAttribute('src', profilePicture(file));
}
