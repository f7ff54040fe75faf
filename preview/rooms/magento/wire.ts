/** How the stand-in store writes its replies. */
import { escapeText } from '../../../src/platform/markup';
import type { World } from '../../world';

export type Value = string | number | boolean | Value[] | Map<string, Value> | { [key: string]: Value };

/** Takes the arguments as they came, or read as JSON where they are an object or a list. */
export type Resource = (args: never, world: World) => Value;

/** What a resource throws to refuse a call. */
export class Fault extends Error {}

export const storeAnswer = (value: Value, element = 'callReturn'): string =>
  `<${element}>${written(value)}</${element}>`;

export const storeFault = (message: string): string =>
  `<SOAP-ENV:Fault><faultstring>${escapeText(message)}</faultstring></SOAP-ENV:Fault>`;

export const isFault = (answer: string): boolean => answer.startsWith('<SOAP-ENV:Fault>');

export const inEnvelope = (answer: string): string =>
  `<?xml version="1.0" encoding="UTF-8"?><SOAP-ENV:Envelope xmlns:SOAP-ENV="http://schemas.xmlsoap.org/soap/envelope/"><SOAP-ENV:Body>${answer}</SOAP-ENV:Body></SOAP-ENV:Envelope>`;

function written(value: Value): string {
  if (typeof value !== 'object') return escapeText(String(value));
  if (Array.isArray(value)) return value.map((item) => `<item>${written(item)}</item>`).join('');
  return writtenPairs(value instanceof Map ? [...value] : Object.entries(value));
}

const writtenPairs = (pairs: [string, Value][]): string =>
  pairs.map(([key, value]) => `<item><key>${key}</key><value>${written(value)}</value></item>`).join('');
