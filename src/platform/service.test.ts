/*
 * Sends calls with `askService` to a phone whose replies are planned, and checks both the exact
 * text that goes out and what becomes of each reply. `plan` comes before the call, and `received`
 * gives what was sent. Replies take two ways, the parser or, when long, a shortcut past it, and
 * both must give the same text.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { parseXml, textIn } from './definition';
import { askService, type ServiceCall } from './service';
import { persistent } from './stores';

const inEnvelope = (content: string): string =>
  `<SOAP-ENV:Envelope xmlns:SOAP-ENV="s"><SOAP-ENV:Body>${content}</SOAP-ENV:Body></SOAP-ENV:Envelope>`;

const call: ServiceCall = { service: 'shop-soap', method: 'getPrice', fields: [['appId', '7']] };

test('A call is one text in the order of its fields, and its answer is the text of "return"', async () => {
  const phone = startPhone();
  phone.plan({ method: 'getPrice', answer: '<price a="1">5 & more</price>' });
  const answer = await askService({
    ...call,
    fields: [
      ['b', 'Fish & <Chips>'],
      ['a', null],
      ['note', '<p>"5" ]]> 4</p>', 'cdata'],
    ],
  });
  expect(answer).toBe('<price a="1">5 & more</price>');
  // The text is compared sign by sign, down to the double blank in the envelope. A "]]>" would end
  // the CDATA section, so one section closes after "]]" and the next begins with ">".
  expect(phone.received()[0]?.body).toBe(
    '<?xml version="1.0" encoding="utf-8"?> <soap:Envelope xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance"  ' +
      'xmlns:xsd="http://www.w3.org/2001/XMLSchema" xmlns:soap="http://schemas.xmlsoap.org/soap/envelope/"> ' +
      `<soap:Body><getPrice xmlns="http://${persistent.get('reseller')}/services/shop-soap#getPrice">` +
      '<b>Fish &amp; &lt;Chips&gt;</b><a>null</a>' +
      '<note><![CDATA[<p>"5" ]]]]><![CDATA[> 4</p>]]></note></getPrice></soap:Body></soap:Envelope>',
  );
});

test.each<[Partial<ServiceCall>, string]>([
  [{ slash: 'namespace' }, 'http://HOST/services/shop-soap#getPrice/'],
  [{ namespace: 'HOST/services/other-soap#getPrice' }, 'HOST/services/other-soap#getPrice'],
])('Some methods have another namespace (%o)', async (form, namespace) => {
  const phone = startPhone();
  phone.plan({ method: 'getPrice', answer: '' });
  await askService({ ...call, ...form });
  // The table above is built before the phone starts, so it says HOST where the stored host name
  // will stand.
  const host = persistent.get('reseller') as string;
  expect(phone.received()[0]?.body.replaceAll(host, 'HOST')).toContain(`<getPrice xmlns="${namespace}">`);
});

test('Whatever a user types arrives as it is, but for signs that no XML can hold', async () => {
  const phone = startPhone();
  phone.plan({ method: 'getPrice', answer: '' });
  // Line feed and tab are allowed in XML and must stay, unlike the signs 0b and 00 added below.
  // The "&amp;" is typed text: it has to come back as these five signs, not as a bare "&".
  const typed = `a\nb\t"'&amp;<!-- ]]> 🍕 سلام`;
  await askService({
    ...call,
    fields: [
      ['plain', `${typed}\u000b\u0000`],
      ['free', `${typed}\u000b`, 'cdata'],
    ],
  });
  const body = parseXml(phone.received()[0]?.body ?? '');
  expect(textIn(body, 'plain')).toBe(typed);
  expect(textIn(body, 'free')).toBe(typed);
});

const faultReply = '<faultcode>Server</faultcode><faultstring>Undefined index: appId</faultstring>';

// An empty outcome is an answer, while "No reply" is a rejection. Half an envelope still holds a
// complete `return`, but cutting 30 of the last 36 signs takes the closing tag of the envelope,
// and without that nothing in it counts.
test.each([
  ['no "return"', { body: inEnvelope('<reply/>') }, ''],
  ['an empty "return"', { answer: '' }, ''],
  ['blanks around the answer', { body: inEnvelope('<return> 5\n</return>') }, '5'],
  ['blank lines first', { body: `\n\n<?xml version="1.0"?>${inEnvelope('<return>5</return>')}` }, '5'],
  [
    'notices of PHP around it',
    { body: `<br />\n<b>Notice</b>: x & y<br>${inEnvelope('<return>5</return>')}\nWarning: <z` },
    '5',
  ],
  ['nothing', { body: '\n' }, 'The reply of getPrice is empty'],
  ['a fault', { body: inEnvelope(`<SOAP-ENV:Fault>${faultReply}</SOAP-ENV:Fault>`) }, 'No reply'],
  ['a program that has broken off', { body: '<b>Fatal error</b>: Out of memory' }, 'No reply'],
  ['half an envelope', { body: inEnvelope('<return>5</return>').slice(0, -30) }, 'No reply'],
  ['XML of another kind', { body: '<reply><return>5</return></reply>' }, 'No reply'],
  ['a web page', { body: '<?xml version="1.0"?>\n<!DOCTYPE html>\n<html lang="en"/>' }, 'No reply'],
  ['a web page as its answer', { answer: '<html/>' }, '<html/>'],
  ['an HTTP error', { status: 500 }, '500'],
])('A reply with %s', async (_, planned, outcome) => {
  const phone = startPhone();
  phone.plan({ method: 'getPrice', keep: true, ...planned });
  // Answers and failures are compared as one string, so the address at the end of a failure's
  // message is cut off.
  const answer = await askService(call).catch(({ message }: Error) => message.replace(/ (from )?http.*/, ''));
  expect(answer).toBe(outcome);
});

test('A long answer reads as a short one does, and one that breaks off is a failure', async () => {
  const phone = startPhone();
  // One copy has about 85 signs and goes through the parser; 2000 copies have some 170,000, above
  // the limit of 100,000, and take the shortcut. The text catches a wrong order of unescaping:
  // "&amp;lt;" must end as "&lt;", not "<", and "&#13;" must stay a carriage return though a
  // written one becomes a line feed. No blank stands at either end, so trimming cannot upset the
  // comparison.
  const text = '&lt;a b=&quot;&apos;&quot;&gt;&amp;lt; &amp;#65; &#38;amp; &#13;&#x1F41F;\r\nسمك $&amp;';
  const ask = (times: number, end = '</s:Body></s:Envelope>') => {
    const body = `<s:Envelope xmlns:s="s"><s:Body><return s:type="text">${text.repeat(times)}</return>${end}`;
    phone.plan({ method: 'getPrice', body });
    return askService(call);
  };
  expect((await ask(2000)) === (await ask(1)).repeat(2000)).toBe(true);
  // The closing tag of the envelope is missing, so the reply is refused before its length matters.
  await expect(ask(2000, '</s:Bo')).rejects.toThrow();
});

test('A service that stays silent for too long is a failure', async () => {
  const phone = startPhone();
  phone.plan({ method: 'getPrice', answer: '5', held: true });
  // The 50 ms of `within` replace the limit of the settings, and running out of time counts as a
  // lost request.
  await expect(askService({ ...call, within: 50 })).rejects.toThrow('No reply');
});
