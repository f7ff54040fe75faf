/** The web pages that the service keeps for the demo app: the owner's own HTML, and the copy of what the builder wrote. */
import { readFileSync } from 'node:fs';
import { html, type Markup, raw } from '../../../src/platform/markup';
import type { PathHandler } from '../../service/handlers';

/** What comes out of the oven today; the hours that are over turn pale. */
export const todaysBake: PathHandler = (_body, { host }) =>
  page(
    host,
    html`<img src="images/demo/croissant.png" alt=""><h1>Today’s bake</h1><p>Still warm when you get here:</p>
<ul>${BAKES.map(([hour, bread]) => html`<li data-hour="${hour}"><b>${hour}:00</b> ${bread}</li>`)}</ul>
<script>for (const bake of document.querySelectorAll('li')) bake.style.opacity = bake.dataset.hour < new Date().getHours() ? 0.5 : 1</script>`,
  );

const BAKES = [
  [7, 'Sourdough and rye'],
  [8, 'Butter croissants'],
  [10, 'Cinnamon knots'],
  [12, 'Focaccia with rosemary'],
  [15, 'Plum cake'],
] as const;

/** The editor page, as the app definition has it too. */
export const overnightRolls: PathHandler = (_body, { host }) => {
  const definition = readFileSync('public/quorvel.xml', 'utf8');
  const [, heading = '', body = ''] =
    /<editorPageHeading>(.*?)<.*?<editorPageBody><!\[CDATA\[(.*?)\]\]>/s.exec(definition) ?? [];
  return page(host, html`<h1>${raw(heading)}</h1>${raw(body)}`);
};

export const page = (host: string, content: Markup): string =>
  html`<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><base href="http://${host}/"><style>
body{margin:0 auto;max-width:640px;padding:24px;font:17px/1.5 Georgia,serif;color:#3a281e;background:#fffaf2}
h1{margin:0 0 12px;line-height:1.2;color:#6b3a24}img{display:block;width:100%;margin-bottom:24px;border-radius:16px}
li{margin-bottom:8px}ul{padding-inline-start:20px}
</style><body dir="auto">${content}`.toString();
