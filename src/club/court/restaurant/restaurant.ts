import { clubSettings } from 'club-settings';

/** The courts of this activity are the tables of the club's restaurant. */
export function isRestaurant(activityKey: string): boolean {
  return activityKey === clubSettings.restaurantActivityKey;
}
