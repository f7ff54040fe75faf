/** The shell: the files that expose operations. */
import './alerts';
import './appendHtml';
import './navigation/backKey';
import './launches/beacons';
import './code';
import './host/hostCallbacks';
import './links/deeplink';
import './navigation/openPage';
import './pageHelpers';
import './launches/pushLaunch';
import './host/plugins';
import './launches/refreshAndPush';
import './monthNames';
