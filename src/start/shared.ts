/**
 * What the scripts of `src/older` use of the running page, by its place below `src`. They are loaded after this script
 * and share its modules, their state and their stores, instead of bringing copies. The build fails for a module that
 * is missing here.
 */
import * as textpage from '../pages/textpage';
import * as definition from '../platform/definition';
import * as operations from '../platform/operations';
import * as state from '../shell/state';

export const modules = {
  'pages/textpage': textpage,
  'platform/definition': definition,
  'platform/operations': operations,
  'shell/state': state,
};
