/** The stand-in phone's other apps and viewers: each one covers the app until the user returns with the back key. */
import { html, type Markup } from '../../src/platform/markup';
import type { StandInHost } from '../host';
import { websiteFrame } from './websiteView';

/**
 * The back key is caught in the capture phase and stopped only if `closeViewer` had something to
 * close; otherwise it goes on to the app.
 */
export function installViewers(host: StandInHost): void {
  const browser = (name: string) => (address: string) => openViewer(name, websiteFrame(address));
  host.methods.openWebUrl = browser('Browser');
  host.methods.goToPdfReader = browser('PDF reader');
  host.methods.getFacebookFeeds = browser('Facebook');
  // The viewer has the key first; the app hears nothing of it.
  window.addEventListener('backbutton', (event) => closeViewer() && event.stopImmediatePropagation(), true);
}

/**
 * Shows one viewer at a time: a new one replaces the old, and the back key doesn't return to it.
 */
export function openViewer(name: string, content: HTMLElement): void {
  closeViewer();
  const viewer = document.createElement('div');
  viewer.id = 'viewer';
  viewer.dir = 'ltr';
  viewer.style.cssText =
    'position:fixed;inset:0;z-index:100;display:flex;flex-direction:column;background:#111;color:#fff;font:16px system-ui,sans-serif';
  viewer.innerHTML = bar(name).toString();
  // Looked up before the content joins, so the button found is the one in the bar.
  (viewer.querySelector('button') as HTMLElement).onclick = closeViewer;
  // Appended, so that styles the content brought, such as the map's background, survive.
  content.style.cssText += 'flex:1;width:100%;min-height:0;border:0;object-fit:contain';
  viewer.append(content);
  document.body.append(viewer);
}

const bar = (name: string): Markup =>
  html`<div style="display:flex;align-items:center;gap:8px;height:48px"><button type="button" aria-label="Back to the app" style="width:48px;height:48px;border:0;background:none;color:inherit;font-size:20px">✕</button>${name}</div>`;

/**
 * Tells whether a viewer was open, which decides who gets the back key.
 */
export function closeViewer(): boolean {
  const viewer = document.getElementById('viewer');
  viewer?.remove();
  return viewer !== null;
}
