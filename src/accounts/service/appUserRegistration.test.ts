/*
 * Runs a registration against a simulated phone and checks the reply that is read from each
 * answer, what stays stored and the fields that were sent.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { persistent } from '../../platform/stores';
import { appUserRegistration } from './appUserRegistration';

const ida = { name: 'Ida', email: 'ida@b.example', password: 'p&w', phone: '555' };

// Bare text counts as well as JSON: "true" is a success, other text becomes the error's message,
// and the number 12 comes back as a string.
test.each([
  ['{"msg":"true","userId":12}', { status: 'success', msg: 'true', userId: '12' }],
  ['true', { status: 'success', msg: 'true' }],
  ['{"msg":"User Phone already exist"}', { status: 'error', msg: 'User Phone already exist' }],
  ['User already registered', { status: 'error', msg: 'User already registered' }],
  ['', null],
])('A registration is answered with "%s"', async (answer, reply) => {
  const phone = startPhone();
  persistent.set('applicationID', '7');
  persistent.set('profileName', 'Ida');
  phone.plan({ method: 'appUserRegistration', answer });
  expect(await appUserRegistration(ida)).toEqual(reply);
  // Without a reply there is one dialog and the stored name is gone.
  expect([phone.dialogs().length, persistent.get('profileName')]).toEqual(reply ? [0, 'Ida'] : [1, null]);
  expect(
    phone
      .received()[0]
      ?.fields.map((field) => field.join('='))
      .join(),
  ).toBe(
    'appid=7,name=Ida,email=ida@b.example,password=p&w,phone=555,company=,formData=,formLabel=,formFields=,authoStatus=0,profileId=,verifyStatus=1',
  );
});
