/** How the stand-in services write their documents. */
import { escapeText } from '../../src/platform/markup';
import type { World } from '../world';
import { generated } from './handlers';

/** An element around content that is written already. */
export const tag = (name: string, ...content: string[]): string => `<${name}>${content.join('')}</${name}>`;

/** An element with a child for each field, and after them any elements that are written already. */
export const record = (name: string, fields: Record<string, string | number>, ...inner: string[]): string =>
  tag(
    name,
    ...Object.entries(fields).map(([field, value]) => tag(field, escapeText(String(value)))),
    ...inner,
  );

/** The answer that names a document with this root element. */
export const documentWith = (world: World, root: string): string =>
  generated(world, `<?xml version="1.0" encoding="utf-8"?>${root}`);

/** The answer that names a document of these records. */
export const documentOf = (world: World, records: string[]): string =>
  documentWith(world, tag('data', ...records));
