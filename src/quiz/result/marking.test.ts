/*
 * Checks the marking of single answers, the score of a run, the codes as they are sent, and the
 * form's test of email addresses. All of it is plain input and output, without a screen.
 */
import { expect, test } from 'vitest';
import { codesText, inFileOrder, isRight, scoreOf } from './marking';
import { validateEmailForQuiz } from './submission';

// An empty mark spoils a choice just as "false" does, while null or an unknown word does not.
test.each<[(string | null)[], boolean]>([
  [['true'], true],
  [['true', 'false'], false],
  [['true', ''], false],
  [['true', null, 'maybe'], true],
  [[], false],
])('A choice of answers marked %j is right: %s', (marks, right) => {
  const selection = marks.map((correctAnswer) => ({ dbId: '0', correctAnswer }));
  expect(isRight('choice', selection)).toBe(right);
});

// Eleven places show that positions are compared as numbers: as text, 10 would come before 2.
test.each([
  ['0 1 2 3 4 5 6 7 8 9 10', true],
  ['0 2 1 3', false],
])('The order %s is right: %s', (order, right) => {
  const selection = order.split(' ').map((dbId) => ({ dbId, correctAnswer: 'false' }));
  expect(isRight('order', selection)).toBe(right);
});

// The counts: correct, incorrect, skipped, not attempted, percent.
test.each<[string, string, number[], number, string, number[]]>([
  ['all right', '+++', [], 3, '111', [3, 0, 0, 0, 100]],
  ['all wrong', '---', [], 3, '000', [0, 3, 0, 0, 0]],
  ['time up before the third answer', '++   ', [], 3, '11033', [2, 0, 0, 3, 40]],
  ['answered, then skipped', '+++', [1, 1], 3, '121', [2, 0, 1, 0, 66]],
  ['the last one skipped', '--', [1], 2, '02', [0, 1, 1, 0, 0]],
  ['ended before the first tick', '++', [1], 0, '33', [0, 0, 0, 2, 0]],
])('The score of a run: %s', (_, verdicts, skipped, reached, codes, counts) => {
  // Skipped positions count from 0 and outweigh a verdict, and a repeated one counts once: '+++'
  // with [1, 1] gives 121.
  const score = scoreOf(
    Array.from(verdicts, (sign) => (sign === ' ' ? undefined : sign === '+')),
    skipped,
    reached,
  );
  expect(score.codes.join('')).toBe(codes);
  expect([score.correct, score.incorrect, score.skipped, score.notAttempted, score.percent]).toEqual(counts);
});

// Dividing first gives 0.58, which times 100 is slightly below 58 in floating point and would be
// cut to 57.
test('29 of 50 are 58 percent', () => {
  expect(
    scoreOf(
      Array.from({ length: 50 }, (_, at) => at < 29),
      [],
      50,
    ).percent,
  ).toBe(58);
});

// The first code belongs to place 4 and so becomes ques5. Places 1 and 3 weren't drawn and get a
// 4.
test('The codes of a drawn run go to their places in the file', () => {
  expect(codesText(inFileOrder(['1', '0', '2'], [4, 0, 2], 5))).toBe(
    '{"ques1":"0","ques2":"4","ques3":"2","ques4":"4","ques5":"1"}',
  );
});

test.each([
  ['nora+quiz@mail.harbour.example', true],
  ['"nora @ home"@[10.0.0.1]', true],
  ['nora@harbour', false],
  ['no..ra@harbour.ie', false],
  ['nora.@harbour.ie', false],
  ['harbour.ie', false],
])('The score form takes %s: %s', (address, isTaken) => {
  expect(validateEmailForQuiz(address)).toBe(isTaken);
});
