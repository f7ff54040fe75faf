import { text } from '../catalogue/quorvel_language';
import { byId } from '../platform/elements';
import { toaster } from '../platform/host';
import { html, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { persistent } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { inASecond, toolScreen } from './toolScreen';

declare module '../platform/operations' {
  interface Operations {
    torch: typeof torch;
    TorchONOFF: typeof TorchONOFF;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    switchTorch(state: 'on' | 'off'): void;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** "true" while the lamp is on. */
    _isSwitchedOn1: string;
  }
}

/** The lamp stays as it is when the screen is left. */
function torch(): void {
  inASecond(() => {
    const lamp = html`<button type="button" class="qrcode" aria-label="${text.torch_ui}" aria-pressed="${String(isOn())}" ${tap('TorchONOFF')}>
<img id="torchimageonoff" src="${pictureOf(isOn())}" alt=""></button>`;
    appendHtml(toolScreen('torch', lamp), 2, 2);
  });
}

function TorchONOFF(): void {
  const on = !isOn();
  persistent.set('_isSwitchedOn1', String(on));
  const picture = byId('torchimageonoff');
  picture?.setAttribute('src', pictureOf(on));
  picture?.parentElement?.setAttribute('aria-pressed', String(on));
  toaster.switchTorch(on ? 'on' : 'off');
}

/** The camera can't be opened while the torch holds its lamp. */
export function freeTheLamp(): void {
  if (isOn()) TorchONOFF();
}

const isOn = (): boolean => persistent.get('_isSwitchedOn1') === 'true';
const pictureOf = (on: boolean): string => (on ? 'images/torch-on.png' : 'images/torch-off.png');

// The host can't be asked about the lamp, so every start takes it to be off.
persistent.set('_isSwitchedOn1', 'false');

expose({ torch, TorchONOFF });
