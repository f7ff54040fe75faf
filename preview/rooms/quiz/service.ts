/** The demo app's two quizzes, and the service that takes their scores. */
import { html, type Markup } from '../../../src/platform/markup';

/**
 * Both methods return a fixed string whatever they are sent. No score or choice is stored, so
 * nothing can be read back later.
 */
export const services = { 'utility-soap': { addQuizTest: () => 'success', addLoginChoice: () => '1' } };

/** A star marks a right answer. Without any, the answers stand in the order that is asked for. */
const question = (asked: string, answers: string[], picture?: string): Markup =>
  html`<question>${asked}${picture && html`<media>images/demo/${picture}.png</media><mediaActive>image</mediaActive>`}${answers.map(
    (answer) => html`<answer correct="${String(answer.startsWith('*'))}">${answer.replace('*', '')}</answer>`,
  )}</question>`;

/**
 * Built once on loading and shared by both quizzes. In the first question '*Flat white' becomes an
 * answer with correct="true" and the text 'Flat white', and the other two get "false". The third
 * has two stars and so two right answers. The fourth has none, so all its answers say "false" and
 * the order of the array is the solution: shuffling it would change what counts as right.
 */
const QUESTIONS = [
  question('Which drink is this?', ['Espresso', '*Flat white', 'Filter coffee'], 'flat-white'),
  question('Where did the coffee plant first grow wild?', ['Brazil', 'Vietnam', '*Ethiopia', 'Italy']),
  question('Which of these are kinds of coffee plant?', ['*Arabica', 'Assam', '*Robusta', 'Rooibos']),
  question('Put the journey of a bean in order.', ['Picking', 'Drying', 'Roasting', 'Grinding']),
  question('Which grind suits a plunger pot?', ['Fine as flour', '*Coarse as sea salt', 'Whole beans']),
];

/**
 * Returns a function that builds the document at each call, which is the form the paths table
 * needs. The XML declaration follows the backtick directly, because XML allows nothing before it,
 * not even a line break. The two quizzes share the button texts, the passing score and all five
 * questions. What sets them apart comes in through the parameters, and settings is inserted as
 * ready markup just before the questions.
 */
const quiz = (title: string, picture: string, welcome: string, settings: Markup) => () =>
  html`<?xml version="1.0" encoding="utf-8"?><quiz><title>${title}</title>
<welcometext><![CDATA[<p><img src="images/demo/${picture}.png" alt=""></p><p>${welcome}</p>]]></welcometext>
<startbutton>Start the quiz</startbutton><nextbutton>Next</nextbutton><prevbutton>Previous</prevbutton>
<skip>Skip</skip><finishbutton>Finish</finishbutton><showhint>1</showhint>
<singlechoice>Choose one answer.</singlechoice><multiplechoice>Choose[$]answers.</multiplechoice>
<order>Drag the answers into the right order.</order><passingscore>60</passingscore>
<resultscreentitle>Your result</resultscreentitle><resultscreenresultline>of a true barista</resultscreenresultline>
${settings}${QUESTIONS}</quiz>`.toString();

/**
 * The welcome text and the settings state the same facts twice: ninety seconds goes with a time of
 * 90, and three questions with a randomQuestion of 3. Change them together. The second quiz has no
 * time element, in line with its promise of no hurry.
 */
export const paths = {
  'quizzes/coffee.xml': quiz(
    'How well do you know coffee?',
    'goods/roasts',
    'Five questions in ninety seconds. Pass, and your next espresso is on us.',
    html`<submit>Next</submit><time>90</time>`,
  ),
  'quizzes/barista.xml': quiz(
    'Barista school',
    'goods/stovetop-pot',
    'Three questions and no hurry. You learn at once whether you were right.',
    html`<submit>Check</submit><randomQuestion>3</randomQuestion>`,
  ),
};
