import { describe, expect, test, vi } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { loadStyles, startPhone, until } from '../../test/phone';
import { pressedButton } from '../platform/dialogs';
import { all, byId } from '../platform/elements';
import { type Content, html, raw, tap } from '../platform/markup';
import { activePage, addHeaderBar } from '../platform/pages';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { headerBar } from '../shell/header/headerBar';
import { headerButtons } from '../shell/header/headerButtons';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { holderOf } from '../shell/navigation/screens';
import { showEcomMenu } from '../shell/pageHelpers';
import * as ui from '.';

/**
 * The style sheets are awaited here, so that whatever a test draws afterwards is laid out at once.
 * `settings` replaces single values of the small definition.
 */
async function start(settings: Record<string, string> = {}) {
  const phone = startPhone({ definition: smallDefinition(settings) });
  await loadStyles('structure', 'newUiCSS', 'appTheme');
  return phone;
}
const draw = (content: Content, level = 1) => appendHtml(html`${content}`, holderOf(level), level);
/**
 * The cast hides that there may be no match: a wrong selector gives undefined and fails only where
 * the element is used.
 */
const one = (selector: string) => all(selector)[0] as HTMLElement;
/**
 * An element that isn't displayed has no rectangles, so this tells hidden from shown even while
 * both are in the document. One shown match is enough.
 */
const isSeen = (selector: string) => all(selector).some((element) => element.getClientRects().length > 0);
/**
 * The returned array goes on filling: each `openCall` adds its first argument, in the order of the
 * taps.
 */
const calls = () => {
  const heard: string[] = [];
  vi.stubGlobal('openCall', (name: string) => heard.push(name));
  return heard;
};

test('A tap on a button within a row is not the row’s', async () => {
  await start();
  const heard = calls();
  const end = ui.iconButton({ icon: 'icon-trash', label: 'Remove', tap: tap('openCall', 'button') });
  draw(ui.row({ title: 'Tea', end, tap: tap('openCall', 'row') }));
  // The click rises from the icon through the button to the row around it. Were the row to answer
  // too, `heard` would hold three names, not two.
  one('.icon-trash').click();
  one('.ui-row-title').click();
  expect(heard).toEqual(['button', 'row']);
});

test('Fields give back exactly what they were drawn with', async () => {
  await start();
  // Each piece breaks careless markup: a parser drops a line break right after `<textarea>`, the
  // quote and the closing tag would end the field early, and `&amp;` would come back as `&` unless
  // escaped once more.
  const odd = '\n"></textarea><b>&amp;';
  draw([
    ui.field({ id: 'long', label: 'Note', type: 'textarea', value: odd }),
    ui.field({ id: 'none', label: 'Name', value: null }),
    ui.selectField({ id: 'size', label: 'Size', options: ['S', { value: 2, label: 'M' }], value: '2' }),
  ]);
  // The option's value is the number 2 and the chosen one the text '2'; they have to match. A null
  // value gives an empty field, not the word "null".
  expect(['long', 'none', 'size'].map((id) => byId<HTMLInputElement>(id)?.value)).toEqual([odd, '', '2']);
});

describe('Header bars', () => {
  test('A module’s bar takes the place of the app’s for as long as its screen is shown', async () => {
    await start({ headerBarTitle: 'Café' });
    addHeaderBar(headerBar({ suffix: '', title: 'App' }));
    draw('A plain page');
    draw(ui.moduleHeader({ classes: 'shop', end: ui.cartButton({}) }), 2);
    ui.dressModuleHeaders('.shop');
    await until('the end of the page change', () => !isSeen('header.bar'));
    expect(one('.shop h1').textContent).toBe('Café');
    const badges = [3, 120, null].map((count) => {
      ui.setHeaderCounts('.shop', count);
      return isSeen('.subValue') && one('.subValue').textContent;
    });
    // Counts above 99 are cut to "99+". For null the badge isn't seen, so `&&` hands on false in
    // place of a text.
    expect(badges).toEqual(['3', '99+', false]);
    onBackKeyDown();
    await until('the app’s bar', () => isSeen('header.bar'));
  });

  test.each([
    { logo: false, mainback: false, reload: true },
    { logo: false, mainback: true, reload: false },
    { logo: true, mainback: true, reload: true },
  ])('The title stands in the middle with %o', async (buttons) => {
    await start();
    addHeaderBar(headerBar({ suffix: '', title: 'App' }));
    headerButtons(buttons);
    const { left, right } = one('header.bar h1').getBoundingClientRect();
    // In a page that begins at 0, a centred box has as much room before it as behind it, so its
    // edges add up to the width: from 100 to 260 in 360 pixels gives 360.
    expect(left + right).toBeCloseTo(document.body.clientWidth);
  });
});

