import { toaster } from '../../platform/host';
import { call } from '../../platform/operations';
import { laterHere } from '../../platform/visits';
import { isPageType, pageSection, pageTypes } from '../pageTypes';
import { state } from '../state';
import { closeWebsite } from './closeWebsite';
import { isSignedIn, loginGate, needsSignIn } from './loginGate';

declare module '../../platform/host' {
  interface HostMethods {
    isLocationEnabled(): boolean;
    /** Opens the device's location settings. */
    openLocationSetting(): void;
  }
}

/** Which page of a type: its section is the one with that `indexval`. */
export interface PageAddress {
  type: string | undefined;
  indexval: number;
}

/** Leads to a page: past the login gate to the entry function of its type. A type without one opens nothing. */
export function dispatch({ type, indexval }: PageAddress, gate?: Parameters<typeof loginGate>[2]): void {
  if (!isPageType(type)) return;
  const section = pageSection(type, indexval);
  // The website page closes the last website itself, but a sign-in page would open out of sight below that.
  if (type !== 'website' || (needsSignIn(section) && !isSignedIn())) closeWebsite();
  if (!canOpen(type)) return;
  state.$menuXmlData = section;
  loginGate(state.$menuXmlData, () => laterHere(() => call(pageTypes[type].entry, indexval), 10), gate);
}

/** A map needs the device's position; without it the location settings open in its place. */
export function canOpen(type: string): boolean {
  if (type !== 'map' || toaster.isLocationEnabled()) return true;
  toaster.openLocationSetting();
  return false;
}

/** What `openPage` takes for a page: its home position, or an identifier where it has no home entry. */
export function placeOf({ type, indexval }: PageAddress): string {
  const position = state.PageID.findIndex((entry, at) => entry === type && state.PageIndex[at] === indexval);
  return position < 0 ? `${type}_1_${indexval + 1}` : String(position);
}

/** The page of an identifier such as "news_1_3": the type, and the number that its `indexval` is one less than. */
export function pageNamed(identifier: string): PageAddress {
  const [type, , number] = identifier.split('_');
  return { type, indexval: Math.max(0, Number(number) - 1 || 0) };
}
