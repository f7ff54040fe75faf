/*
 * Draws the about page from its section of the definition: heading, description, founders,
 * founding year and missions, in that order. getAboutUs reads the looks once, and the drawing
 * functions share them. Those functions give false for content that is too short, which leaves
 * that part out of the page. A tap on a founder's link comes back by name through openUrlType, so
 * that function has to be exposed too.
 */
import { childrenIn, elementsIn, textIn } from '../platform/definition';
import { html, type Markup, prepared, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { appendHtml } from '../shell/appendHtml';
import { returnImageHtml } from '../shell/look/iconMarkup';
import { pageSection } from '../shell/pageTypes';
import { dressed, iconLook, ownPage, textLook } from './lookSettings';
import { openWebPage } from './openWebPage';
import { reach } from './reach';

declare module '../platform/operations' {
  interface Operations {
    openUrlType: typeof openUrlType;
  }
}

/** The about page: what the business is, who founded it, and what it stands for. */
export function getAboutUs(indexval: number): void {
  const section = pageSection('about', indexval);
  const look = lookOf(section);
  const description = textIn(section, 'Description').trim();
  const founders = rowsOf(section, 'founderList').map((row) => drawFounder(row, look));
  const missions = rowsOf(section, 'missionList').map((row) => drawMission(row, look));
  const layout = textIn(section, 'aboutLayout').trim();
  appendHtml(
    ownPage(
      section,
      { upright: 'aboutBackground', sideways: 'aboutIpadBackground' },
      { text: look.text, classes: 'about-page', styles: { '--icon': look.icon.ground } },
      html`<h1 ${dressed(textLook(section, 'aboutHeading'))}>${textIn(section, 'title')}</h1>
${description.length >= SHORTEST_DESCRIPTION && html`<div class="prose">${raw(description)}</div>`}
<div class="founders ${layout}">${founders}</div>
${foundedLine(section, look)}${missions}`,
    ),
    '',
    1,
  );
}

/** Shorter texts are leftovers of an empty field. */
const SHORTEST_DESCRIPTION = 3;
/**
 * Measured after trimming: ' abc ' has 3 characters and stays away, ' abcd ' has 4 and is drawn.
 */
const SHORTEST_STATEMENT = 4;
/**
 * A single digit isn't taken for a year: '7' is left out, '1998' is drawn.
 */
const SHORTEST_YEAR = 2;
const SHORTEST_PATH = 2;

type Look = ReturnType<typeof lookOf>;

/**
 * Gathers the section's looks in one object. The type Look follows from what is returned here, so
 * a new entry needs no second declaration. caption and plain are ready to be put inside a tag.
 */
function lookOf(section: Element | null) {
  const text = textLook(section, 'aboutContent');
  const icon = iconLook(section, 'aboutIcon');
  return {
    text,
    icon,
    caption: dressed(textLook(section, 'aboutsubHeading'), 'caption'),
    /** For what stands in a caption, but reads as text. */
    plain: dressed({ font: text.font, colour: text.colour }),
    // Without a colour of its own an icon takes that of the text around it.
    draw: (value: string) => returnImageHtml(value, icon.colour ?? 'inherit'),
  };
}

/**
 * Takes the rows directly below the first list of that name. A page without the list simply gets
 * no rows.
 */
const rowsOf = (section: Element | null, list: string): Element[] =>
  childrenIn(elementsIn(section, list)[0], 'row');

/**
 * An empty image and the word 'none' both mean that there is no photo. The box for links is drawn
 * only when the row has url elements.
 */
function drawFounder(row: Element, look: Look): Markup {
  const photo = textIn(row, 'image').trim();
  const links = elementsIn(row, 'url');
  return html`<section class="founder">${photo && photo !== 'none' && html`<img class="photo" src="${prepared(photo)}" alt="">`}
<div class="words"><h2 ${look.caption}>${raw(textIn(row, 'label'))}<small ${look.plain}>${raw(textIn(row, 'title'))}</small></h2>
<p>${raw(textIn(row, 'text'))}</p>${links.length > 0 && html`<div class="links">${links.map((link) => drawLink(link, look))}</div>`}</div></section>`;
}

/**
 * The link shows nothing but an icon, so its path serves as the label that is read aloud. The
 * closing 2 fills a parameter that openUrlType doesn't use.
 */
function drawLink(link: Element, look: Look): Markup | false {
  const [path, type] = [textIn(link, 'urlPath'), textIn(link, 'urlType')];
  return (
    path.length >= SHORTEST_PATH &&
    html`<a href="#" aria-label="${path}" ${tap('openUrlType', path, type, 2)}>${look.draw(textIn(link, 'urlImage'))}</a>`
  );
}

/**
 * The statement alone decides whether the card appears; a row with just a label or an image is
 * left out.
 */
function drawMission(row: Element, look: Look): Markup | false {
  const statement = textIn(row, 'text').trim();
  return (
    statement.length >= SHORTEST_STATEMENT &&
    html`<section class="card"><h2 ${look.caption}>${look.draw(textIn(row, 'image'))} ${raw(textIn(row, 'label'))}</h2><p>${raw(statement)}</p></section>`
  );
}

/**
 * Stands before the missions on the page and borrows their card. Only the year is required:
 * without a title or an icon the line is still drawn.
 */
function foundedLine(section: Element | null, look: Look): Markup | false {
  const year = textIn(section, 'foundedYear');
  return (
    year.length >= SHORTEST_YEAR &&
    html`<section class="card"><h2 ${look.caption}>${look.draw(textIn(section, 'foundedIcon'))} ${raw(textIn(section, 'foundedTitle'))} : <span ${look.plain}>${raw(year)}</span></h2></section>`
  );
}

/** Follows a link of a founder. */
function openUrlType(path: string, type: string, _level: number): void {
  // Only 'weburl' opens as a page. The rest goes to reach, which takes the type first and the path
  // second.
  if (type === 'weburl') openWebPage(path);
  else reach(type, path);
}

expose({ getAboutUs, openUrlType });
