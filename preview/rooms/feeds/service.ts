/** The event services, two feeds and the blog service. Their dates move with today's. */
import { html, raw } from '../../../src/platform/markup';
import { demoPicture, withServedPictures } from '../../demoPicture';
import type { PathHandler, Service } from '../../service/handlers';
import { concerts, happenings, notices, type Piece, posts, workshops } from './content';

const SITE = 'https://www.quorvel.example';
const [STREET, CITY] = ['Old Quay 7', 'Harbour Quarter'];
/**
 * Strings, since they are spread as they stand into each event and into the concert's venue.
 */
const POSITION = { latitude: '53.5461', longitude: '9.9661' };

const inDays = (days: number): Date => new Date(Date.now() + days * 86_400_000);
/**
 * The date is cut from the ISO form, so it is the day in UTC, which near midnight can differ from
 * the local one.
 */
const day = (days: number): string => inDays(days).toISOString().slice(0, 10);
const pictureOf = ({ picture }: Piece): string => demoPicture(picture);
/**
 * A piece without a picture gives the empty string, so that no image tag without a source lands in
 * the text.
 */
const imageOf = (piece: Piece): string => piece.picture && `<img src='${pictureOf(piece)}'>`;

/**
 * The fields that the three event services share; each spreads them and adds its own names for
 * time and place.
 */
const eventOf = ({ title, words }: Piece) => ({
  title,
  description: `<p>${words}</p><p><a href='${SITE}/events'>More on our website</a></p>`,
  url: `${SITE}/tickets`,
  ...POSITION,
});

const utility: Service = {
  appEventBrite_Json({ type }) {
    const events = (type === 'past' ? workshops.slice(1) : workshops).map((piece, n) => {
      // Upcoming ones fall 6, 12 and 18 days ahead. Past ones count from the shortened list and
      // fall 12 and 24 days back.
      const date = day((type === 'past' ? -12 : 6) * (n + 1));
      const times = { start_date: `${date} 18:30:00`, end_date: `${date} 20:30:00`, timezone: 'CET' };
      return { ...eventOf(piece), ...times, address: STREET, city: CITY, logo: pictureOf(piece) };
    });
    return JSON.stringify(events);
  },
  // The index is taken after the turning, so the dates run 1, 6 and 11 days back in either order.
  // The copy matters because reverse works in place and the diary feed shares the list.
  blogService: ({ type }) =>
    JSON.stringify(
      (type === 'tumbler' ? [...posts].reverse() : posts).map((piece, n) => ({
        title: piece.title,
        authur: '',
        desc: `<p>${piece.words}</p>`,
        pubdate: day(-5 * n - 1),
        link: type === 'tumbler' ? '' : `${SITE}/blog/${piece.title.toLowerCase().replaceAll(' ', '-')}`,
        contentImg: imageOf(piece),
      })),
    ),
};

const eventful: PathHandler = () => {
  // The two happenings lie 3 and 12 days ahead.
  const event = happenings.map((piece, n) => ({
    ...eventOf(piece),
    start_time: `${day(9 * n + 3)} 17:00:00`,
    stop_time: null,
    venue_address: STREET,
    city_name: CITY,
    image: { medium: { url: pictureOf(piece) } },
  }));
  // The count goes out as a string, and the list sits one level down, under events.event.
  return JSON.stringify({ total_items: String(event.length), events: { event } });
};

/**
 * Every concert gets the same evening, four days ahead, as its place in the list isn't used.
 */
const bandsintown: PathHandler = () =>
  JSON.stringify(
    concerts.map((piece) => ({
      ...eventOf(piece),
      datetime: `${day(4)}T20:00:00`,
      formatted_location: STREET,
      venue: { city: CITY, ...POSITION },
      artists: [{ image_url: pictureOf(piece) }],
      ticket_url: `${SITE}/tickets`,
    })),
  );

/**
 * Notice n is dated 2n days back, so the first one is from today. The description sits in CDATA,
 * so its tags need no escaping in the XML.
 */
const rss: PathHandler = (_body, world) =>
  withServedPictures(
    html`<rss version="2.0"><channel>${notices.map(
      (
        piece,
        n,
      ) => html`<item><title>${piece.title}</title><author>Harbour office</author><link>${SITE}/notices/${n}</link>
<pubDate>${inDays(-2 * n).toUTCString()}</pubDate><description><![CDATA[${raw(imageOf(piece))}<p>${piece.words}</p>]]></description></item>`,
    )}</channel></rss>`.toString(),
    world,
  );

const atom: PathHandler = () =>
  html`<feed xmlns="http://www.w3.org/2005/Atom">${posts.map(
    ({ title, words }, n) => html`<entry><title>${title}</title><link href="${SITE}/diary/${n}"/>
<published>${day(-7 * n)}</published><summary>${words}</summary></entry>`,
  )}</feed>`.toString();

export const services = { 'utility-soap': utility };

/**
 * The notices answer at two paths, once as a feed of their own and once as the site's.
 */
export const paths = {
  'outside/eventful/json/events/search': eventful,
  'outside/bandsintown/artists/*': bandsintown,
  'outside/feeds/notices.xml': rss,
  'outside/feeds/diary.xml': atom,
  'outside/site/feed/': rss,
};
