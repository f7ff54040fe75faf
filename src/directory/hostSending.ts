import { postByHost } from '../shell/host/hostAnswers';
import { sendOnce } from '../shell/sendOnce';

/** Has the host send something with its pictures, one at a time. A silent host counts as a lost request; the input stays. */
export function sendByHost(errand: 'listing' | 'profile' | 'service request', handOver: () => void): void {
  sendOnce(`directory ${errand}`, { send: () => postByHost(errand, handOver) });
}
