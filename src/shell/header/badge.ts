/** The badge of the header's update button: the number of unread notifications, or "1" for a waiting update. */
const badge = (): HTMLElement | null => document.getElementById('supValueChange');

/** Changes the text of the badge and leaves it shown or hidden. */
export function writeBadge(text: string): void {
  const element = badge();
  if (element) element.textContent = text;
}

export function showBadge(text: string): void {
  writeBadge(text);
  badge()?.removeAttribute('hidden');
}

/** Hides the badge, which keeps its text. */
export function hideBadge(): void {
  badge()?.setAttribute('hidden', '');
}

export function clearBadge(): void {
  writeBadge('');
  hideBadge();
}
