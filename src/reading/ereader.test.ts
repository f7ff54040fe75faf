/*
 * Plays the reader of the e-book library on a simulated phone and checks what is drawn and what
 * the host is asked to do. `phoneWith` turns a list of addresses into a section in
 * `state.masterData`, and `unpack` puts books into the phone's storage. Both have to run before
 * `getEReaderData`, which reads the section and then fills the list from what the device holds.
 * After that the tests tap cards and compare the host calls and service requests that the phone
 * has recorded.
 */
import { expect, onTestFinished, test } from 'vitest';
import { installStorage, STORAGE } from '../../preview/rooms/reading/library/storage';
import { type Phone, startPhone, until } from '../../test/phone';
import { seen, wordsOf } from '../../test/rooms/network';
import { isBusy } from '../../test/screens';
import { parseXml } from '../platform/definition';
import { call } from '../platform/operations';
import { settings } from '../platform/settings';
import { persistent, session } from '../platform/stores';
import { state } from '../shell/state';
import { getEReaderData } from './ereader';
import { gotFSFromSDCard } from './library/bookList';
import { library } from './library/libraryState';

/** "~" in the section stands for the stand-in service's books. */
function phoneWith(urls: string, more = ''): Phone {
  const phone = startPhone();
  installStorage(phone);
  const addresses = urls.replaceAll('~', `http://${persistent.get('reseller')}/books/`);
  const section = `<ereader indexval="0"><ereaderurls>${addresses}</ereaderurls>${more}</ereader>`;
  state.masterData = parseXml(`<Pages>${section}</Pages>`) ?? undefined;
  return phone;
}

function unpack(
  phone: Phone,
  folder: string,
  packagePath: string,
  metadata: string,
  ...files: string[]
): void {
  // The folder has to be spelled as `epubFolder` spells it, the decoded last part of the address:
  // "x/O'Neil%20Two.epub" needs "O'Neil Two.epub". Under another name the book would be listed as
  // not downloaded.
  const book = `${STORAGE}epubtemp/${folder}`;
  phone.files.write(
    `${book}/META-INF/container.xml`,
    `<container><rootfile full-path="${packagePath}"/></container>`,
  );
  // The prefix "dc" has to be declared or the package wouldn't parse. Its address doesn't matter,
  // since titles and authors are looked up by local name in any namespace.
  phone.files.write(`${book}/${packagePath}`, `<package xmlns:dc="urn:dc">${metadata}</package>`);
  // Empty files are enough, because covers are chosen by name and folder alone.
  for (const file of files) phone.files.write(`${book}/${file}`, '');
}

/**
 * Each entry is the whole argument list of one call, hence the double brackets in the
 * expectations.
 */
const asked = (phone: Phone, name: string) =>
  phone.calls.filter((one) => one.name === name).map(({ args }) => args);
const pictures = () => seen('.e-readerimage img').map((image) => image.getAttribute('src'));

