/*
 * Builds the page of pocket tools from its section of the app definition. The ids and names become
 * rows, followed by the owner's links, and the list is drawn a second later. A page with a single
 * entry may skip the list and open that entry directly. Rows and direct openings reach a tool by
 * the name of its operation, so the bare imports matter: they run modules such as webTools and
 * weather, which register those names. Settings for the tools are left in toolsState before
 * anything opens.
 */
import { openWebPage } from '../pages/openWebPage';
import { elementsIn, textIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { type Markup, tap } from '../platform/markup';
import { call, expose } from '../platform/operations';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { returnImageHtml } from '../shell/look/iconMarkup';
import { pageSection } from '../shell/pageTypes';
import { row } from '../ui';
import './deviceTools';
import './mortgageCalculator';
import './notes/notes';
import { inASecond, toolScreen } from './toolScreen';
import { toolsState } from './toolsState';
import './weather/weather';
import './webTools';

/** By the id in the app definition: the opener, and the element that holds the picture. */
const TOOLS = {
  notes: ['getNotes', 'noteImageUrl'],
  curConverter: ['curConverter', 'curConverterImageUrl'],
  pokevel: ['pokevel', 'pokevelImageUrl'],
  pedometer: ['getPedoMeter', 'pedometerImageUrl'],
  editor: ['openImageEditor', 'editorImageUrl'],
  coloringbook: ['getColoringBook', 'coloringbookImageUrl'],
  camera: ['opencamera', 'cameraImageUrl'],
  geoLocation: ['mapScreen', 'geoImageUrl'],
  soundRecorder: ['soundRecorder', 'recorderImageUrl'],
  mortgageCalculator: ['mortgageCalculator', 'calculatorImageUrl'],
  barcodeScanner: ['barcodeScanner', 'scannerImageUrl'],
  bible: ['bible', 'bibleImageUrl'],
  quran: ['quran', 'quranImageUrl'],
  weather: ['weather', 'weatherImageUrl'],
  scientificCalculator: ['scientificCalculator', 'scientificImageUrl'],
  videoRecorder: ['videoRecorder', 'videoImageUrl'],
  torch: ['torch', 'torchImageUrl'],
} as const;

/**
 * Counts own keys only, so an id such as constructor, which every object inherits, is no tool.
 */
const isTool = (id: string): id is keyof typeof TOOLS => Object.hasOwn(TOOLS, id);

/** As a page's only tool these open without a list. */
const OPEN_AT_ONCE = ['notes', 'pokevel', 'pedometer', 'editor', 'coloringbook', 'weather'];

/** Tools that are a link of the owner's. Each has elements of its own, which hold name and picture. */
const LINK_FAMILIES = ['cricket', 'practo'];

interface Listed {
  id: string;
  name: string;
}

/** The tools page: the pocket tools that the owner has picked. */
export function gettools(indexval: number): void {
  restoreLanguage();
  askForPosition();
  const section = pageSection('tools', indexval);
  const tools = listedIn(section);
  const links = LINK_FAMILIES.flatMap((family) => elementsIn(section, family));
  // Counted after the link families have left the ids: the id cricket with one cricket element
  // makes 0 + 1, a single entry. Unknown ids do count.
  const isSingle = tools.length + links.length === 1;
  // Has to come before the single tool is opened below, since that one may read these values at
  // once.
  toolsState.weatherType = textIn(section, 'weatherType');
  toolsState.editorClientId = textIn(section, 'editorClientId');
  toolsState.editorClientSecret = textIn(section, 'editorClientSecret');
  if (isSingle) {
    session.set('singlePage', 'true');
    if (links[0]) return openWebPage(textIn(links[0], 'link'));
    // Without a link the single entry must be a tool, so the empty id is there only for the type.
    if (openAtOnce(tools[0]?.id ?? '')) return;
  }
  const rows = [...tools.map((tool) => toolRow(section, tool, isSingle)), ...links.map(linkRow)];
  // The rows are made now but drawn after the second, so the screen before stays until then.
  inASecond(() => appendHtml(toolScreen('page-text', rows), '', 1));
}

/**
 * A host that lacks the method makes the call throw. That is only logged, as the other tools work
 * without a position.
 */
function askForPosition(): void {
  try {
    toaster.getLatLongTools();
  } catch (error) {
    console.warn(`The host tells no position: ${error}`);
  }
}

/**
 * Names are paired with ids before any id is dropped; filtering first would shift them. From
 * torch,cricket,constructor and <b>,B,C the last keeps C. An empty list of ids splits into one
 * empty id, which the filter removes.
 */
function listedIn(section: Element | null): Listed[] {
  const names = textIn(section, 'toolsNewId').split(',');
  const ids = textIn(section, 'toolsId').split(',');
  return ids
    .map((id, at) => ({ id: id.trim(), name: names[at] ?? '' }))
    .filter(({ id }) => id !== '' && !LINK_FAMILIES.includes(id));
}

/**
 * False tells gettools to draw the list after all, as for a lone torch.
 */
function openAtOnce(id: string): boolean {
  if (!isTool(id) || !OPEN_AT_ONCE.includes(id)) return false;
  call(TOOLS[id][0]);
  return true;
}

/**
 * An unknown id still gets its row, but without a tap. A blank picture counts as none, and only
 * the currency converter in a longer list then falls back to an icon.
 */
function toolRow(section: Element | null, { id, name }: Listed, isSingle: boolean): Markup {
  if (!isTool(id)) return namedRow('', name);
  const [opener, element] = TOOLS[id];
  const fallback = id === 'curConverter' && !isSingle ? 'icon-money' : '';
  return namedRow(textIn(section, element).trim() || fallback, name, tap(opener));
}

/**
 * The tag name is the family, so a cricket element is read through cricketImage and cricketName.
 */
const linkRow = (link: Element): Markup =>
  namedRow(
    textIn(link, `${link.tagName}Image`).trim(),
    textIn(link, `${link.tagName}Name`),
    tap('openWebPage', textIn(link, 'link')),
  );

const namedRow = (image: string, title: string, opens?: Markup): Markup =>
  row({ classes: 'audio_list', lead: image && returnImageHtml(image), title, tap: opens });

expose({ gettools });
