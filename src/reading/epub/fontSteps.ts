/** The next size of the book's text (em); none at either end, and none before a book has set the first. */
export function steppedSize(stored: string | null, step: 'smaller' | 'larger'): number | undefined {
  const now = Number.parseFloat(stored ?? '');
  if (step === 'smaller') return now - 0.2 > 0.7 ? now - 0.2 : undefined;
  return now + 0.1 < 1.7 ? now + 0.1 : undefined;
}
