/*
 * Grades passwords in a document that holds two meters, so each expected word has to come twice.
 * The grade is read in three places that must agree: the visible text, the value on the global
 * object and the answer of meetsPasswordRules.
 */
import { beforeEach, expect, test } from 'vitest';
import { state } from '../../shell/state';
import { gradesPassword, meetsPasswordRules, passwordMeter, validate } from './passwordRules';

beforeEach(() => {
  // Two screens with a meter each, as after a look at the sign-up page.
  document.body.innerHTML = `<input ${gradesPassword}><ul>${passwordMeter()}</ul><ul>${passwordMeter()}</ul>`;
  state.isSecureAuthenticationActive = '1';
});

const verdict = () => Reflect.get(window, 'allConditionForPassword');
/**
 * innerText leaves hidden elements out, so only what the user would see is counted.
 */
const shown = () => document.body.innerText.split('\n').filter((line) => line.trim());

test.each([
  ['Coffee12', 'Strong', true, 'no rules'],
  ['coffee12', 'Good', false, 'rules'],
  ['Cof1!', 'Strong', true, 'rules'],
  ['cof_1.2-3&', 'Good', false, 'rules'],
  ['قهوة', 'Week', false, 'rules'],
])('%s is graded %s', (password, word, isStrong, rules) => {
  validate(password);
  const lines = shown();
  expect(lines.filter((line) => line === word)).toHaveLength(2);
  // Two bar words and six rules in each of two meters make 14 lines. Cof1! has four kinds of signs
  // but five characters, so its rules stay.
  expect(lines.length).toBe(rules === 'rules' ? 14 : 2);
  expect([verdict(), meetsPasswordRules(password)]).toEqual([isStrong, isStrong]);
});

test('a pasted password is graded, an emptied field takes the meter away', () => {
  const field = document.querySelector('input') as HTMLInputElement;
  const type = (text: string) => {
    field.value = text;
    field.dispatchEvent(new Event('input'));
  };
  type('Coffee12');
  expect(shown()).toEqual(['Strong', 'Strong']);
  type('');
  expect([shown(), verdict()]).toEqual([[], false]);
});

test('without the secure sign-in nothing is graded', () => {
  // This grade has to survive the next call, which returns before it touches the meters.
  validate('Coffee12');
  state.isSecureAuthenticationActive = '0';
  validate('x');
  expect([shown(), verdict()]).toEqual([['Strong', 'Strong'], true]);
});
