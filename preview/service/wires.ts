import { decipher, encipher } from '../../src/accounts/hexCipher';
import { USER_SERVICE_KEY } from '../world';
import { appuser } from './Appuser';
import { appuserRegister } from './AppuserRegister';
import { readEnvelope, writeReply } from './envelope';
import { type Service, services } from './services';

/** How a service that has methods speaks: what it reads from a request, and how it writes an answer. */
export interface Wire {
  service: string;
  methods: Service;
  read(body: string): { method: string; fields: [name: string, value: string][] };
  write(method: string, answer: string): string;
}

/** None for a path that is one request by itself. */
export function wireOf(path: string): Wire | undefined {
  const service = /^services\/(.+)$/.exec(path)?.[1];
  if (service) return { service, methods: services[service] ?? {}, read: readEnvelope, write: writeReply };
  return { 'webservices/Appuser.php': userService, 'webservices/AppuserRegister.php': registration }[path];
}

const userService: Wire = {
  service: 'Appuser',
  methods: appuser,
  read(body) {
    const members = membersIn(requestIn(body));
    return { method: members[0]?.[1] ?? '', fields: members.slice(1) };
  },
  write: (_, answer) => encipher(answer, USER_SERVICE_KEY),
};

/** A page can bring a cipher of its own: its requests have no name here. */
function requestIn(body: string): string {
  try {
    return decipher(body, USER_SERVICE_KEY);
  } catch {
    return '';
  }
}

/** A multipart form, whose first field names the method. */
const registration: Wire = {
  service: 'AppuserRegister',
  methods: appuserRegister,
  read(body) {
    const parts = body.matchAll(/name="([^"]*)"\r\n\r\n([\s\S]*?)\r\n--/g);
    const fields = Array.from(parts, ([, name = '', value = '']): [string, string] => [name, value]);
    return { method: fields[0]?.[1] ?? '', fields };
  },
  write: (_, answer) => answer,
};

/** The members of a flat JSON object in their order; a name may stand there twice. */
const membersIn = (text: string): [name: string, value: string][] =>
  Array.from(text.matchAll(/("(?:[^"\\]|\\.)*"):("(?:[^"\\]|\\.)*")/g), ([, name, value]) => [
    JSON.parse(name as string),
    JSON.parse(value as string),
  ]);
