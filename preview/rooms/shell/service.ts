/*
 * Gathers the two services under the names that requests use.
 */
import { angularSoap } from './angular-soap';
import { utilitySoap } from './utility-soap';

export const services = { 'angular-soap': angularSoap, 'utility-soap': utilitySoap };
