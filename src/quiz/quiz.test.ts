/*
 * Plays whole quizzes on a simulated phone: a test plans the replies to the quiz file and to the
 * sent score, taps the buttons of the drawn screen, and compares its words, the stored result
 * codes and the sent fields. install starts the phone and stops time, and open goes on from there
 * to the welcome screen, so one of them comes before any tap. From then on pass moves the quiz's
 * clock and delays, while replies are awaited with settled. Since press also passes a second, the
 * times expected in the tests are counts of presses and passes.
 */
import Sortable from 'sortablejs';
import { beforeAll, expect, test } from 'vitest';
import { realTimeout, repliesIn } from '../../test/leftovers';
import { pass, settled, stopTime } from '../../test/ownTime';
import { type Phone, startPhone } from '../../test/phone';
import { CONNECTION_LOST, type } from '../../test/screens';
import { all, byId } from '../platform/elements';
import { html } from '../platform/markup';
import { persistent } from '../platform/stores';
import { leaveScreen } from '../platform/visits';
import { appendHtml } from '../shell/appendHtml';
import { withDragLibrary } from './question/dragLibrary';
import { getquiz } from './quiz';
import { getCookie, setCookie } from './result/passCookie';

/**
 * A leading plus sets the mark and stays in the text, so a test picks an answer by the label it
 * wrote: '+b' becomes an answer marked true that reads "+b". The answers of ORDER all get false,
 * as an order is judged by position.
 */
const answers = (...list: string[]) =>
  list.map((answer) => `<answer correct="${answer.startsWith('+')}">${answer}</answer>`).join('');
const single = (name: string) => `<question>${name}${answers('-a', '+b', '-c')}</question>`;
const MULTIPLE = `<question>Many${answers('+a', '-b', '+c')}</question>`;
const ORDER = `<question>Order${answers('1', '2', '3')}</question>`;
/**
 * All three questions have the same right answer, so a test can choose '+b' without knowing which
 * question is shown.
 */
const THREE = ['One', 'Two', 'Three'].map(single).join('');
/**
 * The start button is drawn as "Start" and takes "Go" from the file, so its label tells that the
 * file has been read.
 */
const LABELS =
  '<startbutton>Go</startbutton><submit>Send</submit><nextbutton>On</nextbutton><finishbutton>End</finishbutton>';

let phone: Phone;

/**
 * The section text goes unchanged into the definition, so it may add settings or even close this
 * quiz and begin a second one.
 */
function install(section: string): void {
  phone = startPhone({
    definition: `<quiz indexval="0"><quizXMl>q.xml</quizXMl><quizName>Beans</quizName><quizPageId>p7</quizPageId>${section}</quiz>`,
  });
  stopTime();
}

/** Opens a quiz of this content, up to its welcome screen. */
async function open(content: string, section = ''): Promise<void> {
  install(section);
  // The reply is kept because a test may open the same quiz again without planning another one.
  phone.plan({ method: 'q.xml', body: `<quiz>${LABELS}${content}</quiz>`, keep: true });
  await getquiz(0);
  // loadHtmlData waits 1000 ms before it draws the frame, and with time stopped that delay has to
  // be passed by hand.
  pass(1000);
  await settled('the file', () => part('start')?.textContent === 'Go' || all('.qz_noques').length);
}

/**
 * The assertion only quiets the type checker. Before the frame is drawn there is no such element,
 * which is why the waits read part('start') with a question mark.
 */
const part = (role: string) => byId<HTMLButtonElement>(`exam_${role}`)!;
const words = (role: string) => part(`quiz_${role}`).textContent ?? '';
const asked = () => all('.quiz-asked')[0]?.textContent;
const controls = () => all('[aria-checked]');
const checked = () => all('[aria-checked="true"]').map((control) => control.textContent);
/**
 * Labels are clicked in the given order, and one that isn't on the screen throws, so a mistyped
 * label can't go unnoticed.
 */
const choose = (...labels: string[]) => {
  for (const label of labels)
    controls()
      .find((control) => control.textContent === label)!
      .click();
};
/**
 * Joins the stored codes in their order: {"ques1":"0","ques2":"1","ques3":"1"} reads as '011'.
 */
