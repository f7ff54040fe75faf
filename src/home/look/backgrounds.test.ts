import { afterEach, expect, test, vi } from 'vitest';
import { loadStyles, startPhone, until } from '../../../test/phone';
import { session } from '../../platform/stores';
import { state } from '../../shell/state';
import { Setbackground_Img } from './backgroundImages';
import { backgroundCalling, setAppBackgroundColorOrImage } from './backgrounds';

const ground = () => document.documentElement.style;

afterEach(() => {
  vi.useRealTimers();
  document.documentElement.removeAttribute('style');
});

test('A background is drawn by its form', () => {
  const draw = (background: string, type = 'custom_image') => {
    startPhone({
      definition: `<backgroundType>${type}</backgroundType><appBackground>${background}</appBackground>`,
    });
    setAppBackgroundColorOrImage();
    return [ground().backgroundImage, ground().backgroundColor, session.get('backgroundType')];
  };
  expect(draw('images/a(b)".png')).toEqual(['url("images/a(b)\\".png")', '', 'image']);
  expect(draw('#ff0000,#0000ff')).toEqual(['linear-gradient(rgb(255, 0, 0), rgb(0, 0, 255))', '', null]);
  expect(draw('#ff0000')).toEqual(['none', 'rgb(255, 0, 0)', null]);
  expect(draw('rgb(1, 2, 3)', 'custom_color')).toEqual(['none', 'rgb(1, 2, 3)', null]);
});

test('Home entries and pages each get the shade that sets their own text off from a picture', async () => {
  startPhone({ definition: '<navTextColor>#fff</navTextColor><pageTextColor>#3a281e</pageTextColor>' });
  setAppBackgroundColorOrImage();
  await loadStyles('appTheme');
  const theme = getComputedStyle(document.documentElement);
  const shades = ['--nav-shade', '--shade'].map((name) => theme.getPropertyValue(name));
  expect(shades).toEqual(['0 0 0', '255 255 255']);
});

test('On the slide menu the background lies on the content that slides', () => {
  startPhone({ page: 'index2', definition: '<appBackground>images/a.png</appBackground>' });
  setAppBackgroundColorOrImage();
  expect(document.getElementById('content')?.style.backgroundImage).toBe('url("images/a.png")');
  expect(state.contentNameToAppend).toBe('#content');
});

test('Pictures take turns every five seconds, by one timer, and a shorter list starts again', async () => {
  const pictures = [1, 2, 3].map((i) => `${pictureAddress()}#${i}.png`);
  startPhone({ definition: `<appBackground>${pictures.join(',')}</appBackground>` });
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  setAppBackgroundColorOrImage();
  setAppBackgroundColorOrImage();
  const shows = (i: number) => ground().backgroundImage === `url("${pictures[i]}")`;
  expect(shows(0)).toBe(true);
  for (const next of [1, 2, 0, 1]) {
    vi.advanceTimersByTime(5000);
    await until(`picture ${next}`, () => shows(next));
  }
  state.imagesforbackchange = pictures.slice(1);
  vi.advanceTimersByTime(5000);
  await until('the first picture of the new list', () => shows(1));
  expect(vi.getTimerCount()).toBe(1);
});

/** A picture that the web view can load without a server. */
function pictureAddress(): string {
  const svg = '<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>';
  return URL.createObjectURL(new Blob([svg], { type: 'image/svg+xml' }));
}

test('The background is the one made for the screen, else that of the orientation', () => {
  const definition = `<appBackground>images/upright.png</appBackground><bgImage>images/library.png</bgImage>
    <appIpadBackground>images/aside.png</appIpadBackground><customBackgroundImage>
    <bg_1334_750>images/1334.png</bg_1334_750><bg_640_1136>images/640.png</bg_640_1136><bg_800_480> </bg_800_480>
    </customBackgroundImage>`;
  startPhone({ definition });
  session.set('orientationstatus', '90');
  const classes = {
    Port_Default_PHONE: 'upright',
    Land_Default_TAB: 'aside',
    Land_XHDPI_1280x720px: '1334',
    Port_TAB_600x1024px: '640',
    Land_HDPI_800x480px: 'aside',
    Land_MDPI_480x320px: 'upright',
  };
  for (const [name, picture] of Object.entries(classes)) {
    expect([name, Setbackground_Img(name)]).toEqual([name, `images/${picture}.png`]);
  }
  session.set('orientationstatus', '0');
  expect(Setbackground_Img('Land_HDPI_800x480px')).toBe('images/upright.png');
  startPhone({ definition: `<backgroundType>library_image</backgroundType>${definition}` });
  expect(Setbackground_Img('Land_Default_TAB')).toBe('images/library.png');
});

test('Without a definition the launch failure lies on the splash picture', () => {
  startPhone();
  backgroundCalling();
  expect(ground().backgroundImage).toBe('url("images/splash-portrait.png")');
});
