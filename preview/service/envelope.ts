/** Reads a service call and writes its reply, as the service does on the wire. */
export function readEnvelope(body: string): { method: string; fields: [string, string][] } {
  const [, method = '', inner = ''] =
    /<soap:Body>\s*<([\w-]+)[^>]*>([\s\S]*)<\/\1>\s*<\/soap:Body>/.exec(body) ?? [];
  const fields = Array.from(
    inner.matchAll(/<([\w-]+)>((?:<!\[CDATA\[[\s\S]*?\]\]>|[^<])*)<\/\1>/g),
    ([, name, value]): [string, string] => [name as string, plain(value as string)],
  );
  return { method, fields };
}

export const writeReply = (method: string, answer: string): string =>
  `<?xml version="1.0" encoding="UTF-8"?><SOAP-ENV:Envelope xmlns:SOAP-ENV="http://schemas.xmlsoap.org/soap/envelope/"><SOAP-ENV:Body><ns1:${method}Response xmlns:ns1="urn:${method}"><return>${answer.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`)}</return></ns1:${method}Response></SOAP-ENV:Body></SOAP-ENV:Envelope>`;

const NAMES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" };

/** The text of an element, with its CDATA sections and references resolved. */
export const plain = (text: string): string =>
  text.replace(
    /<!\[CDATA\[([\s\S]*?)\]\]>|&(?:#(\d+)|(\w+));/g,
    (all, section?: string, code?: string, name?: string) =>
      section ?? (code ? String.fromCodePoint(Number(code)) : (NAMES[name as string] ?? all)),
  );
