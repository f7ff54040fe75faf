import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { session } from '../../platform/stores';
import { set_headerbackground_image } from './headerImages';

test('The header image is the one made for the width, else that of the orientation', () => {
  const sized = ['320_44', '480_44', '1280_44', '1334_88', '980_88', '750_88']
    .map((size) => `<header_${size}>images/${size}.png</header_${size}>`)
    .join('');
  startPhone({
    definition: `<nav_header_image_name>images/upright.png</nav_header_image_name>
      <nav_header_ipad_image_name>images/aside.png</nav_header_ipad_image_name>
      <customHeaderImage>${sized}<header_640_88> </header_640_88></customHeaderImage>`,
  });
  session.set('orientationstatus', '90');
  const cases: [number, string][] = [
    [229, 'upright'],
    [Number.NaN, 'upright'],
    [230, '320_44'],
    [540, '320_44'],
    [541, '480_44'],
    [640, 'aside'],
    [1280, '1334_88'],
    [1281, '1280_44'],
    [1334, '750_88'],
    [4000, '980_88'],
  ];
  for (const [width, name] of cases) {
    expect([width, set_headerbackground_image(width)]).toEqual([width, `images/${name}.png`]);
  }
  session.set('orientationstatus', '180');
  expect(set_headerbackground_image(640)).toBe('images/upright.png');

  startPhone({ definition: '<nav_header_ipad_image_name>images/aside.png</nav_header_ipad_image_name>' });
  session.set('orientationstatus', '90');
  expect(set_headerbackground_image(229), 'the only image there is').toBe('images/aside.png');
});