test('The list: its order, names and pictures, and what a tap opens', async () => {
  // Names and pictures belong to addresses by position, so the fifth book, whose name is "NULL",
  // and the last three, which have none, show their addresses. The fourth name is never seen,
  // because that book is unpacked and brings its own title.
  const phone = phoneWith(
    "x/a.epub,x/1.doc,x/my%20b.pdf,x/O'Neil%20Two.epub,x/c.pdf,x/2.EPUB,x/100%.epub,x/d.epub,x/out.epub",
    '<ereadername>A|One|B|Unused|NULL|Two</ereadername><ereaderIcon>null|own.png</ereaderIcon><enablePdfThirdparty> YES </enablePdfThirdparty>',
  );
  // The escaped title becomes text that looks like markup and has to be shown as such. The empty
  // creator makes the contributor the author.
  const title = '<dc:title>&lt;img src=x></dc:title><dc:creator/><dc:contributor>Kim</dc:contributor>';
  // The package lies in "a/b", so pictures are looked for from there. The cover beside it wins
  // over the one in "images", "x.png" lacks the word "cover", and the "#" has to be escaped or the
  // rest of the path would be read as a fragment.
  unpack(phone, "O'Neil Two.epub", 'a/b/c.opf', title, 'a/b/images/1.png', 'a/b/x.png', 'a/b/cover#1.jpg');
  unpack(phone, 'd.epub', 'c.opf', '<dc:title>D</dc:title><dc:creator>Lee</dc:creator>');
  // This package path leads out of the book's folder, so it is skipped. No item is left, and the
  // book stands among those still to be downloaded.
  unpack(phone, 'out.epub', '../d.epub/stolen.opf', '<dc:title>Out</dc:title>');
  // A PDF book's file name loses its "%20": "my%20b.pdf" is found as "myb.pdf".
  phone.files.write(`${STORAGE}epubtemp/myb.pdf`, '');
  await getEReaderData(0);
  // Counted from 0, the unpacked books 3 and 7 come first, then the PDF books 2 and 4, both in the
  // owner's order. The online books 5 and 1 and the missing ones 8, 6 and 0 follow in reverse.
  expect(wordsOf('.book_name')).toEqual([
    '<img src=x>',
    'D',
    'B',
    'x/c.pdf',
    'Two',
    'One',
    'x/out.epub',
    'x/100%.epub',
    'A',
  ]);
  expect(pictures()).toEqual([
    `${STORAGE}epubtemp/O'Neil Two.epub/a/b/cover%231.jpg`,
    ...['epup1', 'pdf1', 'pdf', 'pdf1'].map((name) => `images/${name}.png`),
    'own.png',
    ...Array(3).fill('images/epup.png'),
  ]);
  expect(isBusy()).toBe(false);

  // One card of each kind that opens without a download: an unpacked EPUB book, a PDF book on the
  // device and an online book.
  for (const position of [0, 2, 4]) seen('.card')[position]?.click();
  // The viewer gets "++++" for the space. `openEpub` turns it back to find the author by folder,
  // so "Kim" appears even if the other book's author was stored last.
  const key = "O'Neil++++Two.epub";
  expect(asked(phone, 'EbookViewer')).toEqual([
    [{ url: `/storage/sdcard0/Downloads/${key}`, info: key, authorname: 'Kim', title: key }],
  ]);
  expect(asked(phone, 'goToPdfReader')).toEqual([['/storage/sdcard0//epubtemp/myb.pdf', 'YES']]);
  // Endings are compared with their case, so "2.EPUB" counts as an online book and goes to the
  // viewer by its address.
  expect(asked(phone, 'EbookPdfViewer')).toEqual([[{ url: 'x/2.EPUB' }]]);
});

test('A book that appears late leaves the others under the finger', async () => {
  const phone = phoneWith('x/1.doc,x/d.epub');
  unpack(phone, 'd.epub', 'c.opf', '<dc:title>D</dc:title>');
  // Not awaited: the online book is added before any check, while the unpacked one takes at least
  // the second that `authername` pauses.
  const listed = getEReaderData(0);
  await until('the first book', () => seen('.card').length > 0);
  const first = seen('.card').pop();
  await listed;
  // "D" is put in above the first card. That card is still connected only if the list wasn't drawn
  // anew.
  expect([wordsOf('.book_name'), first?.isConnected]).toEqual([['D', 'x/1.doc'], true]);
});

test('A book is downloaded once, unpacked, opened, and then listed with its own title and cover', async () => {
  const phone = phoneWith('~my%20book.epub');
  await getEReaderData(0);
  seen('.card')[0]?.click();
  // The second tap comes while the first download is under way, and `sendOnce` has to keep it from
  // starting another.
  seen('.card')[0]?.click();
  await until('the viewer', () => asked(phone, 'EbookViewer').length > 0);
  expect(asked(phone, 'DownloadUnzip')).toEqual([
    [{ url: `${STORAGE}Downloads/my book.epub`, info: 'my book.epub' }],
  ]);
  seen('.card')[0]?.click();
  // The file is there now, so the third tap opens the viewer within the click and adds no request.
  expect([asked(phone, 'EbookViewer').length, phone.received().length]).toEqual([2, 1]);
  await getEReaderData(0);
  expect(wordsOf('.card')).toEqual(['Harbour MorningsMara Bellini']);
  expect(pictures()[0]).toMatch(/OEBPS\/images\/cover.png$/);
});

