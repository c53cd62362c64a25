import { dateParts, type RawDate, today } from '../../services/calendar/calendar-day.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { Coach } from './coach-record.ts';

/** One of the two parts of a coach's profile. */
export interface ProfilePart {
  readonly name: 'experience' | 'player';
  /** What it is chosen by. */
  readonly label: string;
  readonly heading: string;
  /** What the coach has written. */
  readonly lines: readonly { readonly name: string; readonly text: string }[];
  /** Whether members are led to it. */
  readonly isOffered: boolean;
}

export function coachProfile(
  coach: Partial<Coach>,
): [experience: ProfilePart, player: ProfilePart] {
  const written = (names: readonly (readonly [field: keyof Coach, name: string])[]) =>
    names
      .map(([field, name]) => ({ name, text: asText(coach[field]) }))
      .filter((line) => line.text);
  const experience = written([
    ['Qualification', 'Qualification'],
    ['Recognition', 'Recognition'],
    ['CoachingExperience', 'Coaching Experience'],
    ['Strengths', 'Strengths'],
    ['RegistrationNumber', 'Registration'],
  ]);
  const player = written([
    ['PlayingExperience', 'Playing Experience'],
    ['FavouriteShots', 'Favourite Shot'],
    ['ShortDescription', 'Short Desc'],
    ['DetailDescription', 'Detailed Desc'],
  ]);
  return [
    {
      name: 'experience',
      label: 'My Experience',
      heading: 'Experience',
      lines: experience,
      // The years alone are no profile. They show all the same, since this part comes first.
      isOffered: experience.some(({ name }) => name !== 'Coaching Experience'),
    },
    {
      name: 'player',
      label: 'About Me!',
      heading: 'As a player',
      lines: player,
      isOffered: player.length > 0,
    },
  ];
}

/** "38 Yrs", by the calendar year alone. */
export function ageText(birth: RawDate | undefined): string {
  const years = dateParts(today()).year - dateParts(birth ?? '').year;
  if (Number.isNaN(years)) return 'N.A';
  return `${years} ${years > 1 ? 'Yrs' : 'Yr'}`;
}
