import { expect, test, vi } from 'vitest';
import { startHome, titles } from '../../../test/rooms/home';
import { session } from '../../platform/stores';

const more = () => document.getElementById('classActive4') as HTMLElement;
const rows = '#contentHolder1 > .app_navigation_list > a';

test('The More list holds the entries that have no tab', () => {
  const phone = startHome('ABCDEF', {
    layout: 'bottom',
    iconName: 'icon-a,icon-b,icon-c,icon-d,icon-e,f.png',
  });
  more().click();
  vi.advanceTimersByTime(10);
  expect(titles(rows)).toBe('EF');
  expect(document.querySelector('.page.shown')?.id).toBe('page1');
  expect(document.querySelectorAll('.ui-btn-active')).toHaveLength(1);
  expect([more().classList.contains('ui-btn-active'), session.get('openPageIndex')]).toEqual([true, 'true']);
  expect(phone.requests()).toEqual(['removeWebSite:']);
  document.querySelector<HTMLElement>(`${rows}:last-child`)?.click();
  expect(phone.opened).toEqual([0, 5]);
});

test('Pictures of the entries come from the phone while it is offline', () => {
  startHome('ABCDEF', { layout: 'bottom', iconName: 'a,b,c,d,e,f.png' });
  const picture = () => {
    more().click();
    return document.querySelector(`${rows} img`)?.getAttribute('src');
  };
  expect(picture()).toBe('pictures//f.png');
  const offline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  expect(picture()).toBe('file:///data/data/com.apps.quorvel/homeIcon/f.png');
  offline.mockRestore();
});
