/** What can go wrong between a phone and the services behind it. */
import { plain, writeReply } from '../../../preview/service/envelope';
import type { BuiltPhone } from '../phone/builtPhone';
import type { Reply } from '../phone/builtService';
import { SEPARATORS } from './hostFields';

export interface Day {
  name: string;
  reply?(usual: Reply): Reply;
  isOffline?: boolean;
  isSilent?: boolean;
  /** The service does answer, in its envelope. */
  isAnswered?: boolean;
}

/** Markup, both quotes and the separators of the host's requests. Its scripts report the member that brought them. */
export const hostileText = (member: string): string =>
  `'"><img src=x onerror="ran('${member}')"><script>ran('${member}')</script>');ran('${member}');//\\ $$$$$ | & $& ${SEPARATORS}`;

export const noNetwork: Day = { name: 'no network', isOffline: true };
const broken: Day = { name: 'status 500', reply: () => ({ status: 500, body: '' }) };
const answering = (answer: string): Day => ({
  name: `the answer ${answer}`,
  isAnswered: true,
  reply: (usual) => withAnswer(usual, () => answer),
});

/** For all requests of a tap. */
export const failingDays: Day[] = [
  noNetwork,
  { name: 'silence', isSilent: true },
  broken,
  { name: 'no XML', reply: () => ({ status: 200, body: '<html><p>Sign in to this Wi-Fi<br></html>' }) },
  ...['<junk>7</junk>', 'null', '{}', '[null]'].map(answering),
];

/** For one request among several: it is lost, or answered with nonsense. To a document's reader, null is a loss. */
export const failuresOf = (request: string): Day[] => [
  broken,
  ...(isDocument(request) ? ['<junk>7</junk>'] : ['<junk>7</junk>', 'null']).map(answering),
];

const DOCUMENT = 'the document of ';
export const isDocument = (request: string): boolean => request.startsWith(DOCUMENT);

/** Their replies keep their form, so the screens on the way can be drawn from them too. */
export const oddDays: Day[] = [
  withValues('numbers for texts', (value) => (isAddress(value) ? value : 7)),
  withValues('null for texts', (value) => (isWords(value) ? null : value)),
  withValues('hostile texts', (value, member) => {
    if (isWords(value)) return `${value} ${hostileText(member)}`;
    return /^http\S*$/.test(value) && !isAddress(value)
      ? `${value}#${SEPARATORS.replaceAll(' ', '')}`
      : value;
  }),
];

/** What the login gate asks ahead of any page, and what the stand-in payment services tell ours. */
const NOT_THE_TAPS = /^(userActiveDeactive|checkUserActiveStatus)$|notify\//;

/** The browser reads these replies, or a stand-in host or client. The app only learns whether they were lost. */
const READ_BY_OTHERS = /\.js$|^(realtime|directory)\//;

/** Lets the steps run on that day, or on a good one. `isHit` tells whether the day has met a request. */
export async function during<Result>(
  { page, service }: BuiltPhone,
  { day, only }: { day?: Day; only?: string },
  steps: (isSilent: boolean) => Promise<Result>,
): Promise<{ result: Result; asked: string[]; isHit: boolean }> {
  const replies: { request: string; body: Reply['body'] }[] = [];
  let speak = () => {};
  const silence = new Promise<Reply>((end) => (speak = () => end({ status: 504, body: '' })));
  service.tamper = (usual, path, method) => {
    if (!method) return usual;
    // A document that was made for one request goes by that request's name.
    const maker = path.startsWith('generated/') && replies.find(({ body }) => body.includes(path))?.request;
    const request = maker ? DOCUMENT + maker : method.replace(/\d+/g, '');
    replies.push({ request, body: usual.body });
    if (only && request !== only) return usual;
    if (day && !oddDays.includes(day) && READ_BY_OTHERS.test(request)) return { status: 500, body: '' };
    return day?.isSilent ? silence : (day?.reply?.(usual) ?? usual);
  };
  if (day?.isOffline) await page.context().setOffline(true);
  const result = await steps(Boolean(day?.isSilent));
  service.tamper = undefined;
  speak();
  if (day?.isOffline) await page.context().setOffline(false);
  const asked = [...new Set(replies.map(({ request }) => request))].filter(
    (request) => !NOT_THE_TAPS.test(request),
  );
  return { result, asked, isHit: only ? asked.includes(only) : asked.length > 0 || !day?.reply };
}

const isAddress = (value: string) => /^http\S*\/generated\//.test(value);
/** What somebody has typed, as opposed to ids, flags, dates and addresses. */
const isWords = (value: string) =>
  /^[A-Z<].*[a-z]/s.test(value) && !/^(Yes|No|Success|True|False)$/.test(value);

type Change = (value: string, member: string) => string | number | null;

/** Changes each text of a reply that is JSON or XML. */
function withValues(name: string, change: Change): Day {
  return { name, reply: (usual) => withAnswer(usual, (answer) => changed(answer, change)) };
}

function changed(answer: string, change: Change): string {
  if (answer.startsWith('<') && !answer.startsWith('<!doctype html')) {
    return answer.replace(
      /(<([\w:-]+)[^>]*>)(?:<!\[CDATA\[((?:(?!\]\]>).)*)\]\]>|([^<]+))(?=<\/\2>)/gs,
      (_all, tag: string, member: string, section?: string, text = '') =>
        `${tag}<![CDATA[${change(section ?? plain(text), member) ?? ''}]]>`,
    );
  }
  try {
    return JSON.stringify(JSON.parse(answer), (member, value) =>
      typeof value === 'string' ? change(value, member) : value,
    );
  } catch {
    return answer;
  }
}

/** Within the envelope where the reply has one. Pictures stay as they are. */
function withAnswer(usual: Reply, change: (answer: string) => string): Reply {
  if (typeof usual.body !== 'string') return usual;
  const [, method, answer = ''] = /<ns1:(\w+)Response[^>]*><return>([^<]*)<\/return>/.exec(usual.body) ?? [];
  return { status: 200, body: method ? writeReply(method, change(plain(answer))) : change(usual.body) };
}
