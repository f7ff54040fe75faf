import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { session } from '../../platform/stores';
import { fetchJson } from '../../platform/web';

declare module '../../platform/operations' {
  interface Operations {
    getcurrentcountry: typeof getcurrentcountry;
  }
}

/** Looks up the country of the phone's internet address, which the address forms preselect. Nothing waits for it. */
export async function getcurrentcountry(): Promise<void> {
  const reply = await fetchJson<{ countryCode?: unknown } | null>(`${settings.countryService}/json`).catch(
    () => null,
  );
  session.set('getcurrentcountry', typeof reply?.countryCode === 'string' ? reply.countryCode : '');
}

expose({ getcurrentcountry });
