/** What the files of a built package weigh, in bytes after gzip. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

export const zippedSize = (folder, file) => gzipSync(readFileSync(join(folder, file))).length;

/** A start page with the scripts and style sheets that it names. */
export function startPageSize(folder, page) {
  const named = readFileSync(join(folder, page), 'utf8').matchAll(
    /<(?:script|link)[^>]* (?:src|href)="(.+?)"/g,
  );
  const files = [page, ...Array.from(named, ([, file]) => file)];
  return files.reduce((sum, file) => sum + zippedSize(folder, file), 0);
}
