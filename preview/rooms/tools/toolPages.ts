/** Small stand-ins for the tools that are web pages of the service and of the builder. */
import { html } from '../../../src/platform/markup';
import type { PathHandler } from '../../service/handlers';
import { page } from '../pages/webPages';

/**
 * Shared by the two form pages, whose last element is the output for the result.
 */
const CONTROLS = html`<style>input,select,output{display:block;box-sizing:border-box;width:100%;margin:12px 0;padding:12px;font:inherit}
output{font-size:32px;padding-inline:0}</style>`;

/**
 * One handler on the drawing serves all shapes, since `event.target` is the shape that was hit and
 * `paint` is the input found by its id. A click beside the shapes colours the drawing itself, and
 * the shapes not yet painted inherit that.
 */
export const colouringBook: PathHandler = (_body, { host }) =>
  page(
    host,
    html`<h1>Colouring book</h1><input id="paint" type="color" value="#e2703a" style="width:100%;height:48px">
<svg viewBox="0 0 120 120" fill="#fff" stroke="#3a281e" stroke-linejoin="round" onclick="event.target.style.fill = paint.value">
<circle cx="100" cy="24" r="10"/><path d="M58 16v60H22z"/><path d="M62 28v48h30z"/><path d="M18 80h84L88 98H32z"/>
<path d="M2 96q14-8 29 0t29 0 29 0 29 0v20H2z"/></svg>`,
  );

/**
 * Inside the form's handler its fields are in scope by name. No input event comes on loading, so
 * the output starts with the result of the first option: 10 * 1.08 = 10.80.
 */
export const currencyConverter: PathHandler = (_body, { host }) =>
  page(
    host,
    html`${CONTROLS}<h1>Currency converter</h1><form oninput="sum.value = (amount.value * rate.value).toFixed(2)">
<input name="amount" type="number" value="10"><select name="rate"><option value="1.08">EUR → USD<option value="0.85">EUR → GBP
<option value="3.97">EUR → AED</select><output name="sum">10.80</output></form>`,
  );

/**
 * Each option has to be the name of a `Math` function, because the handler calls it by that name.
 * The leading plus turns the fixed text into a number again and so drops trailing zeros: exp of 0
 * shows 1, not 1.000000.
 */
export const calculator: PathHandler = (_body, { host }) =>
  page(
    host,
    html`${CONTROLS}<h1>Calculator</h1><form oninput="sum.value = +Math[step.value](x.value).toFixed(6)">
<select name="step">${['sqrt', 'sin', 'cos', 'tan', 'log', 'exp'].map((name) => html`<option>${name}`)}</select>
<input name="x" type="number" value="2"><output name="sum">1.414214</output></form>`,
  );

export const nearbyMap: PathHandler = (_body, { host }, query) =>
  page(
    host,
    html`<h1>Around here</h1><img src="images/demo/street-map.png" alt=""><p>${query.get('latitude')} ${query.get('longitude')}</p>`,
  );
