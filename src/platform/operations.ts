/**
 * Operations that markup, the native host and other rooms call by name on the page's global object.
 * Each module adds its own to the interface, beside the function:
 *
 *   declare module './operations' { interface Operations { openPage: typeof openPage } }
 *   expose({ openPage });
 */
// biome-ignore lint/suspicious/noEmptyInterface: the modules fill it
export interface Operations {}

type Call = (...args: never[]) => unknown;
export type OperationName = keyof Operations;
export type OperationArguments<Name extends OperationName> = Operations[Name] extends Call
  ? Parameters<Operations[Name]>
  : never;
type Result<Name extends OperationName> = Operations[Name] extends Call
  ? ReturnType<Operations[Name]>
  : never;

const page = globalThis as unknown as Record<string, unknown>;

/**
 * Makes the `expose` of one script. Within a script a name is defined once; a script that is loaded
 * later makes an `expose` of its own and so may replace an operation for every caller.
 */
export function exposer() {
  const names = new Set<string>();
  return (operations: Partial<Operations>): void => {
    for (const [name, operation] of Object.entries(operations)) {
      if (names.has(name)) throw new Error(`The operation ${name} is defined twice`);
      names.add(name);
      page[name] = operation;
    }
  };
}

export const expose = exposer();

/** Calls an operation by its name, looked up now; one that isn't there (yet) does nothing. */
export function call<Name extends OperationName>(
  name: Name,
  ...args: OperationArguments<Name>
): Result<Name> | undefined {
  const operation = page[name];
  return typeof operation === 'function' ? operation(...(args as unknown[])) : undefined;
}

/** Puts the values of a state object on the page's global object, where markup and the host read and write them. */
export function exposeValues(state: object): void {
  for (const name of Object.keys(state)) {
    Object.defineProperty(page, name, {
      configurable: true,
      get: () => Reflect.get(state, name),
      set: (value) => Reflect.set(state, name, value),
    });
  }
}
