import type { World } from '../world';
import { angularSoap } from './angular-soap';
import { appUserSoap } from './app-user-soap';
import { formBuilderSoap, paymentNotice } from './form-builder-soap';
import { reviewsSoap } from './reviews-soap';
import { soap } from './soap';
import { googlePlus, instagram } from './socialProfiles';
import { utilitySoap } from './utility-soap';
import { overnightRolls, todaysBake } from './webPages';

/** The answer of a method: the text of the reply's `return` element. */
export type ServiceMethod = (fields: Record<string, string>, world: World) => string;
export type Service = Record<string, ServiceMethod>;

/** Requests that are no service calls, by path: they answer with the whole body. */
export type PathHandler = (body: string, world: World, query: URLSearchParams) => string;

/** The stand-in services, by the word in their address. A module adds its own in a file of that name. */
export const services: Record<string, Service> = {
  'angular-soap': angularSoap,
  'app-user-soap': appUserSoap,
  'form-builder-soap': formBuilderSoap,
  'reviews-soap': reviewsSoap,
  soap,
  'utility-soap': utilitySoap,
};

export const paths: Record<string, PathHandler> = {
  'code_page_html/todays-bake.html': todaysBake,
  'media/user_space/4711/editor_page/overnight-rolls.html': overnightRolls,
  'mobile_api/gplus.php': googlePlus,
  'mobile_api/instagram.php': instagram,
  'paypalmobile/notify-form-builder/appId/4711': paymentNotice,
};
