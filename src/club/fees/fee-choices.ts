import type { WithKey } from '../../services/cloud/database.ts';
import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import type { Activity } from '../venue/activity-record.ts';
import type { Venue } from '../venue/venue.ts';

interface FeeChoice {
  readonly value: string;
  readonly label: string;
}

/** A venue's activities by key. `$key` is the venue's own key. */
export type VenueActivities = WithKey<Readonly<Record<string, unknown>>>;

/** Lists an activity once if it is enabled. A disabled one is repeated for each of its venues. */
export function activityChoices(venues: readonly VenueActivities[]): FeeChoice[] {
  const choices: FeeChoice[] = [];
  for (const venue of venues) {
    for (const [value, { ActivityName, IsEnable }] of Object.entries(asRecords<Activity>(venue))) {
      const isListed = choices.some((choice) => choice.value === value);
      if (!isListed || IsEnable !== true) choices.push({ value, label: asText(ActivityName) });
    }
  }
  return choices;
}

/** The venues with this activity, even where it is disabled. */
export function venueChoices(
  activityKey: string,
  activities: readonly VenueActivities[],
  venues: readonly WithKey<Venue>[],
): FeeChoice[] {
  return activities
    .filter((venue) => Object.hasOwn(asRecords(venue), activityKey))
    .flatMap(({ $key }) => venues.filter((venue) => venue.$key === $key))
    .map(({ $key, ClubName }) => ({ value: $key, label: asText(ClubName) }));
}
