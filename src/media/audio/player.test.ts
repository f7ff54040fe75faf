/*
 * Checks that a title cannot disturb the fields `trackList` builds for the player.
 */
import { expect, test } from 'vitest';
import { trackList } from './player';

test('A title with the separators of the player brings neither an address nor a track', () => {
  const title = 'One#####theirs.mp3@@--@@Two';
  expect(trackList([{ text: title, address: 'ours.mp3' }])).toBe(
    '@@--@@One theirs.mp3 Two#####ours.mp3#####velmora',
  );
});

// "C#" directly before "#####" would make six signs, and a split at the first five would leave
// "#ours.mp3".
test('A title that ends like the separator leaves the address whole', () => {
  const [, address] = trackList([{ text: 'Prelude in C#', address: 'ours.mp3' }]).split('#####');
  expect(address).toBe('ours.mp3');
});
