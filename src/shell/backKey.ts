import { hide } from '../platform/elements';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { showPage } from '../platform/pages';
import { session } from '../platform/stores';

/** The one back handler of the app: the phone's back key, the back arrows and the modules call it. */
export function onBackKeyDown(_pageName?: string): void {
  const level = Number(session.get('pageLevel') ?? 0);
  if (level === 0) return toaster.exitApp();
  session.set('pageLevel', String(level - 1));
  if (level === 1) hide('mainback');
  const page = level === 1 ? '1' : session.get(`pageContainer${level - 1}`);
  setTimeout(() => showPage(`page${page ?? 1}`, 'slide-fade', true), 100);
}

expose({ onBackKeyDown });
