/** The stand-in service of the social network. */
import {
  keepUpload,
  multipartFields,
  type PathHandler,
  type Service,
  type ServiceMethod,
} from '../../../service/handlers';
import { accountOf } from '../../accounts/users';
import { COUNTRIES } from './content';
import { networkOf } from './network';
import { peopleMethods } from './peopleMethods';
import { postMethods } from './postMethods';

/**
 * A sign-in of type 'social' goes by the email alone; for others the password has to match that of
 * the account. Whoever isn't a member yet joins during the sign-in.
 */
const signInJson: ServiceMethod = ({ email = '', password, type, name = '' }, world) => {
  const network = networkOf(world);
  const account = accountOf(world, email);
  if (type !== 'social' && account?.password !== password)
    return JSON.stringify({ msg: 'Invalid Credential' });
  // The search by email finds members without an account, so that signing in again doesn't add
  // them a second time.
  const known = network.member(account?.id) ?? network.members.find((member) => member.email === email);
  // With 12 members the next id is '612'. It stays unique as long as members are only added.
  const member = known ?? network.join({ id: String(600 + network.members.length), name, email });
  return JSON.stringify({ id: Number(member.id), name: member.name, email });
};

const methods: Service = { signInJson };
for (const [name, method] of Object.entries({ ...postMethods, ...peopleMethods })) {
  methods[name] = (fields, world) => {
    const reply = method(fields, networkOf(world));
    // Methods such as `followallJson` return nothing, and `JSON.stringify(undefined)` gives no
    // text at all, hence the null.
    return typeof reply === 'string' ? reply : JSON.stringify(reply ?? null);
  };
}

export const services = { 'social-soap': methods };

export const paths: Record<string, PathHandler> = {
  'socialnetwork/upload-video'(body, world, _query, _path, bytes) {
    const { userId = '', caption = '', type } = Object.fromEntries(multipartFields(body));
    // Whatever isn't a video is kept as a jpg and published as an image. The path is stored
    // without a leading slash, which `postRecord` adds where it is wanted.
    const file = keepUpload(world, bytes, type === 'video' ? 'mp4' : 'jpg');
    networkOf(world).publish({
      author: userId,
      message: caption,
      type: type === 'video' ? type : 'image',
      file,
    });
    return 'success';
  },

  'socialnetwork/save-profile'(body, world, _query, _path, bytes) {
    const fields = Object.fromEntries(multipartFields(body));
    // The parts are joined as sent, without padding: 1990, 4 and 12 give '1990-4-12'.
    const birthdate = `${fields.birthyear}-${fields.birthmonth}-${fields.birthday}`;
    methods.saveprofile?.({ ...fields, birthdate }, world);
    // Set separately because `saveprofile` ignores the avatar. Here the leading slash is stored
    // with the path, since the records send avatars unchanged.
    Object.assign(networkOf(world).member(fields.userId) ?? {}, {
      avatar: `/${keepUpload(world, bytes, 'jpg')}`,
    });
    return 'Information has been updated';
  },

  'flags/*'(_body, _world, _query, path) {
    // 'flags/3.svg' reads the entry at index 2: after the names come the direction and the
    // colours. An unknown number leaves no colours and gives an empty picture.
    const [, direction, ...colours] = COUNTRIES[Number(/\d+/.exec(path)) - 1] ?? [];
    // Three stripes fill the 18 by 12 box, either as columns 6 wide or as rows 4 high. The second
    // one starts at x 6 or at y 4.
    const stripe = (n: number) => (direction === 'down' ? `M${n * 6} 0h6v12h-6z` : `M0 ${n * 4}h18v4H0z`);
    const stripes = colours.map((colour, n) => `<path d="${stripe(n)}" fill="${colour}"/>`);
    return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 18 12">${stripes.join('')}</svg>`;
  },
};
