import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { all } from '../platform/elements';
import { clean, html, tap } from '../platform/markup';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import './contentLinks';

test('Links in markup from elsewhere open above the page, and never in its place', () => {
  const phone = startPhone();
  const post = clean(
    '<a href="https://a.example/x">Site</a><a href="mailto:a@b.example">Mail</a><a href="TEL:+1 2">Call</a><a href="www.b.example">Plain</a>',
  );
  appendHtml(html`${post}<a href="http://own.example" ${tap('openCall', '3')}>Own</a>`, '', 1);
  for (const link of all('.page.shown a')) link.click();
  expect(phone.requests()).toEqual([
    'showhttps://a.example/x@@@@@true',
    'showmailto:a@b.example',
    'showtel:+1 2',
    'showhttp://www.b.example@@@@@true',
    'showtel:3',
  ]);
  expect(session.get('pageLevel')).toBe('3');
});
