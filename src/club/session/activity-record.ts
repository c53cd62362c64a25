/** An activity that a venue offers. Its payment setup and discounts belong to the payment records. */
export interface Activity {
  ActivityName: string;
  ActivityCode?: string;
  ActivityImageURL?: string;
  IsActive?: boolean;
  ActivityCategory?: Record<string, { ActivityCategoryName?: string }>;
  Coach?: Record<string, ActivityCoach>;
}

export interface ActivityCoach {
  CoachKey: string;
  IsActive?: boolean;
  FirstName: string;
  LastName: string;
  EmailID?: string;
}

export function activitiesPath(parentClubKey: string, clubKey: string): string {
  return `Activity/${parentClubKey}/${clubKey}`;
}
