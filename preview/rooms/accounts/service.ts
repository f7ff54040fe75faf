import { decipher, encipher } from '../../../src/accounts/service/hexCipher';
import { multipartFields, type Wire } from '../../service/handlers';
import { USER_SERVICE_KEY } from '../../world';
import { appuser } from './Appuser';
import { appuserRegister } from './AppuserRegister';
import { appUserSoap } from './app-user-soap';

export const services = { 'app-user-soap': appUserSoap };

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
    const fields = multipartFields(body);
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

export const wires = {
  'webservices/Appuser.php': userService,
  'webservices/AppuserRegister.php': registration,
};
