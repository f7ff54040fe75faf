/**
 * The stand-in host: what a phone's host application answers and keeps. The preview shows its calls and adds
 * screens to it (website view, scanner, payments); the tests look at the record of its calls.
 */
import type { HostReceiver } from '../src/platform/host';
import { StandInFiles } from './host/files';

export interface HostCall {
  kind: 'method' | 'request' | 'plugin';
  /** The method's or service's name; the exact text of a request. */
  name: string;
  /** The action of a plugin call; empty for services that do one thing. */
  action?: string;
  args: unknown[];
}

export interface StandInHost {
  /** Every call in order. */
  calls: HostCall[];
  /** The methods; a test may replace any of them. */
  methods: Record<string, (...args: never[]) => unknown>;
  /** The plugin services that answer, by name. */
  plugins: Record<string, HostReceiver['plugin']>;
  files: StandInFiles;
  /** What the host keeps across starts. */
  kept: {
    loginStatus: string;
    userStatus: string;
    loyaltyEmail: string;
    notifications: number;
    definition: string;
  };
  /** Told of each call. */
  onCall: (call: HostCall) => void;
}

/** The app definition that the host keeps. */
const DEFINITION = '/data/data/com.apps.quorvel/quorvel.xml';

export function installHost(kept: Partial<StandInHost['kept']> = {}): StandInHost {
  const files = new StandInFiles();
  const host: StandInHost = {
    calls: [],
    plugins: {
      Files: files.service,
      Contacts: (_service, _action, _args, success) =>
        success({ name: 'Nora', phones: ['+1 (555) 010-0199'] }),
    },
    methods: {},
    files,
    kept: {
      loginStatus: '',
      userStatus: '',
      loyaltyEmail: '',
      notifications: 0,
      get definition() {
        return files.read(DEFINITION);
      },
      set definition(text) {
        files.write(DEFINITION, text);
      },
    },
    onCall: () => {},
  };
  Object.assign(host.kept, kept);
  host.methods = answers(host);
  const record = (call: HostCall) => {
    host.calls.push(call);
    host.onCall(call);
  };
  window.toaster = new Proxy({} as NonNullable<Window['toaster']>, {
    get:
      (_, name: string) =>
      (...args: unknown[]) => {
        record({ kind: 'method', name, args });
        return host.methods[name]?.(...(args as never[]));
      },
  });
  window.hostReceiver = {
    request: (text) => record({ kind: 'request', name: text, args: [] }),
    plugin(service, action, args, success, fail) {
      record({ kind: 'plugin', name: service, action, args });
      const plugin = host.plugins[service];
      if (plugin) plugin(service, action, args, success, fail);
      else fail(`No service ${service}`);
    },
  };
  return host;
}

/** What a phone answers on an ordinary day. */
const answers = (host: StandInHost): StandInHost['methods'] => ({
  getLoginStatus: () => host.kept.loginStatus,
  setLoginStatus: (text: string) => {
    host.kept.loginStatus = text;
  },
  getUserStatus: () => host.kept.userStatus,
  setUserStatus: (text: string) => {
    host.kept.userStatus = text;
  },
  getloyalityEmail: () => host.kept.loyaltyEmail,
  setloyalityEmail: (email: string) => {
    host.kept.loyaltyEmail = email;
  },
  getGCMId: () => 'push-address',
  getUniqueDeviceId: () => 'stand-in-phone',
  getDeviceID: () => 'stand-in-phone',
  getDeviceToken: () => 'push-address',
  getFromNotification: () => 'false',
  returnNotificationCount: () => host.kept.notifications,
  SinglePageCheck: () => true,
  isLocationEnabled: () => true,
  Header_CheckDevice_ScreenResolution: () => Math.round(window.innerWidth * window.devicePixelRatio),
  CheckDevice_Screen_AppBackground: () =>
    window.innerHeight >= window.innerWidth ? 'Port_Default_PHONE' : 'Land_Default_PHONE',
  getAppPackageName: () => 'com.apps.quorvel',
  getInternalStorageFileDir: () => DEFINITION,
  updateApplicationXML: async (address?: string) => {
    const reply = address ? await fetch(address).catch(() => null) : null;
    if (reply?.ok) host.kept.definition = await reply.text();
  },
  readStoredFile: (address: string) => host.files.read(address),
});
