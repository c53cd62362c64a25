/*
 * Groups sessions by activity and each of these groups by category, then returns the counts with
 * the names for both levels. The names come from the first session of a group, which exists
 * because a group is only created together with a session.
 */
import { fieldsOf, textOf } from './fields.ts';
import type { Offer } from './offers.ts';

/** Counts the sessions of each activity, and of each of its categories. */
export function countByActivity(sessions: readonly Offer[]) {
  return groupBy(sessions, 'ActivityKey').map(([ActivityKey, ofActivity]) => ({
    ActivityKey,
    ActivityName: activityOf(ofActivity[0]!)['ActivityName'],
    sessionCount: ofActivity.length,
    category: groupBy(ofActivity, 'ActivityCategoryKey').map(
      ([ActivityCategoryKey, ofCategory]) => {
        const categories = fieldsOf(activityOf(ofCategory[0]!)['ActivityCategory']);
        const { ActivityCategoryName } = fieldsOf(categories[ActivityCategoryKey]);
        return { ActivityCategoryKey, ActivityCategoryName, sessionCount: ofCategory.length };
      },
    ),
  }));
}

/** Each session has a copy of its activity's names. */
function activityOf({ Activity, ActivityKey }: Offer) {
  return fieldsOf(fieldsOf(Activity)[textOf(ActivityKey)]);
}

/**
 * Groups keep the order in which their keys first appear: the keys b, a, b give b with two
 * sessions, then a with one.
 */
function groupBy(sessions: readonly Offer[], field: string): [key: string, sessions: Offer[]][] {
  const groups = new Map<string, Offer[]>();
  for (const session of sessions) {
    const key = textOf(session[field]);
    groups.set(key, [...(groups.get(key) ?? []), session]);
  }
  return [...groups];
}
