import { dateParts, type RawDate, today } from '../../services/calendar/calendar-day.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { Coach } from './coach-record.ts';

/** One of the two parts of a coach's profile. */
export interface ProfilePart {
  readonly name: 'experience' | 'player';
  /** Text of the button that shows this part. */
  readonly label: string;
  readonly heading: string;
  /** What the coach has written. */
  readonly lines: readonly { readonly name: string; readonly text: string }[];
  /** Whether there is a button for this part. */
  readonly isOffered: boolean;
}

export function coachProfile(
  coach: Partial<Coach>,
): [experience: ProfilePart, player: ProfilePart] {
  const filledLines = (names: readonly (readonly [field: keyof Coach, name: string])[]) =>
    names
      .map(([field, name]) => ({ name, text: asText(coach[field]) }))
      .filter((line) => line.text);
  const experience = filledLines([
    ['Qualification', 'Qualification'],
    ['Recognition', 'Recognition'],
    ['CoachingExperience', 'Coaching Experience'],
    ['Strengths', 'Strengths'],
    ['RegistrationNumber', 'Registration'],
  ]);
  const player = filledLines([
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
      // Years of coaching alone don't get a button. They still show, because this part is open
      // first.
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

/** "38 Yrs". Only compares the years, so it can be one too high before a birthday. */
export function ageText(birth: RawDate | undefined): string {
  const years = dateParts(today()).year - dateParts(birth ?? '').year;
  if (Number.isNaN(years)) return 'N.A';
  return `${years} ${years > 1 ? 'Yrs' : 'Yr'}`;
}
