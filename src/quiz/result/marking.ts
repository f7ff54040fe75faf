/** The rules of marking. Nothing here knows a screen or a store. */
import type { Answer } from '../question/Answers';

/** Whether a selection answers its question. Some of the right choices are enough, as long as no wrong one is among them. */
export function isRight(type: 'choice' | 'order', selection: readonly Omit<Answer, 'answer'>[]): boolean {
  if (selection.length === 0) return false;
  return type === 'order'
    ? selection.every(({ dbId }, place) => Number(dbId) === place)
    : selection.every(({ correctAnswer }) => correctAnswer !== 'false' && correctAnswer !== '');
}

/** Not right, right, skipped, not reached. */
type ResultCode = '0' | '1' | '2' | '3';
const NOT_DRAWN = '4';

export interface Score {
  /** In the order of the run. */
  codes: ResultCode[];
  correct: number;
  incorrect: number;
  skipped: number;
  notAttempted: number;
  percent: number;
}

/**
 * The score of a run: whether each question is right, with nothing for one without an answer; the skipped positions, and
 * how many questions were reached.
 */
export function scoreOf(
  verdicts: readonly (boolean | undefined)[],
  skipped: readonly number[],
  reached: number,
): Score {
  const codes = verdicts.map((right, at) =>
    at >= reached ? '3' : skipped.includes(at) ? '2' : right ? '1' : '0',
  );
  const count = (code: ResultCode) => codes.filter((other) => other === code).length;
  const incorrect = codes.filter((code, at) => code === '0' && verdicts[at] === false).length;
  return {
    codes,
    correct: count('1'),
    incorrect,
    skipped: count('2'),
    notAttempted: count('3') + count('0') - incorrect,
    // In this order: a fraction's hundredfold may fall short of the whole number that it should be.
    percent: Math.floor((count('1') * 100) / codes.length),
  };
}

/** As the codes are stored and sent: {"ques1":"1","ques2":"0"}. */
export const codesText = (codes: readonly string[]): string =>
  JSON.stringify(Object.fromEntries(codes.map((code, at) => [`ques${at + 1}`, code])));

/** The codes of a run for each of the file's questions. The series holds the places in the file of those asked. */
export const inFileOrder = (codes: readonly string[], series: readonly number[], count: number): string[] =>
  Array.from({ length: count }, (_, place) => codes[series.indexOf(place)] ?? NOT_DRAWN);
