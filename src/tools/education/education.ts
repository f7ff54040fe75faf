/*
 * Draws the education page from its section of the app definition, or goes straight to the study
 * aid where the section names a single one. The aids are operations called by name, and the two
 * bare imports are needed because loading those modules is what exposes them.
 */
import { textIn } from '../../platform/definition';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { appendHtml } from '../../shell/appendHtml';
import { restoreLanguage } from '../../shell/language';
import { returnImageHtml } from '../../shell/look/iconMarkup';
import { pageSection } from '../../shell/pageTypes';
import { row, screen } from '../../ui';
import './khanAcademy';
import './thesaurus';

/** Only these may be opened, whatever the app definition names. */
const AIDS = ['KhanAcademy', 'Dictionary'] as const;
/**
 * The spaces go because the definition may say "Dictionary, KhanAcademy". An unknown name gives
 * undefined.
 */
const aidNamed = (name: string) => AIDS.find((aid) => aid === name.trim());

/** The education page: a list of its study aids, or the only one. */
export function geteducation(indexval: number): void {
  restoreLanguage();
  const section = pageSection('education', indexval);
  if (!section) return;
  const names = textIn(section, 'EducationId').split(',');
  // Names and titles are matched by position.
  const titles = textIn(section, 'EducationNewId').split(',');
  // Splitting an empty text still gives one name, which is no aid, so nothing opens.
  if (names.length === 1) {
    const aid = aidNamed(names[0] as string);
    if (aid) call(aid);
    return;
  }
  const rows = names.map((name, at) => {
    const aid = aidNamed(name);
    // A name that is no aid keeps its row, but without an id or a tap.
    return row({
      id: aid,
      classes: 'quorvel-list audio_list',
      lead: returnImageHtml(
        textIn(section, name === 'KhanAcademy' ? 'khanAcademyImg' : 'dictionaryImg').trim(),
      ),
      title: titles[at]?.trim(),
      tap: aid && tap(aid),
    });
  });
  appendHtml(screen({}, rows), '', 1);
}

expose({ geteducation });
