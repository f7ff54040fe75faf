import { exposer } from '../../platform/operations';

/** This script's operations replace those of the runtime. */
export const expose = exposer();
