import { stateOf, type World } from '../../world';

/** The app's users: whoever signs up can sign in. */
export interface Account {
  id: string;
  name: string;
  email: string;
  phone: string;
  password: string;
  /** Days since the password was chosen; above 45 the secure rules want a new one. */
  passwordAge: number;
  /** The code that was mailed to a new user; empty once the address is verified. */
  verifyCode: string;
  /** For users who came through Facebook. */
  facebookId: string;
}

/** The user who is there from the start: for a look at the app, and for the tests. */
export const demoUser: Account = {
  id: '1001',
  name: 'Nora Lindqvist',
  email: 'nora@quorvel.example',
  phone: '5550100199',
  password: 'Sourdough-7',
  passwordAge: 10,
  verifyCode: '',
  facebookId: '',
};

/** Another one, who has had his password for too long. */
const forgetfulUser: Account = {
  ...demoUser,
  id: '1002',
  name: 'Tomás Okafor',
  email: 'tomas@quorvel.example',
  phone: '5550100288',
  passwordAge: 60,
};

export const accountsOf = (world: World): Account[] =>
  stateOf(world, 'accounts', () => [{ ...demoUser }, { ...forgetfulUser }]);

/** The account of an e-mail address or a phone number. */
export function accountOf(world: World, login = ''): Account | undefined {
  const wanted = login.trim().toLowerCase();
  return accountsOf(world).find(
    ({ email, phone }) => wanted !== '' && [email.toLowerCase(), phone].includes(wanted),
  );
}

/** What a sign-in is refused with; empty for a user who may go on. */
export function refusalOf(account: Account | undefined, password = ''): string {
  if (account?.password !== password) return 'Invalid username or password';
  return account.verifyCode ? 'Please verify your email address.' : '';
}
