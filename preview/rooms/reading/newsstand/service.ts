/** The newsstand's orders and its own ways into the accounts. */
import type { PathHandler, Service } from '../../../service/handlers';
import { stateOf, type World } from '../../../world';
import { accountOf, accountsOf, demoUser } from '../../accounts/users';
import demo from './demo.xml?raw';

type Edition = Record<string, string>;

/** What a user has ordered on a page. */
function ordersOf(world: World, pageId = '', user = ''): Edition[][] {
  const orders = stateOf(world, 'newsstand orders', (): Record<string, Edition[][]> => ({}));
  orders[`${pageId} ${user}`] ??= [];
  return orders[`${pageId} ${user}`] ?? [];
}

/** The editions of the demo app's newsstands, by page. */
const shelves: Edition[][] = demo
  .split('<newsstand ')
  .slice(1)
  .map((section) =>
    section
      .split('<newsstandHeader>')
      .slice(1)
      .map((header) =>
        Object.fromEntries(Array.from(header.matchAll(/<(\w+)>([^<]*)</g), (found) => found.slice(1))),
      ),
  );

const LISTED = [
  'newsstandEditionId',
  'newsstandSubHeader',
  'newsstandSummary',
  'newsstandImage',
  'newsFullFile',
  'newsFullFileTypeGen',
];

const listed = (edition: Edition): Edition =>
  Object.fromEntries(LISTED.map((name) => [name, edition[name] ?? '']));

const newsstandSoap: Service = {
  createOrderSubscription({ pageId, userEmail, subscriptionList = '[]' }, world) {
    const ids = JSON.parse(subscriptionList).map(({ editionId }: Edition) => editionId);
    ordersOf(world, pageId, userEmail).push(
      shelves.flat().filter((edition) => ids.includes(edition.newsstandEditionId)),
    );
    return 'success';
  },
  /** Without orders it is "null" on the first page, and an empty list on the others. */
  orderHistoryJson({ pageId, userEmail }, world) {
    const orders = ordersOf(world, pageId, userEmail);
    if (orders.length === 0 && pageId?.endsWith('_1')) return 'null';
    return JSON.stringify(orders.map((editions) => ({ orderList: editions.map(listed) })));
  },
};

/** PayPal's notice names no edition: a single payment brings the latest that the buyer lacks, a plan all of them. */
const paypalNotice: PathHandler = (body, world, _query, path) => {
  const [, period, pageId = ''] = /subscriptionPeriod\/(\w)\/pageId\/(.*)/.exec(path) ?? [];
  const orders = ordersOf(world, pageId, new URLSearchParams(body).get('payer_email') ?? '');
  const shelf = shelves[Number(pageId.split('_')[2]) - 1] ?? [];
  const lacking = shelf.filter((edition) => !orders.flat().includes(edition));
  orders.push(period === 'O' ? lacking.slice(-1) : lacking);
  return '';
};

const accounts: Service = {
  appUserLoginNew: ({ email, password }, world) => String(accountOf(world, email)?.password === password),
  appUserRegister({ name = '', email = '', password = '', phone = '' }, world) {
    if (accountOf(world, email)) return 'exists';
    accountsOf(world).push({
      ...demoUser,
      id: String(3000 + accountsOf(world).length),
      name,
      email,
      password,
      phone,
    });
    return 'true';
  },
};

export const services = { 'newsstand-soap': newsstandSoap, 'app-user-soap': accounts };
export const paths = { 'paypalmobile/iap-purchase-notify/*': paypalNotice };
