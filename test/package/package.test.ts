import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { strFromU8, strToU8 } from 'fflate';
import type { FrameLocator } from 'playwright';
import { expect, onTestFinished, test } from 'vitest';
import { bookFiles, zipped } from '../../preview/rooms/reading/library/book';
import { arabic, english } from '../../preview/rooms/reading/library/story';
import { extraScripts } from '../../src/start/extraScripts';
import { type PhoneOptions, startBuiltPhone, usePhones } from './phone/builtPhone';

/**
 * Has to run while the file loads, because it registers the hooks that open and close the browser.
 * It returns a getter, since the browser doesn't exist until the first hook has run.
 */
const browser = usePhones();

// The name is not passed to the phone: `startPageOf` derives it from layout and language, so
// `slidemenu` with `sa` has to end up at `index4.html`.
test.each([
  ['index', 'bottom', 'en', 'ltr'],
  ['index2', 'slidemenu', 'en', 'ltr'],
  ['index3', 'bottom', 'sa', 'rtl'],
  ['index4', 'slidemenu', 'sa', 'rtl'],
])('%s starts from a file and opens the first page', async (name, layout, lang, direction) => {
  const phone = await started({ changes: { layout, lang } });
  const { page } = phone;
  await page.locator('#page2.shown h1').waitFor();
  expect(page.url()).toContain(`/${name}.html`);
  expect((await phone.hostCalls()).map((call) => call.name)).toContain('removeWebSite:');
  expect(await page.evaluate(() => getComputedStyle(document.body).direction)).toBe(direction);
  expect(phone.errors).toEqual([]);
});

/**
 * Works only inside a running test, which `onTestFinished` needs. `close` can be handed over bare
 * because it uses the `phone` variable and not `this`.
 */
async function started(options?: PhoneOptions) {
  const phone = await startBuiltPhone(options);
  onTestFinished(phone.close);
  return phone;
}

test.each(Object.values(extraScripts))(
  '$file loads after the runtime and brings operations',
  async ({ file }) => {
    const { page, errors } = await started();
    // The set stays in the page behind a handle, so functions are compared by identity. A script
    // that puts a new function under an existing name therefore counts as bringing one.
    const before = await page.evaluateHandle(() => new Set(Object.values(window)));
    await page.addScriptTag({ url: `js/${file}` });
    const brought = await before.evaluate(
      (known) =>
        Object.values(window).filter((value) => typeof value === 'function' && !known.has(value)).length,
    );
    expect(errors).toEqual([]);
    expect(brought).toBeGreaterThan(0);
  },
);

test('An extra script takes over from the running page, and works on its state', async () => {
  const { page, errors } = await started();
  await page.addScriptTag({ url: 'js/older/textpage.js' });
  await page.evaluate(() => {
    // With the holder emptied, a heading found below can only have been drawn after this point.
    document.getElementById('contentHolder')?.replaceChildren();
    Reflect.get(window, 'gettextpage')(0);
  });
  expect(await page.locator('#contentHolder h1').textContent()).not.toBe('');
  expect(errors).toEqual([]);
});

/** The demo's book with a script and links in it. */
function linkedBook(): Record<string, Uint8Array> {
  // The first line of a chapter serves as its heading, so the second chapter's `title` is split
  // off and kept in front of the inserted links.
  const [first = [], ...rest] = english.chapters;
  // Both the script and the failing picture would call the `toaster1` that `reading` sets up, and
  // so leave an extra "closed" in `told`.
  const script = '<script>parent.toaster1.close()</script><img src="x" onerror="parent.toaster1.close()"/>';
  const links = [
    '<a href="https://x.example/chapter3.xhtml">A link to a website</a>',
    '<a href="./chapter3.xhtml#end">Noon</a>',
  ];
  const [[title = '', ...second] = [], third = []] = rest;
  return bookFiles({
    ...english,
    chapters: [
      [...first, script],
      [title, ...links, ...second],
      [...third, '<span id="end"/>'],
    ],
  });
}

