/** The app is ended while a membership, a form or an edition is paid. What was paid for arrives once, and the user hears of it. */
import { describe, test } from 'vitest';
import { accountOf } from '../../../preview/rooms/accounts/users';
import { usePhones } from '../phone/builtPhone';
import { type HurriedPhone, signIn, startHurriedPhone } from '../phone/hurriedPhone';
import { agreed, click, endAndStart, endDuring, handOffs, hasFrame, LONG, received, walk } from './steps';

// Takes a sign-up, a form and a newsstand edition to the payment, ends the app around the result,
// and looks at both sides afterwards. On the phone it checks the frame, the dialogs and the pages;
// at the service, the calls received and the accounts or orders kept. The host's result is played
// by calling the app's own callback, often while the app starts. Several tests report a result
// twice or try the purchase again, since a payment must neither be lost nor count a second time.
usePhones();

const changes = { layout: 'bottom' };

/** The host reports the result, and the start doesn't get through: the app is ended once more. */
async function reportToBrokenStart(phone: HurriedPhone, report: string): Promise<void> {
  // The script runs ahead of the page's own on later loads, and in frames too, hence the check for
  // the top window. Listening in the capture phase at the window, it gets `deviceready` before
  // listeners on the document do. It stops the event there and then reports the result, so the app
  // has the result but not its start. `report` is source text because it runs in the page.
  await phone.page.addInitScript(`if (window === top && sessionStorage.brokenStart) {
    addEventListener('deviceready', (ready) => { ready.stopPropagation(); ${report}; }, true);
  }`);
  await phone.page.evaluate(() => sessionStorage.setItem('brokenStart', 'true'));
  // A bare load: unlike `restart`, it neither starts the clock nor settles, so this start gets no
  // further before the next one.
  await phone.page.goto(phone.page.url());
  await endAndStart(phone);
}

describe.concurrent('A paid sign-up', LONG, () => {
  const IDA = {
    customname: 'Ida',
    email: 'ida@b.example',
    password: 'Coffee-12',
    cpassword: 'Coffee-12',
    contact: '5550123',
  };
  const REGISTRATION = 'userRegistrationSave';

  // Goes as far as sending the form. The button that leads to the payment is left to
  // `atTheGateway`, so a second sign-up can show that no payment is asked for.
  async function signUp(phone: HurriedPhone): Promise<void> {
    await phone.run('loginInnerPages');
    await phone.tap('signup');
    await phone.type(IDA);
    await click(phone, '.page.shown .button a');
    await phone.settle();
  }

  async function atTheGateway(paymentMethod: string, more = {}): Promise<HurriedPhone> {
    const phone = await startHurriedPhone({
      changes: { ...changes, paymentMethod, emailVerification: '0', ...more },
    });
    await signUp(phone);
    await click(phone, '.popup-layer:not([hidden]) button');
    await phone.settle();
    return phone;
  }

  test.for([
    ['paypal_express', (phone) => phone.call('signUpPaymentSuccess')],
    ['inApp', (phone) => phone.call('signUpPaymentSuccess')],
    ['payu', (phone) => phone.call('startNewRegistrationPaYuSuccess', 'Success')],
  ] satisfies [string, (phone: HurriedPhone) => Promise<void>][])(
    'by %s becomes an account when the result comes with the start',
    async ([method, report], { expect }) => {
      const phone = await atTheGateway(method);
      // One hand-off and no registration yet: the account is asked for only once the payment is
      // reported.
      expect([await handOffs(phone), received(phone, REGISTRATION)]).toEqual([[expect.any(String)], []]);
      await endAndStart(phone, () => report(phone));
      // Ends when the service has the account. If none ever comes, the time limit of the test ends
      // the wait.
      while (!accountOf(phone.service.world, IDA.email)) await phone.settle();
      await phone.settle();
      // A host may repeat itself.
      await endAndStart(phone, () => report(phone));
      // The list must match in length too, so two reports have to lead to exactly one
      // registration.
      expect(received(phone, REGISTRATION)).toMatchObject([{ email: IDA.email, password: IDA.password }]);
      expect(await phone.page.evaluate(() => localStorage.fooduserid)).toBe(IDA.email);
      expect([await hasFrame(phone), phone.errors]).toEqual([true, []]);
      await phone.close();
    },
  );

  test('is not paid again after a restart in its registration', async ({ expect }) => {
    const phone = await atTheGateway('inApp');
    // Planned before the success is reported, because the registration follows from that report
    // and would otherwise miss the error.
    phone.service.world.planned.push({ method: REGISTRATION, status: 500 });
    await endDuring(phone, REGISTRATION, () => phone.call('signUpPaymentSuccess'));
    expect(await hasFrame(phone)).toBe(true);
    await signUp(phone);
    expect(await handOffs(phone)).toEqual([]);
    expect(accountOf(phone.service.world, IDA.email)).toBeDefined();
    await phone.close();
  });

  test('that has failed is told in the language of the app', async ({ expect }) => {
    // With `sa` the message is expected in Arabic. No registration may go out for the failed
    // payment.
    const phone = await atTheGateway('inApp', { lang: 'sa' });
    await endAndStart(phone, () => phone.call('signUpPaymentError'));
    expect(await agreed(phone)).toContain('لم تتم عملية الدفع');
    expect([await hasFrame(phone), received(phone, REGISTRATION)]).toEqual([true, []]);
    await phone.close();
  });
});