const codes = () => Object.values(JSON.parse(persistent.get('quiz_data')!)).join('');
/**
 * Failed attempts count too, so a score that is lost once and then sent again gives two entries.
 */
const scores = () => phone.received().filter(({ method }) => method === 'addQuizTest');

test('The page whose link opens a quiz keeps its screen while the quiz comes', async () => {
  install('');
  appendHtml(html`<b>Offers</b>`, '', 1);
  phone.plan({ method: 'q.xml', body: `<quiz>${LABELS}${THREE}</quiz>` });
  await getquiz(0);
  // No time has passed since getquiz returned, so the delay before drawing is still running and
  // the old page has to be the shown one.
  expect(all('.page.shown b')[0]?.textContent).toBe('Offers');
});

/** Presses a button and lets a tick pass. */
function press(role: string): void {
  part(role).click();
  // The second lets the fade to the next question end, and it also counts on the quiz's clock.
  pass(1000);
}

// Once the library is there, a list can be dragged as soon as it is drawn.
beforeAll(() => withDragLibrary(() => {}));

function dragInto(order: string): void {
  const list = byId('foo')!;
  // The items are all looked up before append moves the first one. Appending an item that is
  // already in the list moves it to the end, so the list ends up in the given order.
  list.append(...Array.from(order, (label) => all('li', list).find((item) => item.textContent === label)!));
  // Moving items by script is no drag for Sortable, so its handler for the end of a drag is called
  // by hand, with an empty event.
  Sortable.get(list)!.option('onEnd')!({} as Sortable.SortableEvent);
}

