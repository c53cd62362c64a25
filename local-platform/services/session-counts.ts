import { fieldsOf, textOf } from './fields.ts';
import type { Offer } from './offers.ts';

/** How many of the sessions belong to each activity, and to each of its categories. */
export function countByActivity(sessions: readonly Offer[]) {
  return grouped(sessions, 'ActivityKey').map(([ActivityKey, ofActivity]) => ({
    ActivityKey,
    ActivityName: activityOf(ofActivity[0]!)['ActivityName'],
    sessionCount: ofActivity.length,
    category: grouped(ofActivity, 'ActivityCategoryKey').map(
      ([ActivityCategoryKey, ofCategory]) => {
        const categories = fieldsOf(activityOf(ofCategory[0]!)['ActivityCategory']);
        const { ActivityCategoryName } = fieldsOf(categories[ActivityCategoryKey]);
        return { ActivityCategoryKey, ActivityCategoryName, sessionCount: ofCategory.length };
      },
    ),
  }));
}

/** The names of the session's activity, which every session holds a copy of. */
function activityOf({ Activity, ActivityKey }: Offer) {
  return fieldsOf(fieldsOf(Activity)[textOf(ActivityKey)]);
}

function grouped(sessions: readonly Offer[], field: string): [key: string, sessions: Offer[]][] {
  const groups = new Map<string, Offer[]>();
  for (const session of sessions) {
    const key = textOf(session[field]);
    groups.set(key, [...(groups.get(key) ?? []), session]);
  }
  return [...groups];
}
