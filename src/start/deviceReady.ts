import { onBackKey, onDevice } from '../platform/hostEvents';
import { onBackKeyDown } from '../shell/backKey';
import { loadData } from '../shell/code';

/** Starts the runtime once the host is ready. */
onDevice(() => {
  onBackKey(backDeviceManage);
  loadData();
});

function backDeviceManage(): void {
  onBackKeyDown();
}
