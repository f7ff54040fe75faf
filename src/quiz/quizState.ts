import { exposeValues } from '../platform/operations';
import { session } from '../platform/stores';

declare module '../platform/stores' {
  interface SessionKeys {
    quiz_name: string;
    quizPageId: string;
    /** "1": the questions come in another order at every start. */
    quizQuestionSequence: string;
    /** A number other than 0: each answer gets its verdict at once. */
    immidiateAns: string;
    /** "0": the score is sent without the form. */
    quiz_show: string;
    /** A quiz's clock ticks only while this is there. */
    timerNew: string;
  }
  interface PersistentKeys {
    /** What the start button does next: start a run, show the score form, send it. */
    quiz_status: 'start' | 'finish' | 'submit_score';
    /** The places in the file (from 0) of the questions that are asked, in their order, joined by commas. */
    randomSeries: string;
    /** The position of the chosen answer of a single choice, or "null". */
    radioVlue: string;
    /** The result codes of the last run, as JSON, and its score. */
    quiz_data: string;
    percent: string;
  }
}

/** One set for all quiz pages. */
export const quizState = {
  /** The address of the quiz's file. */
  quizXML: '',
  /** Despite the name, true means that the answers are locked. */
  isAnswerEditable: false,
  /** All the text of the file's questions. */
  question_blank: '',
};
exposeValues(quizState);

export const drawsAtEveryStart = (): boolean => Number(session.get('quizQuestionSequence')) === 1;

export const givesVerdicts = (): boolean => Boolean(Number.parseInt(session.get('immidiateAns') ?? '', 10));
