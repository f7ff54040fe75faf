/*
 * Opens a coupon's picture in a viewer titled Coupon; the image is fitted whole into the view,
 * neither cropped nor stretched.
 */
import { html } from '../../../src/platform/markup';
import type { StandInHost } from '../../host';
import { openViewer } from '../../host/viewers';

export function install(host: StandInHost): void {
  host.methods.displayImageFromCoupon = (address: string) => {
    const view = document.createElement('div');
    view.innerHTML =
      html`<img src="${address}" alt="" style="width:100%;height:100%;object-fit:contain">`.toString();
    openViewer('Coupon', view);
  };
}
