/*
 * Builds the short text that names a place's activity. The activity's name comes first, then the
 * category and level that the place's keys point to. Names that are missing are left out together
 * with their separator.
 */
import type { Activity } from '../venue/activity-record.ts';
import type { MemberSchoolSession } from './school-place-record.ts';

/** "Tennis-Juniors/Red", or just "Tennis" if the activity doesn't have the place's category. */
export function schoolActivityText(activity: Activity, place: MemberSchoolSession): string {
  return [activity.ActivityName, categoryText(activity, place)].filter(Boolean).join('-');
}

function categoryText(activity: Activity, place: MemberSchoolSession): string {
  const category =
    activity.IsExistActivityCategory === true && place.IsExistActivityCategory === true
      ? activity.ActivityCategory?.[place.ActivityCategoryKey]
      : undefined;
  // The level is looked up inside the category found above, so without a category there's no level
  // either, whatever the place's own flag says.
  const level =
    category?.IsExistActivitySubCategory === true && place.IsExistActivitySubCategory === true
      ? category.ActivitySubCategory?.[place.ActivitySubCategoryKey]
      : undefined;
  return [category?.ActivityCategoryName, level?.ActivitySubCategoryName].filter(Boolean).join('/');
}
