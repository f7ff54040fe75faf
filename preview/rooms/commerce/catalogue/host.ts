/** The stand-in phone's share sheet for a dish, and its player for a product's own video. */
import type { StandInHost } from '../../../host';
import { note } from '../../../host/phoneApps';
import { openViewer } from '../../../host/viewers';

export function install(host: StandInHost): void {
  host.methods.sharefoodproduct = (name: string, price: string) =>
    openViewer('Share', note('Share with …', `${name} · ${price}`));
  host.methods.playCustomeVideoFoodorder = (address: string) =>
    openViewer('Video player', note('Playing', address));
}
