import { all } from '../../platform/elements';
import { html, type Markup, on, thisText } from '../../platform/markup';
import { expose, exposeValues } from '../../platform/operations';
import { state } from '../../shell/state';

declare module '../../platform/operations' {
  interface Operations {
    validate: typeof validate;
  }
}

/** On the page's global object: whether the text graded last met the rules, whatever field it came from. */
const lastGrade = { allConditionForPassword: false };

/**
 * Grades a new password while it is typed, in apps with the secure sign-in: a bar shows its strength, and the rules
 * stand below it until they are met. Every meter in the document follows.
 */
export function validate(password: string): void {
  if (state.isSecureAuthenticationActive !== '1') return;
  const isStrong = meetsPasswordRules(password);
  const { width, word, colour } = isStrong ? STRONG : classesIn(password) === 2 ? GOOD : WEAK;
  lastGrade.allConditionForPassword = isStrong;
  for (const bar of all('.resultcolor')) {
    Object.assign(bar.style, { width, backgroundColor: colour });
    bar.textContent = word;
  }
  for (const part of all('.meter, .resultcolor')) part.hidden = password === '';
  const isDone = isStrong && password.length >= SHORTEST;
  for (const rule of all('.passwordCharLeft')) rule.hidden = password === '' || isDone;
}

/** Whether a password has signs of three kinds. A sign-up asks it of the password that it sends. */
export const meetsPasswordRules = (password: string): boolean => classesIn(password) >= 3;

/** For the field of a new password: each change runs the meter, also a pasted or a suggested password. */
export const gradesPassword: Markup = on('input', 'validate', thisText);

/** The meter with the list of rules, two rows that belong directly below the field of a new password. */
export const passwordMeter =
  (): Markup => html`<li class="meter" role="status" hidden><div class="resultcolor" hidden></div></li>
<li class="passwordCharLeft" dir="ltr" hidden>${RULES.map((rule) => html`<div class="passwordCharLeft" hidden>${rule}</div>`)}</li>`;

const SHORTEST = 8;

/** The kinds of signs that count. The signs _ & . - are none of them. */
const CLASSES = [/[A-Z]/, /[a-z]/, /[0-9]/, /[^A-Za-z0-9_&.-]/];
const classesIn = (password: string): number => CLASSES.filter((signs) => signs.test(password)).length;

const WEAK = { width: '33.33%', word: 'Week', colour: 'gold' };
const GOOD = { width: '66.66%', word: 'Good', colour: 'darkseagreen' };
const STRONG = { width: '100%', word: 'Strong', colour: 'forestgreen' };

const RULES = [
  '• Use at least 8 characters.',
  'Password must contain atleast three from the following four:',
  '• Use at least one numeric.',
  '• Use at least one uppercase.',
  '• Use at least one lowercase.',
  '• Use at least one special character.',
];

exposeValues(lastGrade);
expose({ validate });
