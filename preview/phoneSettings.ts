/** The settings of a stand-in phone. They have to be there before anything of the runtime loads. */
import { USER_SERVICE_KEY } from './world';

const [, id] = location.pathname.split('/').slice(1);
window.quorvelSettings = {
  developmentServiceHost: `${location.host}/phone/${id}`,
  userServiceKey: USER_SERVICE_KEY,
};
