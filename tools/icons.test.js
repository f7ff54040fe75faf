import { expect, test } from 'vitest';
import { iconStyles, icons } from './icons.js';

// The classes that the runtime's own screens draw.
const ownClasses = `
  icon-bell-alt icon-calendar-4 icon-cart icon-circle icon-clock-4 icon-cog-alt icon-doc-alt icon-dot-3 icon-edit
  icon-edit-2 icon-email icon-facebook icon-info-circled icon-left-1 icon-left-open icon-list-2 icon-listing
  icon-location icon-logout icon-map icon-menu-1 icon-shop icon-star-1 iconz-briefcase iconz-chat iconz-checkbox
  iconz-family iconz-home iconz-location-3 iconz-lock iconz-log-in iconz-login iconz-logout iconz-phone1
  iconz-socialnetwork iconz-upload iconz-user iconz-user-asterisk`;

test('every icon of the runtime itself has a glyph', () => {
  const sheet = iconStyles();
  for (const name of ownClasses.trim().split(/\s+/)) {
    expect(icons, name).toHaveProperty([name.replace(/^iconz?-/, '')]);
    expect(sheet).toMatch(new RegExp(`\\.${name}[,{]`));
  }
  expect(sheet).not.toMatch(/undefined|NaN/);
});