describe('A side menu', () => {
  const entries = [{ label: 'Orders', tap: tap('openCall', 'orders') }];

  // Each row holds a way to close the menu and the operations that may run with it. Only the entry
  // has one, and closing must not swallow it.
  test.each<[string, () => void, string[]]>([
    ['an entry', () => one('.ui-menu-entry').click(), ['orders']],
    ['a tap beside it', () => one('.ui-menu').click(), []],
    ['its button', () => one('.ui-menu .close').click(), []],
    ['the back key', () => onBackKeyDown(), []],
    ['another screen', () => draw('Next', 2), []],
  ])('is closed by %s', async (_, act, expected) => {
    await start();
    const heard = calls();
    draw('Shop', 2);
    ui.showSideMenu({ entries });
    // The second call has to replace the first menu; otherwise two would be counted below.
    ui.showSideMenu({ entries });
    expect([all('.ui-menu').length, isSeen('.ui-menu')]).toEqual([1, true]);
    act();
    // The level stays '2' because the back key is used up by the menu and doesn't also leave the
    // screen.
    expect([isSeen('.ui-menu'), heard, session.get('pageLevel')]).toEqual([false, expected, '2']);
  });

  // Both menus are in the document at once, on levels 1 and 2, so the class alone doesn't tell
  // which one to open.
  test('opens on the shown screen, not on one that was left', async () => {
    await start();
    draw(ui.sideMenu({ id: 'left', classes: 'sub-menu', entries }));
    draw(ui.sideMenu({ id: 'shown', classes: 'sub-menu', entries }), 2);
    showEcomMenu();
    expect(all('.ui-menu:not([hidden])').map(({ id }) => id)).toEqual(['shown']);
  });
});

test.each(['ltr', 'rtl'])('Tabs and panes follow each other, %s', async (direction) => {
  await start();
  document.body.dir = direction;
  draw(ui.panes(['A', 'B', 'C'].map((label) => ({ label, content: label }))));
  const shown: (string | null)[] = [];
  // `shown` hears the pane at the start too: B from `start: 1`, then A from the tap, then C from
  // `moveTo(2)`.
  const moveTo = ui.startPanes(activePage(), { start: 1, shown: (_, pane) => shown.push(pane.textContent) });
  one('[role="tab"]').click();
  moveTo(2);
  expect([shown, one('[aria-selected="true"]').textContent]).toEqual([['B', 'A', 'C'], 'C']);
  await until('the last pane', () => Math.abs(one('.ui-pane:last-child').getBoundingClientRect().left) < 1);
  document.body.removeAttribute('dir');
});

test.each(['ltr', 'rtl'] as const)(
  'A tab that is wider than its strip shows how it begins, %s',
  async (direction) => {
    await start();
    document.body.dir = direction;
    draw(ui.tabs(['A', 'Harbour breakfast '.repeat(20), 'C'].map((label) => ({ label }))));
    const tab = all('[role="tab"]')[1] as HTMLElement;
    tab.click();
    // A text begins at the left edge or, from right to left, at the right one. `markTab` scrolls
    // smoothly, so the distance shrinks to nothing only after a while.
    const edge = direction === 'ltr' ? 'left' : 'right';
    const away = () => tab.getBoundingClientRect()[edge] - one('.ui-tabs').getBoundingClientRect()[edge];
    await until('its beginning', () => Math.abs(away()) < 2);
    document.body.removeAttribute('dir');
  },
);

test('A short list goes on loading, waits for a tap after a failure, and ends with its last part', async () => {
  await start();
  draw(html`<div id="list"></div>`);
  // The first part says that more follows, the second fails, and the third is the last.
  const more = vi
    .fn<() => Promise<boolean>>()
    .mockResolvedValueOnce(true)
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(false);
  ui.loadMoreAtEnd(byId('list'), more);
  await until('the button', () => isSeen('.ui-more button'));
  // The short list asked for its second part without any scrolling. After the failure nothing is
  // asked again until the tap, which makes the third call.
  expect(more).toHaveBeenCalledTimes(2);
  one('.ui-more button').click();
  await until('the end', () => !isSeen('.ui-more'));
  expect(more).toHaveBeenCalledTimes(3);
});

