/** The runtime's one script: every module exposes its operations when it loads. */
import '../shell/alerts';
import '../shell/appendHtml';
import '../shell/backKey';
import '../shell/beacons';
import '../shell/code';
import '../shell/hostCallbacks';
import '../shell/deeplink';
import '../shell/openPage';
import '../shell/pageHelpers';
import '../shell/pushLaunch';
import '../shell/plugins';
import '../shell/refreshAndPush';
import '../home/getIndexData';
import '../home/orientation';
import '../pages/textpage';
import './deviceReady';
import './tracker';
