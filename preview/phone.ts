/** Makes a browser window a phone: the stand-in host, and the ready event once the runtime has loaded. */
import { installHost } from './host';

const [, id] = location.pathname.split('/').slice(1);
window.quorvelSettings = { developmentServiceHost: `${location.host}/phone/${id}` };
installHost();
addEventListener('load', () => document.dispatchEvent(new Event('deviceready')));
