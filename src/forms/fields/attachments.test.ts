import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { byId } from '../../platform/elements';
import { html } from '../../platform/markup';
import { appendHtml } from '../../shell/appendHtml';
import { formState } from '../formState';
import { clearAttachments, setFilePath } from './attachments';
import { drawField } from './formFields';

test('Each field has one file; one above 8 MB is refused, and one whose path would count as two', () => {
  const phone = startPhone();
  const sizes: Record<string, number> = { '/sd/big.mov': 8193 };
  phone.methods.getFileSize = (path: string) => sizes[path] ?? 8192;
  clearAttachments();
  const field = (n: number) =>
    drawField({ fieldType: 'uploadPicture' }, n, { select: (option) => option.value, tested: 'filled' });
  appendHtml(html`${field(0)}${field(1)}`, 2, 1);
  const pick = (n: number, path: string) => {
    byId(String(n))?.click();
    setFilePath(path);
  };
  pick(0, '/sd/a.png');
  pick(1, '/sd/c.png');
  pick(1, '/sd/big.mov');
  expect(phone.dialogs().join()).toContain('The attachment size exceeds from 8MB');
  pick(0, '/sd/d.png');
  phone.press('OK');
  pick(0, '/sd/Scan May 3, 2024.pdf');
  expect(phone.dialogs().join()).toContain('there is a comma in its name');
  expect(formState).toMatchObject({ uploadFileCount: 2, globalExactPath: '/sd/d.png,/sd/c.png,' });
  expect([byId('0')?.textContent, byId('1')?.textContent]).toEqual(['d.png', 'c.png']);

  // A file that comes when the form was left belongs to nothing.
  byId('0')?.click();
  appendHtml(html`<input id="0">`, '', 1);
  setFilePath('/sd/late.png');
  expect(formState.globalimageurl).toBe('/sd/d.png');
});
