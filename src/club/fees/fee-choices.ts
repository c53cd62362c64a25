import type { Listed } from '../../services/cloud/database-door.ts';
import { records, text } from '../../services/cloud/read-record.ts';
import type { Activity } from '../venue/activity-record.ts';
import type { Venue } from '../venue/venue.ts';

interface FeeChoice {
  readonly value: string;
  readonly label: string;
}

/** The venues' activities by their keys. */
export type VenueActivities = Listed<Readonly<Record<string, unknown>>>;

/** One that is offered at several venues stands there once, and one that isn't, as often as it occurs. */
export function activityChoices(venues: readonly VenueActivities[]): FeeChoice[] {
  const choices: FeeChoice[] = [];
  for (const venue of venues) {
    for (const [value, { ActivityName, IsEnable }] of Object.entries(records<Activity>(venue))) {
      const isListed = choices.some((choice) => choice.value === value);
      if (!isListed || IsEnable !== true) choices.push({ value, label: text(ActivityName) });
    }
  }
  return choices;
}

/** The venues that know an activity, whether they offer it now or not. */
export function venueChoices(
  activityKey: string,
  activities: readonly VenueActivities[],
  venues: readonly Listed<Venue>[],
): FeeChoice[] {
  return activities
    .filter((venue) => Object.hasOwn(records(venue), activityKey))
    .flatMap(({ $key }) => venues.filter((venue) => venue.$key === $key))
    .map(({ $key, ClubName }) => ({ value: $key, label: text(ClubName) }));
}
