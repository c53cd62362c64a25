/*
 * Defines the demo club's activities and their categories, and turns them into database records.
 * `activities` makes one record for each pair of activity and venue, keyed by its full path, and
 * fills in the categories that belong to the activity. `categoryNames` builds the names of one
 * category, so that other records can hold the same copy. A category refers to its activity as an
 * object, and the two are matched by identity.
 */
import type { Activity as ActivityRecord } from '../../src/club/venue/activity-record.ts';
import { demoKeys } from './keys.ts';
import type { DemoRecords } from './records.ts';

export interface DemoActivity {
  readonly key: string;
  readonly name: string;
  readonly picture: string;
  readonly venues: readonly string[];
}

/**
 * `activity` has to be one of the constants below and not a copy, because `activities` compares it
 * with `===`.
 */
export interface Category {
  readonly key: string;
  readonly activity: DemoActivity;
  readonly name: string;
  /** The keys of the sub-categories, by their names. */
  readonly levels?: Readonly<Record<string, string>>;
}

const { parentClub, riverside, parkLane } = demoKeys;

/**
 * Two venues give two records, which differ only in the venue part of their paths.
 */
export const tennis: DemoActivity = {
  key: demoKeys.tennis,
  name: 'Tennis',
  picture: '/assets/demo-club/tennis.svg',
  venues: [riverside, parkLane],
};
export const football: DemoActivity = {
  key: demoKeys.football,
  name: 'Football',
  picture: '/assets/demo-club/football.svg',
  venues: [parkLane],
};
export const badminton: DemoActivity = {
  key: demoKeys.badminton,
  name: 'Badminton',
  picture: '/assets/demo-club/badminton.svg',
  venues: [riverside],
};
/** Its courts are the restaurant's tables. */
export const restaurant: DemoActivity = {
  key: demoKeys.restaurant,
  name: 'Restaurant',
  picture: '/assets/demo-club/restaurant.svg',
  venues: [riverside],
};

/** The club's office issues bills for it. */
export const gym: DemoActivity = {
  key: demoKeys.gym,
  name: 'Gym',
  picture: '/assets/demo-club/club-icon.svg',
  venues: [riverside],
};

/**
 * `satisfies` checks each entry but keeps the exact property names, so a misspelt
 * `categories.juniorTennis` is a type error.
 */
export const categories = {
  juniorTennis: {
    key: '-DemoTennis1Juniors0',
    activity: tennis,
    name: 'Juniors',
    levels: {
      Red: '-DemoTennis1Red00000',
      Orange: '-DemoTennis2Orange00',
      Performance: '-DemoTennis3Perform0',
    },
  },
  adultTennis: { key: '-DemoTennis2Adults00', activity: tennis, name: 'Adults' },
  juniorFootball: { key: '-DemoFootball1Junior', activity: football, name: 'Juniors' },
  juniorBadminton: { key: '-DemoBadminton1Junio', activity: badminton, name: 'Juniors' },
  adultBadminton: { key: '-DemoBadminton2Adult', activity: badminton, name: 'Adults' },
} satisfies Record<string, Category>;

/** The activities at each venue. */
export function activities(): DemoRecords {
  // Five activities give six records, because tennis is at two venues. An activity without an
  // entry in `categories`, such as the gym, gets an empty `ActivityCategory`.
  return Object.fromEntries(
    [tennis, football, badminton, gym, restaurant].flatMap((activity) =>
      activity.venues.map((venue) => [
        `Activity/${parentClub}/${venue}/${activity.key}`,
        {
          ActivityName: activity.name,
          ActivityImageURL: activity.picture,
          IsActive: true,
          IsEnable: true,
          IsExistActivityCategory: true,
          ActivityCategory: Object.fromEntries(
            Object.values<Category>(categories)
              .filter((category) => category.activity === activity)
              .map((category) => [category.key, categoryNames(category)]),
          ),
        } satisfies ActivityRecord & Record<string, unknown>,
      ]),
    ),
  );
}

/** The names of a category and its sub-categories. Activities and sessions each have a copy. */
export function categoryNames({ name, levels }: Category) {
  // Turns `levels` around, from names to keys: `Red: '-DemoTennis1Red00000'` becomes a record
  // under `-DemoTennis1Red00000` with the name `Red`. Without `levels`, the flag is false and the
  // sub-categories are empty.
  return {
    ActivityCategoryName: name,
    IsExistActivitySubCategory: levels !== undefined,
    ActivitySubCategory: Object.fromEntries(
      Object.entries(levels ?? {}).map(([level, key]) => [key, { ActivitySubCategoryName: level }]),
    ),
  };
}
