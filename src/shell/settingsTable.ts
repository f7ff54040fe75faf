import { valueIn } from '../platform/definition';
import { settings } from '../platform/settings';
import { persistent } from '../platform/stores';

/** The settings of the app definition that are kept in the persistent store. */
declare module '../platform/stores' {
  interface PersistentKeys {
    /** "sa" for an Arabic app. */
    appLanguageCheck: string;
    layout: string;
    appVersion: string;
    AppName: string;
    ApplicationName: string;
    iconName: string;
    iconPath: string;
  }
}

export function copySettings(definition: Document, _when: 'firstLaunch' | 'update'): void {
  const value = (name: string) => valueIn(definition, name) ?? '';
  persistent.set('layout', value('layout'));
  persistent.set('appVersion', value('version'));
  persistent.set('applicationID', value('appId'));
  persistent.set('reseller', serviceHostIn(definition));
  persistent.set('AppName', valueIn(definition, 'headerBarTitle') ?? value('appName'));
  persistent.set('ApplicationName', value('appName'));
  persistent.set('iconName', value('iconName'));
  persistent.set('iconPath', value('iconPath'));
}

/** The host name of the service that published the app. */
export function serviceHostIn(definition: Document): string {
  const domain = valueIn(definition, 'reseller') ?? '';
  return domain === settings.developmentServiceHost
    ? domain
    : `${valueIn(definition, 'servernamequor')}.${domain}`;
}