/** Writes a book as a file, or as the folder that a host unpacks it to; its address. */
function bookOnDisk(form: 'file' | 'folder', files: Record<string, Uint8Array>): string {
  // The space in the name makes the address contain `%20`, so the reading page has to cope with an
  // encoded path.
  const book = join(mkdtempSync(join(tmpdir(), 'quorvel-')), 'my book.epub');
  onTestFinished(() => rmSync(dirname(book), { recursive: true }));
  // The file form has one entry, the whole archive; the folder form has one for each file of the
  // book.
  for (const [path, content] of Object.entries(form === 'file' ? { '': zipped(files) } : files)) {
    // `writeFileSync` makes no folders, so the parent comes first. With `recursive`, a parent that
    // is already there is no error.
    mkdirSync(dirname(join(book, path)), { recursive: true });
    writeFileSync(join(book, path), content);
  }
  return pathToFileURL(book).href;
}

async function reading(address: string) {
  const page = await browser().newPage({ viewport: { width: 360, height: 640 } });
  const told: string[] = [];
  // This and the init script must be in place before `goto`, as the page may use them while it
  // loads. Calls reach `told` asynchronously, which is why tests poll it.
  await page.exposeFunction('tell', (text: string) => told.push(text));
  await page.addInitScript('window.toaster1 = { close: () => tell("closed"), tableofContent: tell }');
  await page.goto(
    `${pathToFileURL('dist/www').href}/epub/epubload.html?bookpath=${address}&appname=My%20كتاب%2C=1`,
  );
  // Fixes how the name is read from the address: `%20` becomes a space, `%2C` stays as written,
  // and the part from the next `=` on is dropped. Waiting for it also shows that the page has
  // started.
  await page.getByRole('heading', { name: 'My كتاب%2C', exact: true }).waitFor();
  return { page, told, book: page.frameLocator('#area iframe') };
}

test.each(['file', 'folder'] as const)('The reading page opens a book from a %s', async (form) => {
  const { page, told, book } = await reading(bookOnDisk(form, linkedBook()));
  const heading = () => book.locator('h1').textContent();
  // The box is measured from the browser's viewport, not from the book's frame, so it moves as
  // pages turn.
  const headingPlace = async () => (await book.locator('h1').boundingBox())?.x;
  const patiently = { timeout: 20_000 };
  expect([await heading(), await headingPlace()]).toEqual(['Four o’clock', 40]);

  await page.mouse.click(350, 300);
  // One page further on, the heading lies 360 pixels to the left, at -320.
  await expect.poll(headingPlace, patiently).toBe(40 - 360);
  await page.getByLabel('Larger').click();
  expect(await book.locator('body').evaluate((body) => body.style.fontSize)).toBe('1.1em');

  await page.getByLabel('Contents').click();
  // Exactly one message: had the book's script or picture handler run, "closed" would be in the
  // list as well.
  await expect.poll(() => told.length, patiently).toBe(1);
  const [, second] = JSON.parse(told[0] ?? '');
  expect(second).toMatchObject({ id: 'chapter2', href: 'chapter2.xhtml', parent: 'toc', subitems: false });
  // Element steps in such an address are even numbers, so `/4` is the second entry of the reading
  // order.
  expect(second.cfi).toMatch(/^epubcfi\(\/6\/4/);
  await page.evaluate(`loadChapter('${second.href}')`);
  await expect.poll(heading, patiently).toBe('The early ferry');
  const tapOnLink = async (name: string) => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await book.getByText(name).boundingBox()) ?? {};
    // Taps two pixels inside the right end of the link, at half its height.
    await page.mouse.click(x + width - 2, y + height / 2);
  };
  // The link to a website must leave the chapter in place, or the next tap would not find "Noon".
  await tapOnLink('A link to a website');
  await tapOnLink('Noon');
  await expect.poll(heading, patiently).toBe('What is left at noon');
  await page.getByLabel('Back').click();
  // The first message was the contents; after it, only the Back button may have caused one.
  await expect.poll(() => told.slice(1), patiently).toEqual(['closed']);
});

