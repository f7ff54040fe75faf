/** What can go wrong between a phone and the services behind it. */
import { plain, writeReply } from '../../../preview/service/envelope';
import type { Reply } from '../phone/builtService';

export interface Day {
  name: string;
  reply?(usual: Reply): Reply;
  isOffline?: boolean;
  isSilent?: boolean;
  /** The replies keep their form, so the screens on the way can be drawn from them too. */
  lastsTheWay?: boolean;
}

/** Markup, both quotes and the separators of the host's requests. Its scripts report the member that brought them. */
export const hostileText = (member: string): string =>
  `'"><img src=x onerror="ran('${member}')"><script>ran('${member}')</script>');ran('${member}');//\\ @@@@@ ##### $$$$$ | & $&`;

export const badDays: Day[] = [
  { name: 'no network', isOffline: true },
  { name: 'silence', isSilent: true },
  { name: 'status 500', reply: () => ({ status: 500, body: '' }) },
  { name: 'no XML', reply: () => ({ status: 200, body: '<html><p>Sign in to this Wi-Fi<br></html>' }) },
  ...['<junk>7</junk>', 'null', '{}', '[null]'].map((answer) => ({
    name: `the answer ${answer}`,
    reply: (usual: Reply) => withAnswer(usual, () => answer),
  })),
  withValues('numbers for texts', (value) => (isAddress(value) ? value : 7)),
  withValues('null for texts', (value) => (isWords(value) ? null : value)),
  withValues('hostile texts', (value, member) =>
    isWords(value) ? `${value} ${hostileText(member)}` : value,
  ),
];

const isAddress = (value: string) => /^http\S*\/generated\//.test(value);
/** What somebody has typed, as opposed to ids, flags, dates and addresses. */
const isWords = (value: string) =>
  /^[A-Z<].*[a-z]/s.test(value) && !/^(Yes|No|Success|True|False)$/.test(value);

type Change = (value: string, member: string) => string | number | null;

/** Changes each text of a reply that is JSON or XML. */
function withValues(name: string, change: Change): Day {
  return {
    name,
    lastsTheWay: true,
    reply: (usual) => withAnswer(usual, (answer) => changed(answer, change)),
  };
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
