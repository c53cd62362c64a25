import { parseNumberInput } from './profile.ts';

it.each([
  { typed: '', kept: '', isNumber: true },
  { typed: '07700900101', kept: '07700900101', isNumber: true },
  { typed: '07700 900 101', kept: '07700900101', isNumber: true },
  { typed: '+447700900101', kept: '+447700900101', isNumber: true },
  { typed: '12.5', kept: '12.5', isNumber: true },
  { typed: '07700x', kept: '07700', isNumber: false },
  { typed: 'x07700', kept: '', isNumber: false },
])('keeps "$kept" of "$typed"', ({ typed, kept, isNumber }) => {
  expect(parseNumberInput(typed)).toEqual({ kept, isNumber });
});