test.each([
  ['its language', 'ar'],
  ['its chapters', 'en'],
])('A book whose package names no direction has that of %s', async (_source, language) => {
  // With `ar` the language still tells the direction. With `en` it would mislead, and only the
  // Arabic chapters are left to go by.
  const files = bookFiles(arabic);
  const description = strFromU8(files['OEBPS/content.opf'] ?? new Uint8Array())
    .replace(/ page-progression-direction="\w+"/, '')
    .replace('<dc:language>ar', `<dc:language>${language}`);
  const { page, book } = await reading(
    bookOnDisk('file', { ...files, 'OEBPS/content.opf': strToU8(description) }),
  );
  const place = async () => (await book.locator('h1').boundingBox())?.x ?? -1;
  const [[first], [second]] = arabic.chapters as [string[], string[]];
  expect(await book.locator('h1').textContent()).toBe(first);
  // A heading without a box gets -1, which rounds down to page -1 and fails here.
  expect(Math.floor((await place()) / 360)).toBe(0);
  // Every poll taps once more at the left edge, which is onward in a book read from right to left.
  // The number of pages in the chapter needn't be known.
  const chapterAfterTaps = async () => {
    await page.mouse.click(10, 300);
    return book.locator('h1').textContent();
  };
  await expect.poll(chapterAfterTaps, { timeout: 20_000, interval: 1000 }).toBe(second);
});