test.each(['pdf', 'epub'])(
  'Two %s books of one file name are both read, also after the list has changed',
  async (kind) => {
    const [english, arabic] = [`~en/my%20guide.${kind}`, `~ar/my%20guide.${kind}`];
    const phone = phoneWith(`${english},${arabic}`);
    // Brings the calls to both viewers into one list of paths, so that the same steps serve PDF
    // and EPUB books.
    const opened = () => [
      ...asked(phone, 'goToPdfReader').map(([path]) => String(path).replaceAll('//', '/')),
      ...asked(phone, 'EbookViewer').map(([book]) => (book as { url: string }).url),
    ];
    const read = async (position: number) => {
      const before = opened().length;
      seen('.card')[position]?.click();
      await until('the viewer', () => opened().length > before);
    };
    await getEReaderData(0);
    await read(0);
    await read(1);
    const files = opened().map((file) => file.replace('file:///', '/'));
    // One of the two keeps the usual name, without spaces for a PDF book and with them for an EPUB
    // book. The other gets a mark before the ending.
    const usual = `/storage/sdcard0/${kind === 'pdf' ? 'epubtemp/myguide.pdf' : 'Downloads/my guide.epub'}`;
    expect([new Set(files).size, files.includes(usual)]).toEqual([2, true]);
    // Now the other book is the first of its name. Only the record of stored files can still tell
    // which file belongs to which address.
    library.books.reverse();
    await gotFSFromSDCard(library.root);
    await read(0);
    await read(1);
    const again = opened().slice(2);
    expect(again.map((file) => file.replaceAll('++++', ' ')).sort()).toEqual(files.sort());
    expect(phone.received()).toHaveLength(2);
  },
);

test("A failed download is told and leaves no book; some apps' PDF books go to the other viewer", async () => {
  const phone = phoneWith('~a%20b.pdf');
  persistent.set('applicationID', '7');
  settings.pdfViewerApps = ['7'];
  // The settings object is shared by the tests, so the entry has to go again.
  onTestFinished(() => void settings.pdfViewerApps.pop());
  await getEReaderData(0);
  phone.plan({ method: 'books/a%20b.pdf', status: 404 });
  seen('.card')[0]?.click();
  await until('the alert', () => phone.dialogs()[0]?.includes('NO INTERNET CONNECTION'));
  // Were a broken file left under the book's name, this tap would open it. It has to download the
  // book anew instead.
  seen('.card')[0]?.click();
  await until('the viewer', () => asked(phone, 'EbookPdfViewer').length > 0);
  expect(asked(phone, 'EbookPdfViewer')).toEqual([[{ url: '/storage/sdcard0/epubtemp/ab.pdf' }]]);
});

test('A book is asked for by the address that its owner wrote', async () => {
  // Decoded, "%23" and "%2F" would become "#" and "/" and name another file, so they are sent as
  // written. In the second address the spaces are escaped and the lone "%" stays.
  const phone = phoneWith('~C%23%20Basics%2B%2F1.pdf,~my book 100%.pdf');
  await getEReaderData(0);
  for (const book of seen('.card')) book.click();
  await until('both', () => phone.received().length > 1);
  expect(phone.received().map(({ method }) => method)).toEqual([
    'books/C%23%20Basics%2B%2F1.pdf',
    'books/my%20book%20100%.pdf',
  ]);
});

test('No overlay stays without a section or without a file system', async () => {
  const phone = phoneWith('');
  await getEReaderData(3);
  expect([seen('.library').length, seen('.card'), isBusy()]).toEqual([1, [], false]);
  // Without the plugin no file system opens, so the page's mark is removed and the overlay hidden.
  delete phone.plugins.Files;
  await getEReaderData(0);
  expect([isBusy(), session.get('ereaderPage')]).toEqual([false, null]);
});

test('The back key waits for a download that is marked as running', async () => {
  const phone = phoneWith('');
  await getEReaderData(0);
  session.set('ereaderDownload', 'true');
  call('onBackKeyDown');
  // The level is still 1, so the key has told the reader about the download and not left the page.
  expect([session.get('pageLevel'), phone.dialogs()]).toEqual([
    '1',
    [expect.stringContaining('in progress')],
  ]);
});
