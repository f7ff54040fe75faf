import type { Service } from './services';

/** The accounts of app users. */
export const appUserSoap: Service = {
  userActiveDeactive: () => 'true',
  checkAppRegister: () => 'false',
};
