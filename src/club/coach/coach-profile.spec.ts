import { dateParts, today } from '../../services/calendar/calendar-day.ts';
import { ageText, coachProfile } from './coach-profile.ts';
import type { Coach } from './coach-record.ts';

const { year } = dateParts(today());

it.each([
  { born: 'this year', DOB: `${year}-01-01`, age: '0 Yr' },
  { born: 'last December', DOB: `${year - 1}-12-31`, age: '1 Yr' },
  { born: 'two years ago', DOB: `31-Dec-${year - 2}`, age: '2 Yrs' },
  { born: 'at an unknown time', DOB: undefined, age: 'N.A' },
  { born: 'at no time', DOB: '', age: 'N.A' },
  { born: 'on a day that is none', DOB: 'in spring', age: 'N.A' },
])('a coach born $born has the age $age', ({ DOB, age }) => {
  expect(ageText(DOB)).toBe(age);
});

it.each<{ told: Partial<Coach>; offered: string[]; lines: [string[], string[]] }>([
  { told: {}, offered: [], lines: [[], []] },
  {
    told: { CoachingExperience: '9 years', Strengths: '' },
    offered: [],
    lines: [['Coaching Experience'], []],
  },
  {
    told: { CoachingExperience: '9 years', RegistrationNumber: 204117 as unknown as string },
    offered: ['My Experience'],
    lines: [['Coaching Experience', 'Registration'], []],
  },
  {
    told: { DetailDescription: 'Long', FavouriteShots: 'Drop shot' },
    offered: ['About Me!'],
    lines: [[], ['Favourite Shot', 'Detailed Desc']],
  },
  {
    told: { Qualification: 'Level 4', ShortDescription: 'Short' },
    offered: ['My Experience', 'About Me!'],
    lines: [['Qualification'], ['Short Desc']],
  },
])('offers $offered of a coach who tells $told', ({ told, offered, lines }) => {
  const parts = coachProfile(told);
  expect(parts.filter(({ isOffered }) => isOffered).map(({ label }) => label)).toEqual(offered);
  expect(parts.map((part) => part.lines.map(({ name }) => name))).toEqual(lines);
});
