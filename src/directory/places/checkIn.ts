/*
 * Draws the page for checking in at a listing and keeps its number of visits current. The page
 * appears at once with 0; a second later the real number is asked for and the web map is filled
 * in. The button sends the same request in its "add" mode, and both answers land in the same
 * number on the page.
 */
import { text } from '../../catalogue/quorvel_language';
import { byId } from '../../platform/elements';
import { html, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { laterHere } from '../../platform/visits';
import { loadScreen } from '../../shell/loadScreen';
import { button, card, heading, row, screen } from '../../ui';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { formattedName } from '../listings/listing';
import { askDirectory } from '../requests';
import { fillMapBox, mapBox } from './hostMap';

declare module '../../platform/operations' {
  interface Operations {
    checkinPage: typeof checkinPage;
    checkincount: typeof checkincount;
  }
}

const ZOOM = 18;

/** The page on which a user counts a visit. */
function checkinPage(
  listId: string,
  categoryId: string,
  dirPageId: string,
  latitude: string,
  longitude: string,
  fullAddress: string,
  header: string,
  mapBrowser: string,
): void {
  const position = [latitude, longitude] as const;
  const checkIn = button({
    label: text.Check_In_Dir,
    tap: tap('checkincount', listId, categoryId, dirPageId, 'add', thisElement),
  });
  // The heading gets its apostrophes back, so "Baker@colons Yard" reads "Baker's Yard", while the
  // map box is given the header unchanged.
  const page = screen({ id: 'directoryCheckIn', bottom: checkIn }, [
    heading(formattedName(header.replaceAll('@colon', "'")), { classes: 'directory-text' }),
    row({ icon: 'icon-users', title: text.Checkins_Dir, value: html`<b id="checkinCount">0</b>` }),
    card(mapBox({ position, address: fullAddress, title: header, mapBrowser }), {
      classes: 'directory-map-card',
    }),
  ]);
  drawDirectoryScreen(html`${directoryHeader()}${page}`);
  // The drawing has to come first, since both steps look up elements by their ids. The page is
  // searched for again after the wait, and no map is drawn if it is gone.
  laterHere(() => {
    checkincount(listId, categoryId, dirPageId, 'get');
    const drawn = byId('directoryCheckIn');
    if (drawn) fillMapBox(drawn, position, ZOOM);
  }, 1000);
}

/** Reads the number of visits, or adds one. A page's button counts once, also when no answer comes. */
async function checkincount(
  listId: string,
  categoryId: string,
  dirPageId: string,
  mode: 'get' | 'add',
  pressed?: HTMLElement,
): Promise<void> {
  // The mark is set before the request leaves, so a second tap during the wait ends here. Reading
  // passes no button and goes straight through.
  if (pressed?.classList.contains('pressed')) return;
  pressed?.classList.add('pressed');
  // A failed reading has an empty handler and leaves the number as it was; a failed "add" brings
  // no handler of its own.
  await loadScreen({
    async load() {
      const count = await askDirectory(
        'checkOnListing',
        ['listId', listId],
        appIdField(),
        ['catId', categoryId],
        ['pageId', dirPageId],
        ['type', mode],
      );
      // Blanks around the digits are accepted, as in " 12 ", but an empty answer, "-1" or an error
      // text throws instead of being returned as a count.
      if (!/^\s*\d+\s*$/.test(count)) throw new Error('The answer is no number of visits');
      return count;
    },
    draw(count) {
      if (mode === 'add') pressed?.replaceChildren(text.Checked_In);
      byId('checkinCount')?.replaceChildren(count);
    },
    ...(mode === 'get' && { failed() {} }),
  });
}

expose({ checkinPage, checkincount });
