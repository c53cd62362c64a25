/*
 * Checks the age text and the two parts of a coach's profile, including which parts get a button
 * and which lines they contain.
 */
import { dateParts, today } from '../../services/calendar/calendar-day.ts';
import { ageText, coachProfile } from './coach-profile.ts';
import type { Coach } from './coach-record.ts';

/**
 * The birth dates are built from the current year, so the expected ages stay right in later years.
 */
const { year } = dateParts(today());

// Only the years count: someone born last December is shown as 1 even in January. A missing, empty
// or invalid date gives NaN for the year and so "N.A".
it.each([
  { born: 'this year', DOB: `${year}-01-01`, age: '0 Yr' },
  { born: 'last December', DOB: `${year - 1}-12-31`, age: '1 Yr' },
  { born: 'two years ago', DOB: `31-Dec-${year - 2}`, age: '2 Yrs' },
  { born: 'on an unknown day', DOB: undefined, age: 'N.A' },
  { born: 'on an empty date', DOB: '', age: 'N.A' },
  { born: 'on an invalid date', DOB: 'in spring', age: 'N.A' },
])('shows the age $age for a coach who was born $born', ({ DOB, age }) => {
  expect(ageText(DOB)).toBe(age);
});

// `lines` holds the names for experience first, then for the player. Years of coaching alone give
// a line but no button, and a registration number adds the button even if it is stored as a
// number. Empty fields give no line. The order comes from `coachProfile`, so Favourite Shot
// precedes Detailed Desc although the fields are given the other way round.
it.each<{ fields: Partial<Coach>; offered: string[]; lines: [string[], string[]] }>([
  { fields: {}, offered: [], lines: [[], []] },
  {
    fields: { CoachingExperience: '9 years', Strengths: '' },
    offered: [],
    lines: [['Coaching Experience'], []],
  },
  {
    fields: { CoachingExperience: '9 years', RegistrationNumber: 204117 as unknown as string },
    offered: ['My Experience'],
    lines: [['Coaching Experience', 'Registration'], []],
  },
  {
    fields: { DetailDescription: 'Long', FavouriteShots: 'Drop shot' },
    offered: ['About Me!'],
    lines: [[], ['Favourite Shot', 'Detailed Desc']],
  },
  {
    fields: { Qualification: 'Level 4', ShortDescription: 'Short' },
    offered: ['My Experience', 'About Me!'],
    lines: [['Qualification'], ['Short Desc']],
  },
])(
  'offers the parts $offered for a coach with the fields $fields',
  ({ fields, offered, lines }) => {
    const parts = coachProfile(fields);
    expect(parts.filter(({ isOffered }) => isOffered).map(({ label }) => label)).toEqual(offered);
    expect(parts.map((part) => part.lines.map(({ name }) => name))).toEqual(lines);
  },
);