test.concurrent('A paid form is saved once, and thanked for after a restart', LONG, async ({ expect }) => {
  const phone = await startHurriedPhone({ changes });
  const fields = [
    {
      fieldType: 'listPrice',
      fieldLebal: 'Size',
      mandatory: 1,
      countSubField: 1,
      1: { subFieldLebal: 'Small', subFieldValue: '24' },
    },
  ];
  phone.service.world.planned.push({
    method: 'getCustomeFormDetails',
    answer: JSON.stringify(fields),
    keep: true,
  });
  const fill = async () => {
    await walk(phone, 'formbuilder', ['showCustomPage']);
    // Index 1 is the second entry, so the list needs at least two.
    await phone.page.selectOption('.page.shown select', { index: 1 });
  };
  const send = () => click(phone, '.page.shown [onclick*="sendValueToServer("]');

  await fill();
  await endDuring(phone, 'saveCustomMailTemplate', send);
  // Cut off while it was being saved, the form hasn't reached the gateway, so the user has to fill
  // and send it again.
  expect([await hasFrame(phone), await handOffs(phone)]).toEqual([true, []]);

  await fill();
  await send();
  await phone.settle();
  expect(await handOffs(phone)).toEqual(['foodpaypal:']);
  await endAndStart(phone, () => phone.call('paypalFormbuilderReturn', 'Success'));
  expect(await phone.page.getByText('Thank you! We start baking.').isVisible()).toBe(true);
  // The first one stays with the service, unpaid.
  expect(received(phone, 'saveCustomMailTemplate')).toHaveLength(2);

  // The payment counts for no later form.
  await phone.settle();
  await fill();
  await send();
  await phone.settle();
  // The third form gets a hand-off of its own. If the earlier success were still remembered, the
  // form would go through without one.
  expect([await handOffs(phone), received(phone, 'sendCustomMailTemplate'), phone.errors]).toEqual([
    ['foodpaypal:'],
    [],
    [],
  ]);
  await phone.close();
});

describe.concurrent('An edition of the newsstand', LONG, () => {
  const ORDER = 'createOrderSubscription';
  const BUY = `[onclick*="buyOneEdition("]`;

  async function atTheGateway(page: string): Promise<HurriedPhone> {
    const phone = await startHurriedPhone({ changes });
    await signIn(phone);
    await phone.run(
      'openPage',
      phone.entries.findIndex(({ name }) => name === page),
    );
    await phone.tap('buyOneEdition');
    return phone;
  }

  test.for([
    [
      'the result comes with the start',
      (phone) => endAndStart(phone, () => phone.call('inappSuccess', 'success')),
    ],
    [
      'the start that got the result is ended too',
      (phone) => reportToBrokenStart(phone, `inappSuccess('success')`),
    ],
    [
      'its order is cut off',
      (phone) => {
        // The order both fails and is cut off, so it has to be made again from what the app has
        // kept of the result.
        phone.service.world.planned.push({ method: ORDER, status: 500 });
        return endDuring(phone, ORDER, () => phone.call('inappSuccess', 'success'));
      },
    ],
  ] satisfies [string, (phone: HurriedPhone) => Promise<void>][])(
    'from the store is the buyer’s when %s',
    async ([, restart], { expect }) => {
      const phone = await atTheGateway('Tides magazine');
      // Counted before the result arrives, as the bought edition loses its button: with three for
      // sale, two must be left.
      const forSale = await phone.page.locator(`.page.shown ${BUY}`).count();
      await restart(phone);
      expect(await hasFrame(phone)).toBe(true);
      await phone.visit('newsstand');
      expect(await phone.page.locator(`.page.shown ${BUY}`).count()).toBe(forSale - 1);
      // Neither a repeated result nor another visit orders it again.
      await endAndStart(phone, () => phone.call('inappSuccess', 'success'));
      await phone.visit('newsstand');
      // The orders are kept in lists under keys. Flattened together they must hold one, though the
      // result came twice and the newsstand was visited twice.
      expect(Object.values(phone.service.world.state['newsstand orders'] ?? {}).flat()).toHaveLength(1);
      expect(phone.errors).toEqual([]);
      await phone.close();
    },
  );

  test('from PayPal is confirmed after a restart', async ({ expect }) => {
    const phone = await atTheGateway('Tides by PayPal');
    expect(await handOffs(phone)).toEqual(['foodpaypal:']);
    await endAndStart(phone, () => phone.call('newsStandpaypalExpressReturn', 'Success'));
    // Here the app only tells the user: the dialog has to come without an order call from the
    // phone.
    expect(await agreed(phone)).toContain('Your Order was successful!');
    // PayPal itself tells the service.
    expect([await hasFrame(phone), received(phone, ORDER), phone.errors]).toEqual([true, [], []]);
    await phone.close();
  });
});
