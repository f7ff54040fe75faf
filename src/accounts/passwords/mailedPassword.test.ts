import { expect, onTestFinished, test } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { arabic, text } from '../../catalogue/quorvel_language';
import { resetpass } from './mailedPassword';

test('An Arabic app asks for the missing address in Arabic', async () => {
  startPhone();
  const english = { ...text };
  onTestFinished(() => void Object.assign(text, english));
  arabic();
  await resetpass();
  const dialog = () => document.querySelector('dialog[open]');
  await until('the alert', dialog);
  expect(dialog()?.textContent).toContain('البريد الإلكتروني');
});
