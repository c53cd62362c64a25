/*
 * Turns a fixed list of coaches into database records, keyed by their paths. A coach gets one full
 * record of their own, one contact entry at each of their venues, and one entry per activity they
 * teach at a venue that offers it. The three kinds take their names and email from the same
 * helper, so they can't disagree. Nothing is stored here: the caller passes in today's date, which
 * decides the dates of birth, and gets back one flat object.
 */
import type { Coach as CoachRecord } from '../../src/club/coach/coach-record.ts';
import type { ActivityCoach } from '../../src/club/venue/activity-record.ts';
import { badminton, type DemoActivity, football, tennis } from './activities.ts';
import { birthMonth } from './family-records.ts';
import { demoKeys } from './keys.ts';
import type { DemoRecords, Stored } from './records.ts';

export interface DemoCoach {
  readonly key: string;
  readonly firstName: string;
  readonly lastName: string;
  /**
   * Without an age, the coach's record has no DOB field at all.
   */
  readonly age?: number;
  /**
   * Being listed here isn't enough for an activity entry. The activity's own list of venues must
   * also contain the venue.
   */
  readonly teaches: readonly DemoActivity[];
  readonly venues: readonly string[];
  /** The coach's public profile. */
  readonly profile?: Partial<CoachRecord>;
  /**
   * A coach who has left keeps every record. IsActive becomes false in their own record and in the
   * activity entries, while the venue entry has no such flag.
   */
  readonly hasLeft?: boolean;
}

const { parentClub, riverside, parkLane } = demoKeys;

/**
 * The check with satisfies keeps the exact names, so coaches.ben is known to exist. It also leaves
 * each entry with its own narrow type, which is why coachRecords widens the values to DemoCoach
 * before it reads optional fields such as hasLeft.
 */
export const coaches = {
  ben: {
    key: demoKeys.ben,
    firstName: 'Ben',
    lastName: 'Okoro',
    age: 38,
    teaches: [tennis],
    venues: [riverside],
    profile: {
      Title: 'Head coach',
      Gender: 'male',
      PhoneNumber: '0118 496 0201',
      ProfileImageUrl: '/assets/demo-club/coach-ben.svg',
      Qualification: 'Level 4 tennis coach\nFirst aid at work\nClub safeguarding officer',
      Recognition: 'County Junior Coach of the Year, twice',
      CoachingExperience: '16 years, 9 of them at QRN',
      Strengths:
        'Ben finds out what a child enjoys and builds on it. After each term, he tells parents what comes next.',
      RegistrationNumber: 'TC-204117',
      PlayingExperience: "Six seasons for the county, and in the club's first team ever since",
      FavouriteShots: 'The drop shot, usually when nobody expects it',
      ShortDescription:
        'Ben runs the junior tennis programme and believes every child can learn to rally.',
      DetailDescription:
        'Ben started playing at eleven, on the public courts by the river.\n\nToday he runs our Red and Orange groups, the school sessions and the holiday camps. He’s in the clubhouse from nine on Saturdays. Come and ask him which group would suit your child.',
    },
  },
  ana: {
    key: demoKeys.ana,
    firstName: 'Ana',
    lastName: 'Ruiz',
    age: 31,
    teaches: [tennis, badminton],
    venues: [riverside, parkLane],
    profile: {
      Title: 'Performance coach',
      Gender: 'female',
      PhoneNumber: '0118 496 0202',
      ProfileImageUrl: '/assets/demo-club/coach-ana.svg',
      Qualification: 'Level 3 tennis coach, level 2 badminton coach',
      ShortDescription: 'Ana coaches our performance players, and adults who want to get fit.',
    },
  },
  tessa: {
    key: demoKeys.tessa,
    firstName: 'Tessa',
    lastName: 'Lindqvist',
    age: 27,
    teaches: [football],
    venues: [parkLane],
    profile: {
      Title: 'Coach',
      Gender: 'female',
      PhoneNumber: '0118 496 0203',
      ProfileImageUrl: '',
      ShortDescription: 'Tessa introduces our youngest players to football, one game at a time.',
    },
  },
  martin: {
    key: demoKeys.martin,
    firstName: 'Martin',
    lastName: 'Webb',
    age: 60,
    teaches: [tennis],
    venues: [riverside],
    profile: {
      Gender: 'male',
      Qualification: 'Level 3 tennis coach',
      ShortDescription: 'Martin coached at the club for thirty years.',
    },
    hasLeft: true,
  },
  /** New, so his profile is still empty. */
  konstantin: {
    key: demoKeys.konstantin,
    firstName: 'Konstantin-Alexander',
    lastName: 'Papadimitropoulos-Featherstonehaugh',
    teaches: [tennis, football, badminton],
    venues: [parkLane],
  },
} satisfies Record<string, DemoCoach>;

/** The coaches' own records, and their entries at the venues and activities where they coach. */
export function coachRecords(today: Date): DemoRecords {
  // The nested flatMap calls flatten coach, venue and activity into one list of path and value
  // pairs. Ana has two venues and two activities, so she gets one coach record, two venue entries
  // and at most four activity entries. The filter drops the pairs where the activity isn't played
  // at the venue.
  return Object.fromEntries(
    Object.values<DemoCoach>(coaches).flatMap((coach) => [
      [`Coach/Type2/${parentClub}/${coach.key}`, coachRecord(coach, today)],
      ...coach.venues.flatMap((venue) => [
        [`Club/Type2/${parentClub}/${venue}/Coach/${coach.key}`, contact(coach)],
        ...coach.teaches
          .filter((activity) => activity.venues.includes(venue))
          .map((activity) => [
            `Activity/${parentClub}/${venue}/${activity.key}/Coach/${coach.key}`,
            {
              ...contact(coach),
              CoachKey: coach.key,
              IsActive: !coach.hasLeft,
            } satisfies ActivityCoach,
          ]),
      ]),
    ]),
  );
}

function contact({ firstName, lastName }: DemoCoach) {
  return {
    FirstName: firstName,
    LastName: lastName,
    EmailID: `${firstName.toLowerCase()}@qrn.example`,
  };
}

function coachRecord(coach: DemoCoach, today: Date) {
  // Later spreads win, so a profile may replace contact fields but not IsActive, Club or Activity.
  // When age is undefined, the spread of false adds nothing. For Ben, aged 38, on 2027-01-31,
  // birthMonth goes back 459 months to 1988-10, and the DOB becomes 1988-10-15.
  return {
    ...contact(coach),
    ...coach.profile,
    ...(coach.age !== undefined &&
      ({ DOB: `${birthMonth(coach.age, today)}-15` } satisfies Partial<CoachRecord>)),
    IsActive: !coach.hasLeft,
    Club: Object.fromEntries(coach.venues.map((venue) => [venue, { ClubKey: venue }])),
    Activity: Object.fromEntries(
      coach.teaches.map(({ key, name }) => [key, { ActivityKey: key, ActivityName: name }]),
    ),
  } satisfies Stored<CoachRecord>;
}
