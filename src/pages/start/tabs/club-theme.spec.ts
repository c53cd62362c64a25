import { applyTheme } from './club-theme.ts';

const colour = (name: string) => document.documentElement.style.getPropertyValue(name);

it.each([
  { header: '#17445b', text: '' },
  { header: 'rgb(0, 90, 200)', text: '' },
  { header: '#ffffff', text: '#000' },
  { header: 'orange', text: '#000' },
])('writes on a header in $header by itself, with "$text"', ({ header, text }) => {
  applyTheme({ HeaderBG: header, TabBG: '#ffffff', TabText: '#17445b' });
  expect(colour('--toolbar-BG')).toBe(header);
  expect(colour('--supertab-text-color')).toBe('#17445b');
  expect(colour('--header-text')).toBe(text);
  expect(colour('--header-logo') !== '').toBe(text !== '');
});

it('keeps the own colour of the header where the club names none', () => {
  applyTheme({ HeaderBG: '#ffffff' });
  applyTheme({ HeaderBG: 'our blue' });
  expect([colour('--toolbar-BG'), colour('--header-text')]).toEqual(['', '']);
});
