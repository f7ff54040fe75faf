/*
 * Builds the English-to-Arabic table from the network's content, so a text added there needs no
 * second entry.
 */
import { COMMENTS, COUNTRIES, KLUSTERS, PEOPLE, POSTS } from './content';

export const twins: Record<string, string> = Object.fromEntries([
  ['Harbour circle', 'حلقة الميناء'],
  ...COUNTRIES.map(([name]) => name),
  ...PEOPLE.flatMap(([name, , , about]) => [name, about]),
  ...KLUSTERS,
  ...[...POSTS, ...COMMENTS].map(([, , message]) => message),
]);
