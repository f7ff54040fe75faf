/** No window and no way out: a website in the frame can't take the app's place. The rest a film's player needs. */
const RIGHTS = 'allow-scripts allow-same-origin allow-forms allow-presentation';

/**
 * Markup in which each frame keeps to its place. Android puts the host's objects into every frame, so its content comes
 * over https: else anybody on the network could answer for the website, and call the host.
 */
export function withSafeFrames(markup: string): string {
  if (!/<iframe/i.test(markup)) return markup;
  const template = document.createElement('template');
  template.innerHTML = markup;
  for (const frame of template.content.querySelectorAll('iframe')) {
    const own = frame.getAttribute('sandbox')?.replace(/allow-(?:popups|top)\S*/gi, '');
    frame.setAttribute('sandbox', own ?? RIGHTS);
    const address = frame.getAttribute('src')?.trim();
    if (address) frame.setAttribute('src', address.replace(/^(?:http:)?\/\//i, 'https://'));
  }
  return template.innerHTML;
}
