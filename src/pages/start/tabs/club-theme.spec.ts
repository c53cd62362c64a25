/*
 * Applies themes to the real document element and reads the CSS properties back. The element is
 * shared by these tests, which works because `applyTheme` sets the same five properties on each
 * call, if need be to an empty string.
 */
import { applyTheme } from './club-theme.ts';

const colour = (name: string) => document.documentElement.style.getPropertyValue(name);

it.each([
  { header: '#17445b', text: '' },
  { header: 'rgb(0, 90, 200)', text: '' },
  { header: '#ffffff', text: '#000' },
  { header: 'orange', text: '#000' },
])('sets the text colour "$text" on a header in $header', ({ header, text }) => {
  applyTheme({ HeaderBG: header, TabBG: '#ffffff', TabText: '#17445b' });
  expect(colour('--toolbar-BG')).toBe(header);
  expect(colour('--supertab-text-color')).toBe('#17445b');
  expect(colour('--header-text')).toBe(text);
  // The logo needs its filter in the same cases as the header needs black text, so the expected
  // text colour also tells whether a filter is set.
  expect(colour('--header-logo') !== '').toBe(text !== '');
});

it.each([
  { when: 'its tabs are light', theme: { TabBG: '#fffbe0' }, tabs: ['#fffbe0', '#000'] },
  { when: 'its tabs are dark', theme: { TabBG: '#17445b' }, tabs: ['#17445b', ''] },
  { when: 'only its header is light', theme: { HeaderBG: '#ffe600' }, tabs: ['#ffe600', '#000'] },
  {
    when: 'its colours are invalid',
    theme: { HeaderBG: '#ffe600', TabBG: 'our blue', TabText: 'our red' },
    tabs: ['#ffe600', '#000'],
  },
])('keeps the tab titles readable if a theme has no text colour and $when', ({ theme, tabs }) => {
  applyTheme(theme);
  expect([colour('--tab-BG'), colour('--supertab-text-color')]).toEqual(tabs);
});

// The first call leaves a white header with black text. The second must clear both, not just skip
// the invalid colour.
it("uses the header's default colour if the club's colour is invalid", () => {
  applyTheme({ HeaderBG: '#ffffff' });
  applyTheme({ HeaderBG: 'our blue' });
  expect([colour('--toolbar-BG'), colour('--header-text')]).toEqual(['', '']);
});
