import { exposeValues } from '../platform/operations';
import { keepWithPage } from '../shell/navigation/keptValues';

/** What the tools page that was opened last hands to its tools. */
export const toolsState = {
  /** "c" for Celsius, anything else for Fahrenheit. */
  weatherType: '',
  /** One blank means that it isn't set. */
  editorClientId: '',
  editorClientSecret: '',
  /** The device's position as it was told last; empty until then. */
  latitude: '' as string | number,
  longitude: '' as string | number,
};
exposeValues(toolsState);
keepWithPage(toolsState, ['weatherType', 'editorClientId', 'editorClientSecret']);
