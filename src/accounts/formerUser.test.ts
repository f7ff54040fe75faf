import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { secrets } from '../platform/protectedStore';
import { persistent } from '../platform/stores';
import { makeWayFor } from './formerUser';

test.each([
  ['the same user, in other letters', 'Nora@b.example', 'nora@b.example', ['secret', 'Nora']],
  ['another user', 'tom@b.example', 'nora@b.example', [null, null]],
  ['the guest who has typed them', 'nora@b.example', '', ['secret', 'Nora']],
  ['a guest, after somebody else’s attempt', 'tom@b.example', '', [null, 'Nora']],
])('What stays of a password and a name when %s signs in', (_, user, signedIn, kept) => {
  startPhone();
  persistent.set('fooduserid', signedIn);
  persistent.set('loginemail', 'nora@b.example');
  secrets.set('loginpassword', 'secret');
  persistent.set('profileName', 'Nora');
  makeWayFor(user);
  expect([secrets.get('loginpassword'), persistent.get('profileName')]).toEqual(kept);
});
