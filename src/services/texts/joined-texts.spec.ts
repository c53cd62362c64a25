import { rangeText, withDetail } from './joined-texts.ts';

it.each([
  { start: '09:00', end: '17:00', text: '09:00 -> 17:00' },
  { start: '09:00', end: undefined, text: '09:00' },
  { start: '', end: '17:00', text: 'Until 17:00' },
  { start: undefined, end: '', text: '' },
])('joins the start $start and the end $end as "$text"', ({ start, end, text }) => {
  expect(rangeText(start, end, ' -> ')).toBe(text);
});

it.each([
  { name: 'Junior Tennis', detail: 'Mia', text: 'Junior Tennis (Mia)' },
  { name: 'Junior Tennis', detail: undefined, text: 'Junior Tennis' },
  { name: undefined, detail: 'Mia', text: 'Mia' },
  { name: '', detail: '', text: '' },
])('joins the name $name and the detail $detail as "$text"', ({ name, detail, text }) => {
  expect(withDetail(name, detail)).toBe(text);
});
