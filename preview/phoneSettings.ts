/** The settings of a stand-in phone have to be there before anything of the runtime loads. */
import { standInSettings } from './standInSettings';

const [, id] = location.pathname.split('/').slice(1);
// A phone that loads the package from files has brought its own.
window.quorvelSettings ??= standInSettings(`${location.host}/phone/${id}`);
