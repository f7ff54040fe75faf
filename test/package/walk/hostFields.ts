/** The texts that the host takes apart (HOST.md). Whatever other people have written, each keeps its number of fields. */
import type { HostCall } from '../../../preview/host';

/** Every separator of the host, for a text or an address of other people. */
export const SEPARATORS = '@@@@@ ###### @@--@@ %%% && __ , $1234$';

/** By the beginning of a call's name: the separators of its text, or of the members of a plugin call's object. */
const JOINED: [RegExp, Record<string, string[]>][] = [
  [/^(show|bottom|fullscreenwesite)http|^goToPdfReader/, { text: ['@@@@@'] }],
  [/^sendemail/, { text: ['######'] }],
  [/^(maplocation|gpslocation):/, { text: ['&&'] }],
  [/^showDirectoryOnMap/, { text: ['%%%', '&&'], pins: [','] }],
  [/^rateAndShare/, { text: ['%%% ', ','] }],
  [/^Photo/, { videoInfo: [','], pictext: [','], piclikes: [','], piccomments: [','] }],
  [/^PlayerViewer/, { url: ['@@--@@', '#####'], appName: ['#####'] }],
  [/^YouTube/, { videoandvideoinfo: ['__'] }],
];

/** Compares the calls of one tap with those of the same tap on a good day. */
export function extraFields(calls: HostCall[], usualCalls: HostCall[]): string[] {
  return JOINED.flatMap(([name, members]) => {
    const [call, usual] = [calls, usualCalls].map((list) => list.find((it) => name.test(it.name)));
    if (!call || !usual) return [];
    return Object.entries(members).flatMap(([member, separators]) =>
      separators
        .filter((separator) => count(call, member, separator) > count(usual, member, separator))
        .map((separator) => `"${separator}" adds a field to the ${member} of ${usual.name.slice(0, 30)}`),
    );
  });
}

function count({ kind, name, args: [first] }: HostCall, member: string, separator: string): number {
  const text = kind === 'request' ? name : kind === 'method' ? first : Reflect.get(Object(first), member);
  // The map of one place has a ninth field, and its one title may hold commas.
  if (member === 'pins' && String(text).split('%%%').length !== 8) return 0;
  return String(text).split(separator).length;
}
