/**
 * A picture that can't be loaded leaves its place empty, where a browser would draw the sign of a broken file. One
 * with a text in its place keeps that.
 */
for (const event of ['error', 'load']) document.addEventListener(event, markPicture, true);

function markPicture({ type, target }: Event): void {
  if (!(target instanceof HTMLImageElement)) return;
  const visibility = type === 'error' && !target.alt ? 'hidden' : '';
  if (target.style.visibility !== visibility) target.style.visibility = visibility;
}