test.each([
  ['Camera', true, 'a.png'],
  ['Gallery', false, 'a.png'],
  ['Cancel', undefined, undefined],
])('The answer %s to the question for a picture', async (answer, fromCamera, name) => {
  const phone = await start();
  let asked: boolean | undefined;
  // Stands in for the system's file dialog: it notes whether the camera was asked for, puts one
  // file into the input and reports the change. `files` takes only a `FileList`, hence the
  // `DataTransfer`. After "Cancel" it is never reached, and `asked` stays undefined.
  const chooser = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (
    this: HTMLInputElement,
  ) {
    asked = this.hasAttribute('capture');
    const chosen = new DataTransfer();
    chosen.items.add(new File(['x'], 'a.png'));
    this.files = chosen.files;
    this.dispatchEvent(new Event('change'));
  });
  const picked = pressedButton('From where?', '', 'Camera,Gallery,Cancel').then(ui.pictureFrom);
  phone.press(answer);
  expect([(await picked)?.file.name, asked]).toEqual([name, fromCamera]);
  chooser.mockRestore();
});

test('A name in a row takes two lines; a tap shows the rest, unless it is the row’s', async () => {
  await start();
  const heard = calls();
  const title = 'Harbour '.repeat(900);
  draw([ui.row({ title }), ui.row({ title, tap: tap('openCall', 'row') })]);
  const [name, other] = all('.ui-row-title') as [HTMLElement, HTMLElement];
  // The role is set only once the name has been measured and found to be cut; a click before that
  // would unfold nothing.
  await until('the names are measured', () => name.role === 'button');
  const folded = name.clientHeight;
  name.click();
  other.click();
  expect([folded < 60, name.clientHeight > 1000, other.clientHeight, other.role, heard]).toEqual([
    true,
    true,
    folded,
    null,
    ['row'],
  ]);
});

// What counts is the height on the screen, not the number of letters: 144 large letters in a
// narrow box are cut, while 240 in a wide one are not.
test.each([
  ['many empty lines', `x${'\n'.repeat(9000)}y`, '', 'Enter', true],
  ['few letters that the phone shows large', 'Fine. '.repeat(24), 'font-size:200%;width:200px', ' ', true],
  ['many letters that find room', 'Fine. '.repeat(40), 'width:2000px', 'Enter', false],
])(
  'In a list a text takes eight lines at most, and what is cut opens: %s',
  async (_, words, style, key, isCut) => {
    await start();
    draw(html`<div style="${style}">${ui.foldedText(words)}</div>${ui.foldedText('Short')}`);
    const [text, short] = all('.ui-folded') as [HTMLElement, HTMLElement];
    await until('the texts are measured', () => text.matches('[role=button][aria-expanded=false]') === isCut);
    const folded = text.clientHeight;
    // Eight lines at double size are about as high as sixteen plain ones, so twenty leaves some
    // room for spacing.
    expect(folded).toBeLessThan(20 * short.clientHeight);
    text.focus();
    text.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
    expect([text.clientHeight > folded, text.tabIndex, short.role]).toEqual([isCut, isCut ? 0 : -1, null]);
  },
);

// The tags are left open, so the text lands in the innermost element, which is also the last one
// in the document's order.
test.each([
  ['a title', '<div class="ui-row"><p class="ui-folded ui-clamp">'],
  ['the first headline of the news', '<div class="ui-pane"><ul class="news-list"><li><h4 class="ui-clamp">'],
  ['a name in the icon grid', '<div class="app_navigation_matrix"><a><span>'],
  ['a name below an icon', '<div class="app_navigation_matrix rounded-option"><a><span>'],
])(
  'Where a text is cut, Arabic letters are whole, and nothing of the next line shows: %s',
  async (_, place) => {
    await start();
    await loadStyles('appPages');
    draw(html`<div dir="rtl" style="width:100px">${raw(place)}${'أخبار نادي '.repeat(40)}</div>`);
    const text = all('[dir=rtl] *').at(-1) as HTMLElement;
    const style = getComputedStyle(text);
    const [size, line, top] = [style.fontSize, style.lineHeight, style.paddingTop].map(Number.parseFloat) as [
      number,
      number,
      number,
    ];
    // With a phone's fonts, a baseline lies 0.35 em below the middle of its line. Letters reach from 0.9 em above it to
    // 0.45 em below.
    const baseline = top + (Number(style.webkitLineClamp) - 0.5) * line + 0.35 * size;
    // With letters of 16 pixels, lines of 24, two lines and no padding, the baseline lies at 1.5 ×
    // 24 + 5.6 = 41.6. The box must then end between 7.2 and 9.6 pixels below it: under the last
    // line's tails, above the next line's tops.
    const shown = text.getBoundingClientRect().height - baseline;
    expect(text.scrollHeight).toBeGreaterThan(text.clientHeight);
    expect(shown).toBeGreaterThan(0.45 * size);
    expect(shown).toBeLessThan(line - 0.9 * size);
  },
);
