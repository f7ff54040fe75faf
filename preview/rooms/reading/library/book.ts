/** The demo's book as the files of an EPUB, for the stand-in service and for the test of the package. */
import { Resvg } from '@resvg/resvg-js';
import { strToU8, zipSync } from 'fflate';
import type { Story } from './story';

/**
 * Level 0 stores the files without compression. The EPUB format demands that of the mimetype
 * entry, which must also come first, so the order of the keys in files matters: zipSync writes
 * them as they stand.
 */
export const zipped = (files: Record<string, Uint8Array>): Buffer =>
  Buffer.from(zipSync(files, { level: 0 }));

/**
 * Turns a story into a map from archive path to bytes. The texts are put together as strings first
 * and encoded in one go at the end, where the cover joins them as a picture.
 */
export function bookFiles(story: Story): Record<string, Uint8Array> {
  // Chapters are numbered from 1, so index 0 links to chapter1.xhtml. The file names below and the
  // ids in packageFile count the same way, and all three must agree or the contents and the spine
  // point to nothing.
  const links = story.chapters.map(([title], n) => `<li><a href="chapter${n + 1}.xhtml">${title}</a></li>`);
  // The first string of a chapter is its heading, and each further one becomes a paragraph. They
  // go into the XHTML as they are, so a story must not hold a bare & or <.
  const chapters = story.chapters.map(([title = '', ...paragraphs], n) => [
    `OEBPS/chapter${n + 1}.xhtml`,
    page(story, title, `<h1>${title}</h1>${paragraphs.map((text) => `<p>${text}</p>`).join('')}`),
  ]);
  // mimetype has to stay the first key. Objects keep the order in which such keys were added, and
  // that order reaches the archive through Object.entries and zipSync.
  const texts: Record<string, string> = {
    mimetype: 'application/epub+zip',
    'META-INF/container.xml': CONTAINER,
    'OEBPS/content.opf': packageFile(story),
    'OEBPS/nav.xhtml': page(
      story,
      story.title,
      `<nav epub:type="toc" id="toc"><ol>${links.join('')}</ol></nav>`,
    ),
    ...Object.fromEntries(chapters),
  };
  // The cover is rendered from SVG to PNG because the manifest declares it as image/png. Loading
  // the system's fonts would be wasted time, as the drawing has no text.
  return {
    ...Object.fromEntries(Object.entries(texts).map(([path, text]) => [path, strToU8(text)])),
    'OEBPS/images/cover.png': new Resvg(COVER, { font: { loadSystemFonts: false } }).render().asPng(),
  };
}

/**
 * A reader starts here to find the package file. The path counts from the root of the archive, so
 * it must match the key 'OEBPS/content.opf' in bookFiles.
 */
const CONTAINER = `<container version="1.0" xmlns="urn:oasis:names:tc:opendocument:xmlns:container">
<rootfiles><rootfile full-path="OEBPS/content.opf" media-type="application/oebps-package+xml"/></rootfiles></container>`;

/**
 * Used for the pages and for the spine alike, so the text and the turning of pages run the same
 * way.
 */
const direction = ({ language }: Story) => (language === 'ar' ? 'rtl' : 'ltr');

/**
 * Writes the package file: the manifest names the files, and the spine sets the reading order by
 * the ids of the manifest. The addresses are relative to this file's own folder, so nav.xhtml
 * means OEBPS/nav.xhtml. The unique-identifier attribute refers to the dc:identifier element by
 * its id. Both languages carry the same identifier. A new kind of file in bookFiles needs an item
 * here too.
 */
function packageFile(story: Story): string {
  const ids = story.chapters.map((_, n) => `chapter${n + 1}`);
  return `<package version="3.0" unique-identifier="id" xmlns="http://www.idpf.org/2007/opf">
<metadata xmlns:dc="http://purl.org/dc/elements/1.1/"><dc:identifier id="id">quorvel-harbour-mornings</dc:identifier>
<dc:title>${story.title}</dc:title><dc:creator>${story.author}</dc:creator><dc:language>${story.language}</dc:language></metadata>
<manifest><item id="nav" href="nav.xhtml" media-type="application/xhtml+xml" properties="nav"/>
<item id="cover" href="images/cover.png" media-type="image/png" properties="cover-image"/>
${ids.map((id) => `<item id="${id}" href="${id}.xhtml" media-type="application/xhtml+xml"/>`).join('')}</manifest>
<spine page-progression-direction="${direction(story)}">${ids.map((id) => `<itemref idref="${id}"/>`).join('')}</spine></package>`;
}

/**
 * Wraps the chapters and the table of contents alike. The epub namespace is declared for the sake
 * of epub:type in the contents; without it that page would not be well-formed XML.
 */
const page = (story: Story, title: string, body: string): string =>
  `<html xmlns="http://www.w3.org/1999/xhtml" xmlns:epub="http://www.idpf.org/2007/ops" dir="${direction(story)}">
<head><title>${title}</title><style>body{font-family:Georgia,serif;line-height:1.6}h1{margin-top:0;font-size:1.5em}</style></head>
<body>${body}</body></html>`;

/**
 * Drawn on a grid of 150 by 200 and rendered at three times that, 450 by 600 pixels. Later shapes
 * cover earlier ones, so the sea hides the lower part of the sun.
 */
const COVER = `<svg xmlns="http://www.w3.org/2000/svg" width="450" height="600" viewBox="0 0 150 200">
<path fill="#f6d9ae" d="M0 0h150v200H0z"/><path fill="#f2bf8c" d="M0 70h150v70H0z"/><circle cx="100" cy="118" r="30" fill="#e2703f"/>
<path fill="#3d6b75" d="M0 126h150v74H0z"/><path fill="#2f2a33" d="M30 140h56l-9 12H39zM57 72h2v68h-2z"/>
<path fill="#fffaf0" d="M61 76l23 58H61zM55 88v46H35z"/>
<path fill="none" stroke="#f2bf8c" stroke-width="2" stroke-linecap="round" d="M92 134h26M98 142h16M20 168h24M70 176h34M116 162h16"/>
<path fill="none" stroke="#2f2a33" stroke-width="1.5" stroke-linecap="round" d="M96 42q5-5 9 0q4-5 9 0M116 56q4-4 7 0q3-4 7 0"/></svg>`;
