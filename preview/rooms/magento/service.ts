/** The stand-in store. A test plans and finds its calls by the name of the resource. */
import { readEnvelope } from '../../service/envelope';
import type { Service, ServiceMethod, Wire } from '../../service/handlers';
import { documentOf, record } from '../../service/xml';
import { accountOf } from '../accounts/users';
import { catalogue } from './catalogue';
import { customers } from './customers';
import { quotes } from './quotes';
import { API_USER } from './settings';
import { Fault, inEnvelope, isFault, type Resource, storeAnswer, storeFault } from './wire';

const SESSION = 'e41c7a90b35d';

const answering =
  (resource: Resource): ServiceMethod =>
  ({ sessionId, args = '' }, world) => {
    // Comes first, so that a call without the session changes nothing.
    if (sessionId !== SESSION) return storeFault('Session expired. Try to relogin.');
    try {
      // Only text that begins with a bracket or a brace is read as JSON. A bare id such as 501
      // stays a string, and missing arguments become an empty one.
      return storeAnswer(resource((/^[[{]/.test(args) ? JSON.parse(args) : args) as never, world));
    } catch (error) {
      // A Fault is an answer for the client; any other error, broken JSON included, goes on to the
      // caller.
      if (error instanceof Fault) return storeFault(error.message);
      throw error;
    }
  };

/**
 * Of two resources with the same name, the one spread later would win.
 */
const resources = Object.entries({ ...catalogue, ...quotes, ...customers });

const store: Wire = {
  service: 'magento',
  methods: {
    ...Object.fromEntries(resources.map(([name, resource]) => [name, answering(resource)])),
    // Hands out the one session id that every resource call must bring back; there is no session
    // per customer.
    login: ({ username, apiKey }) =>
      username === API_USER.username && apiKey === API_USER.apiKey
        ? storeAnswer(SESSION, 'loginReturn')
        : storeFault('Access denied.'),
    ecommDiscount: () => storeAnswer('No Discount', 'return'),
    ecommTax: ({ gTotal = '' }, world) =>
      storeAnswer(
        documentOf(world, [record('discount', { grossTotal: gTotal, taxPrice: 5.5, taxRate: 'Percentage' })]),
        'return',
      ),
  },
  read(body) {
    const { method, fields } = readEnvelope(body);
    // A resource call is known by its resourcePath; a call without one, keeps the method name of
    // the envelope.
    return { method: Object.fromEntries(fields).resourcePath ?? method, fields };
  },
  write: (_method, answer) => inEnvelope(answer),
  isFault,
};

export const wires = { 'api/soap': store };

export const services: Record<string, Service> = {
  'app-user-soap': {
    getCountryList: (_, world) => `http://${world.host}/countrylist.xml`,
    // Both refusals are plain words in the place of the account's id, so the caller has to tell
    // them apart by their text.
    customerLogin({ email, password }, world) {
      const account = accountOf(world, email);
      if (!account) return 'NotExist';
      return account.password === password ? account.id : 'wrong password';
    },
    changePassword({ email, password = '' }, world) {
      // For an unknown email the password goes to a throwaway object, and the answer is the same.
      Object.assign(accountOf(world, email) ?? {}, { password });
      return 'success';
    },
  },
};
