/*
 * Leaves a page that holds a frame, lets 600 ms pass, and checks whether the same frame element is
 * still in the document.
 */
import { expect, test } from 'vitest';
import { pass, stopTime } from '../../test/ownTime';
import { startPhone } from '../../test/phone';
import { shown } from '../../test/screens';
import { html } from '../platform/markup';
import { appendHtml, openScreen } from '../shell/appendHtml';
import './films';

test.each([
  ['another site’s player is silent', 'embed/7', false],
  ['a form in a frame is as the user has left it', 'form?embedded=true', true],
])('Once its page has been left, %s', async (_, address, isKept) => {
  startPhone({ definition: '' });
  appendHtml(html`<iframe src="https://films.example/${address}"></iframe>`, '', 1);
  const [frame] = shown('iframe');
  stopTime();
  openScreen(html`next`);
  pass(600);
  // A silenced player is swapped for a clone, so the count stays 1 while the old element is
  // disconnected.
  expect([frame?.isConnected, document.querySelectorAll('.page iframe').length]).toEqual([isKept, 1]);
});
