import { elementsIn, parseXml, withoutControls } from './definition';
import { escapeText } from './markup';
import { settings } from './settings';
import { keptText, persistent } from './stores';
import { fetchText, RequestError } from './web';

declare module './stores' {
  interface PersistentKeys {
    /** Host name of the service that published the app. */
    reseller: string;
    applicationID: string;
  }
}

/** A field's name and text, in the order of sending; 'cdata' for free text that may hold markup. */
export type ServiceField = readonly [name: string, value: string | number | null, form?: 'cdata'];

export interface ServiceCall {
  /** Such as "app-user-soap". */
  service: string;
  method: string;
  fields: readonly ServiceField[];
  /** Where a "/" stands after the method: in the envelope's namespace, or there and in the address. */
  slash?: 'namespace' | 'both';
  /** For the few methods whose namespace is not the address. */
  namespace?: string;
  /** Where the call goes, if not to the app's service host. The namespace still names that one. */
  host?: string;
  /** Gives up after this time (ms), not after that of the settings. */
  within?: number;
  /** For the few methods that want more than "text/xml". */
  contentType?: string;
}

/**
 * Asks the service; the answer is the text of the reply's `return` element without the blanks around it, empty when there
 * is none. A fault, or a reply without an envelope, is a lost request: a `RequestError` of the status 0, after which nobody
 * knows whether the call took effect. An empty reply is another error, because to some callers it means that all went well.
 */
export async function askService(call: ServiceCall): Promise<string> {
  const { address, exchange } = envelope(call);
  const reply = await fetchText(address, { ...exchange, within: call.within });
  if (reply.trim() === '') throw new Error(`The reply of ${call.method} is empty`);
  const [heard] = ENVELOPE.exec(reply) ?? [];
  const answer = heard ? answerIn(heard) : null;
  if (answer === null) throw new RequestError(0, address, reply);
  return answer;
}

/**
 * The service's programs may print notices around it. Without one, a program has broken off, or a network that wants a
 * sign-in has answered with a page of its own.
 */
const ENVELOPE = /<((?:[\w.-]+:)?Envelope)[\s>].*<\/\1\s*>/s;

/** The field by which most calls name the app. */
export const appIdField = () => ['appId', persistent.get('applicationID')] as const;

/** For the settings that list the apps to which an exception applies. */
export const isAppAmong = (apps: readonly string[]): boolean => apps.includes(keptText('applicationID'));

/** The address of a path on the service host, such as "/webservices/Appuser.php". */
export const serviceAddress = (path: string, host?: string): string =>
  `${settings.scheme}://${host || persistent.get('reseller')}${path}`;

/**
 * For an address that the service or the definition names. Where the service speaks https, nobody on the way may read or
 * change what comes from it, even if the address begins with "http:".
 */
export const secured = (address: string): string =>
  settings.scheme === 'https' ? address.replace(/^\s*http:/i, 'https:') : address;

function envelope(call: ServiceCall) {
  const { service, method, fields, slash, namespace, host, contentType = 'text/xml' } = call;
  const path = `/services/${service}#${method}`;
  const plain = serviceAddress(path);
  const address = serviceAddress(slash === 'both' ? `${path}/` : path, host);
  const space = namespace ?? (slash ? `${plain}/` : plain);
  return { address, exchange: { body: envelopeText(method, space, fields), contentType } };
}

/** The body of a call; a store's API takes the same. */
export const envelopeText = (method: string, namespace: string, fields: readonly ServiceField[]): string =>
  '<?xml version="1.0" encoding="utf-8"?> ' +
  '<soap:Envelope xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance"  ' +
  'xmlns:xsd="http://www.w3.org/2001/XMLSchema" ' +
  'xmlns:soap="http://schemas.xmlsoap.org/soap/envelope/"> <soap:Body>' +
  `<${method} xmlns="${escapeText(namespace)}">${fields.map(element).join('')}</${method}>` +
  '</soap:Body></soap:Envelope>';

function element([name, value, form]: ServiceField): string {
  // A pasted text can hold control signs; no XML can, and the service would refuse the whole call.
  const text = withoutControls(String(value));
  if (form !== 'cdata')
    return `<${name}>${text.replace(/[&<>]/g, (sign) => SIGNS[sign] as string)}</${name}>`;
  return `<${name}><![CDATA[${text.replaceAll(']]>', ']]]]><![CDATA[>')}]]></${name}>`;
}

const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

/**
 * The web view's parser is slow with escapes, and an answer that is a document consists of them: thousands of records
 * would stop a cheap phone for more than half a second. So the text of a long reply goes past the parser.
 */
const LONG = 100_000;
const PLAIN_ANSWER = /^(.{0,2000}?<(?:\w+:)?return(?:\s[^<>]*)?>)([^<]+)(<\/(?:\w+:)?return>.*)$/s;

const unescaped = (text: string): string =>
  text
    .replace(/\r\n?/g, '\n')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&quot;', '"')
    .replaceAll('&apos;', "'")
    // The escapes of single signs come last and in one go, because what they give may look like another escape.
    .replace(/&(?:amp|#(\d+|x[\da-fA-F]+));/g, (_, code) =>
      code ? String.fromCodePoint(Number(`0${code}`)) : '&',
    );

/** Null for a fault, and for what is no XML. */
function answerIn(reply: string): string | null {
  const [, before, escaped, after] = (reply.length > LONG && PLAIN_ANSWER.exec(reply)) || [];
  if (escaped) return answerIn(`${before}${after}`) === null ? null : unescaped(escaped).trim();
  const document = parseXml(reply);
  const named = (name: string) => elementsIn(document, '*').find(({ localName }) => localName === name);
  return document && !named('Fault') ? (named('return')?.textContent?.trim() ?? '') : null;
}
