import type { Markup } from '../platform/markup';
import { openScreen } from '../shell/appendHtml';

/** Shows a form of the form builder. The empty one that follows a sent form takes its place. */
export const placeForm = (form: Markup): void => openScreen(form, { inPlaceOf: '.appointment, .quote-form' });
