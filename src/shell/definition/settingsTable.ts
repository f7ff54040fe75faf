import { givenIn, valueIn } from '../../platform/definition';
import { settings } from '../../platform/settings';
import { type PersistentKeys, persistent } from '../../platform/stores';

/** The settings of the app definition that are kept in the persistent store. */
declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "sa" for an Arabic app. */
    appLanguageCheck: string;
    layout: string;
    /** "YES" when the grid layouts show a banner above the home entries. */
    layoutHeader: string;
    /** The banner's pictures, joined by commas. */
    navigationSlider: string;
    /** The version of the running app definition. */
    appVersion: string;
    applicationPackage: string;
    /** The title of the header bar. */
    AppName: string;
    ApplicationName: string;
    owneremail: string;
    ownerName: string;
    resellerId: string;
    appIcon: string;
    appShareMessage: string;
    trackerSiteId: string;
    iconName: string;
    iconPath: string;
  }
}

/** When settings are copied: at every launch, when the shipped definition is read, or when an update arrives. */
type Moment = 'launch' | 'firstLaunch' | 'update';

interface Setting {
  /** The element of the definition, or how the value is found. */
  from: string | ((definition: Document) => string | null);
  /** Without a key the setting only has to be there. */
  key?: keyof PersistentKeys;
  copied?: readonly Moment[];
  /** A definition without it can't be used. */
  required?: true;
}

const ALWAYS = ['launch'] as const;
const FIRST = ['firstLaunch'] as const;
const WITH_EACH_DEFINITION = ['firstLaunch', 'update'] as const;

const settingsTable: readonly Setting[] = [
  { from: 'lang', key: 'appLanguageCheck', copied: ALWAYS, required: true },
  { from: 'layout', key: 'layout', copied: WITH_EACH_DEFINITION, required: true },
  { from: 'navigationSlider', key: 'navigationSlider', copied: WITH_EACH_DEFINITION },
  { from: 'layoutHeader', key: 'layoutHeader', copied: WITH_EACH_DEFINITION },
  { from: 'version', key: 'appVersion', copied: WITH_EACH_DEFINITION, required: true },
  { from: 'appId', key: 'applicationID', copied: WITH_EACH_DEFINITION, required: true },
  { from: packageIn, key: 'applicationPackage', copied: FIRST },
  { from: serviceHostIn, key: 'reseller', copied: WITH_EACH_DEFINITION, required: true },
  // Orders and forms are mailed to this address: a new one has to count at once.
  { from: 'owneremail', key: 'owneremail', copied: WITH_EACH_DEFINITION },
  { from: 'ownerName', key: 'ownerName', copied: FIRST },
  { from: resellerIdIn, key: 'resellerId', copied: FIRST },
  { from: 'appIcon', key: 'appIcon', copied: FIRST },
  { from: titleIn, key: 'AppName', copied: WITH_EACH_DEFINITION },
  { from: 'appName', key: 'ApplicationName', copied: FIRST, required: true },
  { from: 'trackerSiteId', key: 'trackerSiteId', copied: WITH_EACH_DEFINITION },
  { from: 'appShareMessage', key: 'appShareMessage', copied: WITH_EACH_DEFINITION },
  { from: 'iconName', key: 'iconName', copied: WITH_EACH_DEFINITION, required: true },
  { from: 'iconPath', key: 'iconPath', copied: WITH_EACH_DEFINITION, required: true },
  { from: 'pageid', required: true },
  { from: 'pageNewid', required: true },
];

/** Copies the settings of that moment; one that the definition lacks keeps its stored value. */
export function copySettings(definition: Document, moment: Moment): void {
  for (const { from, key, copied } of settingsTable) {
    const value = key && copied?.includes(moment) ? read(definition, from) : null;
    if (key && value !== null) persistent.set(key, value);
  }
  // A blank list means that there is no banner.
  if (!persistent.get('navigationSlider')?.trim()) persistent.remove('navigationSlider');
}

/** Whether a definition holds everything that an app can't do without. */
export const isComplete = (definition: Document): boolean =>
  settingsTable.every(({ from, required }) => !required || read(definition, from) !== null);

const read = (definition: Document, from: Setting['from']): string | null =>
  typeof from === 'string' ? valueIn(definition, from) : from(definition);

/** The host name of the service that published the app. */
function serviceHostIn(definition: Document): string | null {
  const [label, domain] = [valueIn(definition, 'servernamequor'), valueIn(definition, 'reseller')];
  if (domain && domain === settings.developmentServiceHost) return domain;
  return label && domain && `${label}.${domain}`;
}

function packageIn(definition: Document): string {
  return `com.apps.quorvel${valueIn(definition, 'appId')}`;
}

function titleIn(definition: Document): string | null {
  return givenIn(definition, 'headerBarTitle') ?? valueIn(definition, 'appName');
}

function resellerIdIn(definition: Document): string | null {
  const isThere = definition.getElementsByTagName('resellerId').length > 0;
  return isThere ? (givenIn(definition, 'resellerId') ?? '0') : null;
}
