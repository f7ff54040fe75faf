/** The social network: its entry and its home. The screens are in `network/`; README.md tells how they hang together. */
import { drawer } from '../platform/drawer';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { keptText, persistent } from '../platform/stores';
import { restoreLanguage } from '../shell/language';
import { resetTop100 } from './network/people/top100';
import { getsociallogin } from './network/session/signIn';
import { loadStream, scrollToTop } from './network/stream/homeStream';
import './network/activity/myStream';
import './network/activity/search';
import './network/people/editProfile';
import './network/people/followLists';
import './network/people/suggestions';
import './network/posts/comment';
import './network/posts/klusters';
import './network/session/leaving';
import './network/settings/account';
import './network/settings/settings';
import './network/stream/cardControls';
import './network/stream/posting';

declare module '../platform/operations' {
  interface Operations {
    indexsocial: typeof indexsocial;
    movidHome: typeof indexsocial;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Any text opens the social network to a visitor without a member id. */
    getValues(): string;
  }
}

export async function getsocialapp(): Promise<void> {
  restoreLanguage();
  const isLetIn = Boolean(toaster.getValues());
  await (keptText('userid') || isLetIn ? indexsocial() : getsociallogin());
}

async function indexsocial(): Promise<void> {
  persistent.set('uploadtype', 'text');
  resetTop100();
  drawer.close();
  scrollToTop();
  await loadStream({ takesMenu: true });
}

expose({ getsocialapp, indexsocial, movidHome: indexsocial });
