import type { ActivityCoach } from '../../src/club/venue/activity-record.ts';
import { badminton, football, tennis, type Activity } from './activities.ts';
import { born } from './family-records.ts';
import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

export interface Coach {
  readonly key: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly gender: 'male' | 'female';
  readonly age: number;
  /** Without one the app shows its own picture. */
  readonly picture?: string;
  readonly teaches: readonly Activity[];
  readonly venues: readonly string[];
  readonly about: string;
  readonly qualification: string;
  readonly hasLeft?: boolean;
}

const { parentClub, riverside, parkLane } = demoKeys;

export const coaches = {
  ben: {
    key: demoKeys.ben,
    firstName: 'Ben',
    lastName: 'Okoro',
    gender: 'male',
    age: 38,
    picture: '/assets/demo-club/coach-ben.svg',
    teaches: [tennis],
    venues: [riverside],
    about: 'Ben runs the junior tennis programme and believes that every child can rally.',
    qualification: 'Level 4 tennis coach',
  },
  ana: {
    key: demoKeys.ana,
    firstName: 'Ana',
    lastName: 'Ruiz',
    gender: 'female',
    age: 31,
    picture: '/assets/demo-club/coach-ana.svg',
    teaches: [tennis, badminton],
    venues: [riverside, parkLane],
    about: 'Ana coaches the performance players and the adults who want to get moving.',
    qualification: 'Level 3 tennis coach, level 2 badminton coach',
  },
  tessa: {
    key: demoKeys.tessa,
    firstName: 'Tessa',
    lastName: 'Lindqvist',
    gender: 'female',
    age: 27,
    teaches: [football],
    venues: [parkLane],
    about: 'Tessa brings our youngest players to football, one game at a time.',
    qualification: 'Level 2 football coach',
  },
  martin: {
    key: demoKeys.martin,
    firstName: 'Martin',
    lastName: 'Webb',
    gender: 'male',
    age: 60,
    teaches: [tennis],
    venues: [riverside],
    about: 'Martin coached at the club for thirty years.',
    qualification: 'Level 3 tennis coach',
    hasLeft: true,
  },
} satisfies Record<string, Coach>;

/** The coaches' own records, and their entries with the activities and venues where they coach. */
export function coachRecords(today: Date): DemoRecords {
  return Object.fromEntries(
    Object.values<Coach>(coaches).flatMap((coach) => [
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

function contact({ firstName, lastName }: Coach) {
  return {
    FirstName: firstName,
    LastName: lastName,
    EmailID: `${firstName.toLowerCase()}@qrn.example`,
  };
}

function coachRecord(coach: Coach, today: Date) {
  return {
    ...contact(coach),
    Title: coach.gender === 'female' ? 'Ms' : 'Mr',
    Gender: coach.gender,
    DOB: `${born(coach.age, today)}-15`,
    PhoneNumber: '0118 496 0201',
    ProfileImageUrl: coach.picture ?? '',
    ShortDescription: coach.about,
    Qualification: coach.qualification,
    IsActive: !coach.hasLeft,
    Club: Object.fromEntries(coach.venues.map((venue) => [venue, { ClubKey: venue }])),
    Activity: Object.fromEntries(
      coach.teaches.map(({ key, name }) => [key, { ActivityKey: key, ActivityName: name }]),
    ),
  };
}
