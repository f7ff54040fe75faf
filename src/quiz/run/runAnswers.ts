import { exposeValues } from '../../platform/operations';
import type { Answers } from '../question/Answers';

/** Of the run in view, by the position in it. A question that never had a complete answer leaves a hole. */
export const runAnswers = { userAnswers: [] as (Answers | undefined)[] };
exposeValues(runAnswers);
