/*
 * Walks the home screen of the demo app and checks that each entry leads somewhere. The first test
 * loads one definition at a time into the shared `state` and compares its parallel lists with the
 * page types and with the operations on `window`. The second needs only the plain definition and
 * holds its types against `demoHome`.
 */
import { expect, test } from 'vitest';
import { listOf, parseXml, valueIn } from '../src/platform/definition';
import { pageNamed } from '../src/shell/navigation/dispatcher';
import { isPageType, pageSection, pageTypes } from '../src/shell/pageTypes';
import { state } from '../src/shell/state';
import { extraScripts } from '../src/start/extraScripts';
import { shippedDefinition } from '../test/phone';
import { demoHome } from './demoHome';
import '../src/start/main';

/**
 * The first four page types are the tabs, for which `demoHome` has no pictures.
 */
const TABS = 4;

// The plain demo comes first: a script that was loaded stays.
test.each(['', ...Object.keys(extraScripts)])(
  'Every home entry of the demo app has a name, an icon, a section and an operation that opens it: %s',
  async (script) => {
    if (script) await import(/* @vite-ignore */ `/src/${extraScripts[script]?.entry}`);
    state.masterData = parseXml(await shippedDefinition(script)) ?? undefined;
    const home = (list: string) => listOf(valueIn(state.masterData, list));
    const identifiers = home('pageIdentifierBecon');
    expect(identifiers.map((identifier) => pageNamed(identifier).type)).toEqual(home('pageid'));
    expect([home('pageNewid').length, home('iconName').length]).toEqual(Array(2).fill(identifiers.length));
    // The type is tested first, because the other two conditions look it up in `pageTypes`. The
    // list holds the identifiers themselves, so a failure names the dead entries.
    const dead = identifiers.filter((identifier) => {
      const { type, indexval } = pageNamed(identifier);
      return (
        !isPageType(type) ||
        (pageTypes[type].section && !pageSection(type, indexval)) ||
        !(pageTypes[type].entry in window)
      );
    });
    expect(dead).toEqual([]);
  },
);

test('Every page type of the demo app has its place on the home screen, and a picture', async () => {
  const types = listOf(valueIn(parseXml(await shippedDefinition()), 'pageid'));
  expect(types.slice(TABS).filter((type) => !demoHome[type])).toEqual([]);
});
