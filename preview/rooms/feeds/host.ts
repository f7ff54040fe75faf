import type { StandInHost } from '../../host';
import { note } from '../../host/phoneApps';
import { openViewer } from '../../host/viewers';

export function install(host: StandInHost): void {
  host.methods.openRssReader = (address: string) => openViewer('Feed reader', note('Reading', address));
}
