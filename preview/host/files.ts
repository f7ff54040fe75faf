import type { HostReceiver } from '../../src/platform/host';

/** Where the stand-in phone keeps the app's files. */
const ROOT = '/data/data/com.apps.quorvel/';

/** The phone's files in memory, behind the plugin service `Files` (HOST.md). */
export class StandInFiles {
  readonly #files = new Map<string, Uint8Array<ArrayBuffer>>();
  /**
   * Paths here end in a slash, so that `#under` finds a directory that has no files yet.
   */
  readonly #directories = new Set<string>();

  /** The text of a file, by its path or address; empty when there is none. */
  read(address: string): string {
    // Decoding `undefined` gives an empty text, which is how a missing file reads as empty.
    return new TextDecoder().decode(this.#files.get(pathOf(address)));
  }

  bytes(address: string): Uint8Array<ArrayBuffer> | undefined {
    return this.#files.get(pathOf(address));
  }

  /**
   * Replaces the whole file. Bytes are kept without a copy, so the caller must not change the
   * array afterwards.
   */
  write(address: string, content: string | Uint8Array<ArrayBuffer>): void {
    this.#files.set(
      pathOf(address),
      typeof content === 'string' ? new TextEncoder().encode(content) : content,
    );
  }

  /**
   * An arrow function, because the host stores it apart from this object and `this` has to hold.
   * Actions throw what `fail` is to receive; awaiting them brings rejected promises there too.
   */
  readonly service: HostReceiver['plugin'] = async (_service, action, args, success, fail) => {
    const run = this.#actions[action];
    if (!run) return fail('no such action');
    try {
      success(await run(...(args as never[])));
    } catch (error) {
      fail(error);
    }
  };

  readonly #actions: Record<string, (...args: never[]) => unknown> = {
    root: () => `file://${ROOT}`,
    find: (name: string) => {
      const path = ROOT + name;
      if (!this.#files.has(path) && this.#under(path).length === 0) throw 'not found';
      return `file://${path}`;
    },
    remove: (name: string) => {
      if (!this.#files.delete(ROOT + name)) throw 'not found';
    },
    // Writes a piece at an offset and drops whatever followed it. With 10 bytes stored, `from` 4
    // and a piece of 3, the file ends up with 7: the old bytes 0 to 3, then the new ones. With
    // `from` 0 it starts anew.
    write: (name: string, data: string, from: number) => {
      const piece = Uint8Array.from(atob(data), (sign) => sign.charCodeAt(0));
      const whole = new Uint8Array(from + piece.length);
      if (from > 0) whole.set(this.#files.get(ROOT + name)?.subarray(0, from) ?? []);
      whole.set(piece, from);
      this.write(ROOT + name, whole);
      return `file://${ROOT}${name}`;
    },
    makeDirectory: (name: string) => {
      this.#directories.add(`${directoryOf(name)}/`);
      return `file://${directoryOf(name)}`;
    },
    list: (name: string) => {
      const directory = directoryOf(name);
      // Only the first step below the directory counts, so `a/b.txt` and `a/c.txt` both give `a`.
      // The directory's own entry gives an empty name, which is filtered out below: an empty
      // directory lists as nothing instead of failing.
      const names = this.#under(directory).map((path) => path.slice(directory.length + 1).split('/')[0]);
      if (names.length === 0) throw 'not found';
      return [...new Set(names)]
        .filter(Boolean)
        .map((name) => ({ name, address: `file://${directory}/${name}` }));
    },
    removeDirectory: (name: string) => {
      const paths = this.#under(ROOT + name);
      if (paths.length === 0) throw 'not found';
      for (const path of paths) if (!this.#files.delete(path)) this.#directories.delete(path);
    },
    download: async (source: string, target: string, headers: Record<string, string>) => {
      const reply = await exchange(source, { headers });
      this.write(target, new Uint8Array(await reply.arrayBuffer()));
    },
    upload: async (address: string, file: string, form: UploadForm) => {
      const content = this.#files.get(pathOf(file));
      // The same 0 that `exchange` throws when no reply came.
      if (!content) throw 0;
      const body = new FormData();
      for (const [name, value] of form.fields) body.append(name, value);
      body.append('file', new File([content], form.name, { type: form.type }));
      return (await exchange(address, { method: 'POST', headers: form.headers, body })).text();
    },
  };

  /** A directory is there as long as a path begins with it. */
  #under(path: string): string[] {
    // The added slash keeps `books` from matching `books2/a.txt`.
    return [...this.#files.keys(), ...this.#directories].filter((one) => one.startsWith(`${path}/`));
  }
}

interface UploadForm {
  name: string;
  type: string;
  fields: [string, string][];
  headers: Record<string, string>;
}

const pathOf = (address: string): string => address.replace('file://', '');

const directoryOf = (name: string): string => (name.startsWith('file://') ? pathOf(name) : ROOT + name);

/** Fails with the reply's HTTP status, or 0 when no reply came. */
async function exchange(address: string, request: RequestInit): Promise<Response> {
  const reply = await fetch(address, request).catch(() => null);
  if (!reply?.ok) throw reply?.status ?? 0;
  return reply;
}