test('The pictures of a question are there when it is drawn, so that no answer moves', async () => {
  const picture = (width: number) =>
    `data:image/svg+xml;base64,${btoa(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="9"/>`)}`;
  // The widths identify the pictures: a question made with 11 has an answer picture of width 12.
  // An image that hasn't loaded reports a natural width of 0.
  const asking = (name: string, width: number) =>
    `<question>${name}<mediaActive>image</mediaActive><media>${picture(width)}</media><answer correct="true">+a<ansImgUrl>${picture(width + 1)}</ansImgUrl></answer></question>`;
  await open(asking('One', 11) + asking('Two', 21));
  const widths = () => all('.Examora2_qimage').map((image) => (image as HTMLImageElement).naturalWidth);
  part('start').click();
  // Loading a picture takes real time, which the stopped clock can't provide.
  await new Promise((go) => realTimeout(go, 100));
  pass(1000);
  const ofFirst = widths();
  await new Promise((go) => realTimeout(go, 100));
  choose('+a');
  press('next');
  // The questions come in any order.
  expect([ofFirst, widths()].sort()).toEqual([
    [11, 12],
    [21, 22],
  ]);
});

test('A quiz is played to its review, and its score is sent once, in the order of the file', async () => {
  await open(
    `<showhint>1</showhint><multiplechoice>Pick[$]</multiplechoice><passingscore>٦٧</passingscore>${single('One')}${MULTIPLE}${ORDER}`,
    '<randomQuection>1</randomQuection>',
  );
  // The questions come in random order, so the order met here is kept to find the review entry of
  // 'One' later.
  const run: unknown[] = [];
  press('start');
  for (let n = 0; n < 3; n++) {
    run.push(asked());
    expect(part('next').disabled).toBe(true);
    // The file gives a hint for multiple choice alone, where [$] becomes 2, the number of right
    // answers. The single choice has none, and the order hint appears without an entry in the
    // file.
    expect(words('hint')).toBe({ One: '', Many: 'Pick 2 ', Order: 'Arrange the answers' }[asked()!]);
    if (asked() === 'Order') dragInto('123');
    else if (asked() === 'Many') choose('+a', '+c');
    else choose('+b', '-c');
    press('next');
  }
  // Two of three is 66 percent, cut and not rounded, which is just below the pass mark of 67
  // written in Arabic digits. One second after start and one after each of the first two answers
  // make the three elapsed seconds.
  expect(words('question')).toMatch(
    /Final Score: 66 %.*passing score is: 67 %.*Correct: 2.*Elapsed: 0:00:03/,
  );
  byId(`rev${run.indexOf('One')}`)!.click();
  // The second class word tells the kind of answer: '-a' was neither right nor chosen, '+b' was
  // right, and '-c' was the wrong choice.
  expect(all('.Examora2_review_answer').map(({ className }) => className.split(' ')[1])).toEqual([
    '',
    'Examora2_correct',
    'Examora2_wrong',
  ]);
  phone.methods.shareScore = () => 'https://store.example';
  all('.quorvel_quiz_result button')[0]!.click();
  expect(phone.calls.at(-1)?.args[0]).toMatch(/^I scored66%\. .* https:\/\/store.example$/);

  // After a run the first press shows the score form and the second tries to send it, which the
  // empty name prevents.
  press('start');
  press('start');
  expect(phone.dialogs().join()).toContain('Please enter valid name');
  phone.press('OK');
  byId<HTMLInputElement>('name')!.value = ' Nora & Tom ';
  byId<HTMLInputElement>('email')!.value = 'nora@harbour.ie';
  phone.plan({ method: 'addQuizTest', status: 500 });
  press('start');
  // The wait includes the button, because a click on a disabled button does nothing and the next
  // press would be lost.
  await settled(
    'the failure',
    () => phone.dialogs().join().includes('Please Try Again..') && !part('start').disabled,
  );
  phone.press('OK');
  press('start');
  // This press must send nothing more: the two expected requests are the failed one and a single
  // repetition.
  press('start');
  await settled('the thanks', () => words('question').includes('Thank You'));
  expect(scores().map(({ fields }) => fields.slice(2))).toEqual(
    Array(2).fill([
      ['quizData', '{"ques1":"0","ques2":"1","ques3":"1"}'],
      ['quizName', 'Beans'],
      ['formPageId', 'p7'],
      ['score', '66'],
      ['email', 'nora@harbour.ie'],
      ['name', 'Nora & Tom'],
    ]),
  );
  expect([part('start').textContent, persistent.get('quiz_status')]).toEqual(['Start the quiz', 'start']);
});

test('No quick or double tap changes a score', async () => {
  // Clears the cookie beforehand, so that the match at the end of the test can come only from this
  // run.
  setCookie('Examora', '', -1);
  await open(`<passingscore>66</passingscore>${THREE}`, '<authoQuiz>0</authoQuiz>');
  const taps = (...roles: string[]) => {
    for (const role of roles) part(role).click();
  };
  // All five taps fall into one tick, and just the first may count: a second later the first
  // question still stands.
  taps('start', 'start', 'skip', 'prev', 'next');
  pass(1000);
  expect(words('timer')).toBe('Question: 1/3 Time - 0:00:01');
  choose('+b');
  taps('next', 'next');
  // The first question's answers are still fading.
  choose('-a');
  pass(1000);
  expect(part('next').disabled).toBe(true);
  taps('skip', 'skip');
  pass(1000);
  expect(controls()).toHaveLength(3);
  choose('+b');
  taps('next', 'next', 'skip', 'start');
  pass(5000);
  await settled('the score', () => scores().length);
  // The codes read right, skipped, right. Had a double tap counted twice, another question would
  // have been passed over or the score sent again.
  expect([codes(), persistent.get('percent'), words('timer')]).toEqual(['121', '66', '']);
  expect(scores().map(({ fields }) => fields.slice(5).join())).toEqual(['score,66,email,,name,']);
  // The pass mark itself passes.
  expect(all('.quiz-failed')).toEqual([]);
  expect(getCookie('Examora')).toMatch(/^[a-z\d]+\|66$/);
});

test('A score that is lost on its way is sent again as it was, by the start button', async () => {
  await open(single('One'), '<authoQuiz>0</authoQuiz>');
  press('start');
  choose('+b');
  phone.plan({ method: 'addQuizTest', status: 500 });
  press('next');
  await settled('the failure', () => phone.dialogs().join().includes('Please Try Again..'));
  phone.press('OK');
  await settled('the offer', () => part('start').textContent === 'Submit' && !part('start').disabled);
  // Changes the stored percentage between the two attempts. The repetition must equal the lost
  // request, so it can't be put together anew from the store.
  persistent.set('percent', '7');
  press('start');
  await settled('the success', () => part('start').textContent === 'Start the quiz');
  const [lost, again] = scores().map(({ fields }) => fields);
  expect([scores().length, again]).toEqual([2, lost]);
  press('start');
  expect(asked()).toBe('One');
});

test('A lost connection is told as one, and a quiz whose file has come once can be played', async () => {
  install('');
  phone.plan({ method: 'q.xml', status: 500 });
  await getquiz(0);
  expect([phone.dialogs().join(), byId('contentHolder')?.innerText]).toEqual([
    expect.stringContaining(CONNECTION_LOST),
    '',
  ]);
  phone.press('OK');
  phone.plan({ method: 'q.xml', body: `<quiz>${LABELS}${THREE}</quiz>` });
  // getquiz hands the fetched file to the engine. If the engine asked for it again, it would meet
  // this failure and never show its label.
  phone.plan({ method: 'q.xml', status: 500 });
  await getquiz(0);
  pass(1000);
  await settled('the welcome', () => part('start')?.textContent === 'Go');
});

test('Who goes back finds the earlier answer, may answer what was skipped, and keeps later answers when the time is up', async () => {
  // The limit is 14 seconds, in Arabic digits. Four presses leave 10 seconds, where the warning
  // class appears; at 11 it was still absent.
  await open(`<time>١٤</time>${THREE}`);
  press('start');
  press('skip');
  choose('+b');
  press('next');
  choose('+b');
  expect(part('quiz_timer').matches('.running-out')).toBe(false);
  press('prev');
  expect([checked(), words('timer')]).toEqual([['+b'], 'Question: 2/3 Time Left: - 0:00:10']);
  expect(part('quiz_timer').matches('.running-out')).toBe(true);
  press('prev');
  choose('+b');
  // Five presses and 8.9 seconds make 13.9, so the following click still stores its answer, and
  // the second that press adds runs over the limit.
  pass(8900);
  press('next');
  expect([words('question'), words('answers'), part('next').textContent]).toEqual(['', '', 'End']);
  press('next');
  expect(codes()).toBe('111');
  expect(words('question')).not.toMatch(/passing|NaN/);
});

test.each([
  ['answered', ['+b'], 'next', '11'],
  ['skipped', [], 'skip', '12'],
])('A last question that is %s between two ticks counts', async (_, choice, role, expected) => {
  await open(single('One') + single('Two'));
  press('start');
  choose('+b');
  // Clicks without the second that press would add, so the last question is shown and left within
  // half a second, with no tick in between.
  part('next').click();
  pass(500);
  choose(...choice);
  part(role).click();
  expect(codes()).toBe(expected);
});

test('A tap on an answer’s picture chooses the answer', async () => {
  await open(
    `<question>Which<answer correct="true">+a<ansImgUrl>a.png</ansImgUrl></answer>${answers('-b')}</question>`,
  );
  press('start');
  all('#exam_quiz_answers img')[0]!.click();
  expect(checked()).toEqual(['+a']);
});

test('A quiz that is opened again in mid-run starts anew, without the earlier answers and clock', async () => {
  await open(`<time>5</time>${THREE}`);
  press('start');
  choose('+b');
  press('next');
  await getquiz(0);
  pass(1000);
  await settled('the file', () => part('start').textContent === 'Go');
  // Longer than the whole limit of the first run: if its clock were still going, it would write
  // into the new screen or end the run.
  pass(5000);
  expect(words('timer')).toBe('');
  press('start');
  expect([words('timer'), checked(), part('next').disabled]).toEqual([
    'Question: 1/3 Time Left: - 0:00:04',
    [],
    true,
  ]);
});

test('A quiz that goes on, because another one was called off, keeps its clock, its rules and its name', async () => {
  // The section closes the first quiz and opens a second, which the closing tag in install then
  // ends.
  const other = '<quiz indexval="1"><quizXMl>q.xml</quizXMl><quizName>Tea</quizName>';
  await open(single('One'), `<authoQuiz>0</authoQuiz></quiz>${other}`);
  press('start');
  await getquiz(1);
  // Leaves within the second before the other quiz is drawn. Its name and rules are stored only at
  // the drawing, so those of the first stay in force.
  leaveScreen();
  pass(2000);
  expect(words('timer')).toBe('Question: 1/1 Time - 0:00:03');
  choose('+b');
  press('next');
  await settled('the score', () => scores().length);
  expect(scores()[0]?.fields).toContainEqual(['quizName', 'Beans']);
});

test('A score that arrives after the quiz was opened again leaves the new run’s score form to come', async () => {
  const play = () => {
    press('start');
    choose('+b');
    press('next');
  };
  await open(single('One'));
  play();
  press('start');
  type({ name: 'Nora', email: 'nora@harbour.ie' });
  // The reply is held back until release, so that it arrives when the reopened quiz has already
  // ended its next run.
  phone.plan({ method: 'addQuizTest', answer: '1', held: true });
  press('start');
  await settled('the score', () => scores().length);
  await getquiz(0);
  pass(1000);
  await settled('the file', () => part('start').textContent === 'Go');
  play();
  phone.release();
  await repliesIn();
  // If the late reply had reset the new run's state, this press would start a quiz instead of
  // showing the form.
  press('start');
  expect(all('.score-page')).toHaveLength(1);
});

test('An order comes back as it was left', async () => {
  await open(ORDER + ORDER);
  press('start');
  dragInto('312');
  press('next');
  press('prev');
  expect([words('answers'), part('next').disabled]).toEqual(['312', false]);
});

test('Verdicts come at once and lock the answers, also after a step back', async () => {
  await open(`<randomQuestion>۲</randomQuestion>${THREE}`, '<displayResultQuest>1</displayResultQuest>');
  // With verdicts on, the first press of next judges the answer and a second one moves on.
  const verdict = () => {
    press('next');
    return [words('result'), part('next').textContent];
  };
  press('start');
  choose('+b');
  expect(verdict()).toEqual(['Correct answer.', 'On']);
  choose('-a');
  expect(checked()).toEqual(['+b']);
  press('next');
  choose('-a');
  expect(verdict()).toEqual(['Wrong answer.', 'End']);
  press('prev');
  expect(verdict()).toEqual(['Correct answer.', 'On']);
  press('next');
  expect(verdict()).toEqual(['Wrong answer.', 'End']);
  press('next');
  // Two codes, since the file's limit, an Arabic 2, draws two of its three questions.
  expect(codes()).toBe('10');
});

// With the hint, the number of ticks must equal the two right answers: one is too few, three are
// too many. Without it any tick is enough, so next is locked again only when the last one is taken
// back.
test.each([
  ['1', ['+a', '+c', '-b'], [false, true, false]],
  ['0', ['+a', '-b', '-b', '+a'], [true, true, true, false]],
])('With showhint %s, ticking %j completes a multiple choice: %j', async (showhint, ticks, complete) => {
  await open(`<showhint>${showhint}</showhint>${MULTIPLE}`);
  press('start');
  const afterTick = (label: string) => {
    choose(label);
    return !part('next').disabled;
  };
  expect(ticks.map(afterTick)).toEqual(complete);
});

test('A question shows its one medium, and no script', async () => {
  await open(`<question><![CDATA[<i onclick="x()">Hear</i>]]><media>a.png</media><audiourl>bell.mp3</audiourl>
<mediaActive>audio</mediaActive>${answers('+a', '-b')}</question>`);
  press('start');
  // The selector also covers pictures and elements with a click handler, so exactly two matches
  // mean that neither the image nor the handler came through.
  expect(all('#exam_quiz_question :is(i, img, audio, [onclick])').map((shown) => shown.outerHTML)).toEqual([
    '<i>Hear</i>',
    expect.stringContaining('id="player2" src="bell.mp3"'),
  ]);
});

test.each([
  ['no question', [{ body: '<quiz/>' }]],
  ['no file', [{ status: 404 }]],
  ['questions without a word', [{ body: '<quiz><question/></quiz>', keep: true }]],
])('A quiz with %s says so', async (_, replies) => {
  install('');
  for (const reply of replies) phone.plan({ method: 'q.xml', ...reply });
  await getquiz(0);
  pass(1000);
  // The first two cases show the notice without a start button. The third has a question element,
  // so its quiz is drawn and the emptiness comes out later.
  part('start')?.click();
  await settled('the notice', () => byId('contentHolder')?.innerText.trim() === 'No question added');
  expect(all('.quorvel-loader')[0]?.hidden).toBe(true);
});