test('Pages turn from a cover outside the reading order, through a chapter without a name space, to one that the package does not list', async () => {
  const files = bookFiles(english);
  const change = (path: string, edit: (text: string) => string) => {
    files[path] = strToU8(edit(strFromU8(files[path] ?? new Uint8Array())));
  };
  // A plain string replaces its first match only, so just the cover leaves the reading order. The
  // last pattern needs a space after `item` and so can't hit an `itemref`.
  change('OEBPS/content.opf', (text) =>
    text
      .replace(/ page-progression-direction="\w+"/, '')
      .replace('<itemref', '<itemref linear="no"')
      .replace(/<item id="chapter3"[^>]*>/, ''),
  );
  change('OEBPS/chapter2.xhtml', (text) => text.replace(/ xmlns(:epub)?="[^"]*"/g, ''));
  const { page, book } = await reading(bookOnDisk('file', files));
  const [[cover = ''], [second = '']] = english.chapters as [string[], string[]];
  // The book opens at its second chapter because the first is marked as not linear; `loadChapter`
  // can still reach that one.
  await book.getByRole('heading', { name: second }).waitFor();
  await page.evaluate("loadChapter('chapter1.xhtml')");
  await book.getByRole('heading', { name: cover }).waitFor();
  const chapterAfterTaps = async () => {
    await page.mouse.click(350, 300);
    // Reads the whole body, because the notice about a missing chapter is looked for as well as a
    // heading.
    return book.locator('body').textContent();
  };
  const patiently = { timeout: 20_000, interval: 1000 };
  await expect.poll(chapterAfterTaps, patiently).toContain(second);
  await expect.poll(chapterAfterTaps, patiently).toContain('missing from the book');
});

/** Each line of the chapter: its page, and where on it the line begins, ends and stands. */
const linesOn = (book: FrameLocator) =>
  book.locator('body').evaluate((body) => {
    const text = new Range();
    text.selectNodeContents(body);
    const lines = Array.from(text.getClientRects()).filter(({ width }) => width > 0);
    return lines.map(({ left, right, bottom }) => {
      // The frame is as wide as all its pages together, so a line at 400 is on page 1, at 40.
      // `right` counts from the same page: a line from 350 to 380 keeps 380 and shows up as too
      // wide.
      const page = Math.floor(left / 360);
      return { page, left: left - 360 * page, right: right - 360 * page, bottom };
    });
  });

test('A long chapter that measures by the screen has all its lines within its margins, and no empty page', async () => {
  const story = Array<string[]>(8).fill(english.chapters.flat()).flat();
  const files = bookFiles({ ...english, chapters: [['Long', ...story]] });
  const chapter = strFromU8(files['OEBPS/chapter1.xhtml'] ?? new Uint8Array());
  // These rules go wrong if they are measured by the frame rather than the screen. On 360 pixels,
  // `4.5vw` is 16.2px, but in a frame of ten pages it would be 162px, and the `min-width:600px`
  // rule would apply too. The import checks that nested sheets are handled alike.
  const sheets = {
    'book.css': `@import "own.css";@namespace epub "http://www.idpf.org/2007/ops";
[epub|type]{width:auto!important}html{padding:5%;max-width:80%}body{width:80%!important;min-height:120vh}
@media (min-width:600px){p{font-size:40px}}`,
    'own.css': 'h1,p{margin:0 5vw;font-size:4.5vw}',
  };
  for (const [name, sheet] of Object.entries(sheets)) files[`OEBPS/${name}`] = strToU8(sheet);
  files['OEBPS/chapter1.xhtml'] = strToU8(
    chapter.replace('</head>', '<link rel="stylesheet" href="book.css"/></head>'),
  );
  const { page, book } = await reading(bookOnDisk('folder', files));
  const outside = async () => {
    const lines = await linesOn(book);
    const pages = (await page.locator('#area iframe').evaluate((frame) => frame.clientWidth)) / 360;
    // Pages count from 0, so with ten pages the last line must be on page 9; otherwise the chapter
    // ends in an empty page.
    expect(lines.at(-1)?.page).toBe(pages - 1);
    return lines.filter(({ left, right }) => left < 57 || right > 303);
  };
  expect(await outside()).toEqual([]);
  await page.getByLabel('Larger').click();
  await expect.poll(outside).toEqual([]);
});

/** Boxes in which words would be cut off, left below the page, or printed over others. */
const BOXES = [
  'overflow:auto!important;max-height:300px',
  'overflow:hidden;height:100%',
  'height:200px',
  'display:inline-block',
  'min-width:600px!important',
  'white-space:nowrap',
  'white-space:pre',
];

/** Boxes that are high enough for what the book shows in them. */
const KEPT = [
  '<div class="kept" style="height:50px;overflow:hidden"><img src="images/cover.png"/><i style="position:absolute;left:40px">The harbour at four o’clock</i></div>',
  '<div class="kept" style="overflow:hidden"><b style="float:left;height:50px">The harbour at four o’clock</b></div>',
  '<div class="kept" style="height:50px;font-size:50px;line-height:2">A</div>',
];

test.each([english, arabic])(
  'Every word stands on a page once, whatever box it is in: $language',
  async (story) => {
    const words = story.chapters.flat().join(' ');
    // Each style is tried twice, once from the style sheet through a class and once from the
    // `style` attribute.
    const boxes = BOXES.map(
      (style, n) => `<div class="box${n}">${words}</div><div style="${style}">${words}</div>`,
    );
    // `nowrap` on the inner element would fold the line break into a space, yet the listing must
    // keep its two lines.
    const listing = '<pre><code style="white-space:nowrap">one\ntwo</code></pre>';
    const files = bookFiles({ ...story, chapters: [['Boxes', ...KEPT, listing, ...boxes]] });
    const sheet = BOXES.map((style, n) => `.box${n}{${style}}`).join('');
    const chapter = strFromU8(files['OEBPS/chapter1.xhtml'] ?? new Uint8Array());
    files['OEBPS/chapter1.xhtml'] = strToU8(
      chapter.replace('</head>', `<style>@media screen{${sheet}}</style></head>`),
    );
    const { book } = await reading(bookOnDisk('file', files));
    const lines = await linesOn(book);
    // 538 is the height of the frame on this screen, 640 less the 102 around it.
    expect(lines.filter(({ left, right, bottom }) => left < 30 || right > 330 || bottom > 538)).toEqual([]);
    // Turns the first and last line of each box into one number that grows in reading order: two
    // pages after the first, at 120 from the top, gives 2120. The distance is absolute because
    // Arabic pages run to the left. `first` is passed in, as the function runs in the page and
    // can't see the test's variables.
    const ends = await book.locator('div:not(.kept)').evaluateAll((divs, first) => {
      const text = new Range();
      return divs.flatMap((div) => {
        text.selectNodeContents(div);
        const rects = Array.from(text.getClientRects());
        return [rects[0], rects.at(-1)].map(
          ({ left = 0, top = 0 } = {} as DOMRect) => 1000 * Math.abs(Math.floor(left / 360) - first) + top,
        );
      });
    }, lines[0]?.page ?? 0);
    // Boxes printed over each other, or out of order, would break the rising sequence. The copy is
    // needed because `sort` works in place.
    expect(ends).toEqual([...ends].sort((a, b) => a - b));
    const heights = await book.locator('.kept').evaluateAll((kept) => kept.map((box) => box.clientHeight));
    expect(heights).toEqual([50, 50, 50]);
    expect(await book.locator('code').innerText()).toBe('one\ntwo');
  },
);

test('What is wider than a page stays on it, a table keeps its words whole, and letters of a fixed size follow the reader', async () => {
  const address = `https://${'harbour.'.repeat(12)}example/opening-hours`;
  const row = ['Sourdough', 'Temperature', 'Description', 'Remarks'].map(
    (word) => `<td nowrap="">${word} ${word}</td>`,
  );
  const wide = [
    address,
    `<pre style="white-space:pre">${'bake(loaf); '.repeat(20)}</pre>`,
    `<table><tr>${row.join('')}</tr></table>`,
    `<div style="width:900px">${english.chapters.flat().join(' ')}</div>`,
    '<b style="font-size:14px">Small</b>',
  ];
  const { page, book } = await reading(
    bookOnDisk('file', bookFiles({ ...english, chapters: [['Wide', ...wide]] })),
  );
  const strays = async () =>
    (await linesOn(book)).filter(({ left, right }) => left < 0 || right > 360).length;
  expect(await strays()).toBe(0);
  // Counts the rectangles of the text up to the first space. A word broken over two lines has two,
  // while a cell may still wrap between its words.
  const linesOfFirstWord = await book.locator('td').evaluateAll((cells) =>
    cells.map(({ firstChild }) => {
      const word = new Range();
      word.setStart(firstChild as Text, 0);
      word.setEnd(firstChild as Text, firstChild?.textContent?.indexOf(' ') ?? 0);
      return word.getClientRects().length;
    }),
  );
  expect(linesOfFirstWord).toEqual([1, 1, 1, 1]);
  await page.getByLabel('Larger').click();
  const size = () => book.getByText('Small').evaluate((word) => getComputedStyle(word).fontSize);
  // One step larger is 1.1 times, and 14 × 1.1 = 15.4.
  await expect.poll(size).toBe('15.4px');
  expect(await strays()).toBe(0);
});

test.each(['file', 'folder'] as const)(
  'A passage stays in view at every size and when the phone is turned, in a book from a %s that lacks a chapter',
  async (form) => {
    const story = english.chapters.flat().join(' ');
    // The long text after each mark spreads the marks over different pages, so that a change of
    // size moves them.
    const part = (name: string) => `<b id="${name}">${name}</b> ${story} ${story}`;
    const files = bookFiles({
      ...english,
      chapters: [
        ['One', ...['a', 'b', 'c', 'd', 'e'].map(part)],
        ['Lost'],
        ['Three', ...['f', 'g', 'h'].map(part)],
      ],
    });
    // Only the file goes; the package still lists the chapter.
    delete files['OEBPS/chapter2.xhtml'];
    const { page, book } = await reading(bookOnDisk(form, files));
    const patiently = { timeout: 20_000 };
    // Returns a function, so that each poll measures afresh. A mark without a box gets -1 and
    // counts as not shown.
    const isShown = (name: string) => async () => {
      const { x = -1 } = (await book.locator(`#${name}`).boundingBox()) ?? {};
      return x >= 0 && x < 360;
    };
    const resize = async (label: string, times: number) => {
      for (let n = 0; n < times; n++) await page.getByLabel(label).click();
    };

    await page.evaluate("loadChapter('chapter1.xhtml#d')");
    await expect.poll(isShown('d'), patiently).toBe(true);
    await resize('Larger', 3);
    await expect.poll(isShown('d'), patiently).toBe(true);
    await page.evaluate("loadChapter('chapter3.xhtml#h')");
    await expect.poll(isShown('h'), patiently).toBe(true);
    await resize('Smaller', 2);
    await expect.poll(isShown('h'), patiently).toBe(true);
    for (const [width, height] of [
      [640, 360],
      [360, 640],
    ] as const) {
      await page.setViewportSize({ width, height });
      const frameHeight = () => page.locator('#area iframe').evaluate((frame) => frame.clientHeight);
      // Waits until the frame has its new height, 258 and then 538, since the mark's place would
      // otherwise be read from the layout before the turn.
      await expect.poll(frameHeight, patiently).toBe(height - 102);
      await expect.poll(isShown('h'), patiently).toBe(true);
    }

    await page.evaluate("loadChapter('chapter3.xhtml')");
    await expect.poll(isShown('f'), patiently).toBe(true);
    // Going back from the first page of a chapter leads to the one before, even if that is just
    // the notice. Each step waits for its chapter before the next call.
    await page.evaluate('prePage()');
    await book.getByText('missing from the book').waitFor();
    await page.evaluate('prePage()');
    await book.getByRole('heading', { name: 'One' }).waitFor();
    // A single step forward reaches the notice again, so going back must have landed on the last
    // page of "One" and not on its first.
    await page.evaluate('nextPage()');
    await book.getByText('missing from the book').waitFor();
  },
);
