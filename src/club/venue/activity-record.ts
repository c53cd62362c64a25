/** An activity at a venue. Its payment setup and discounts have their own types. */
export interface Activity {
  ActivityName: string;
  ActivityCode?: string;
  ActivityImageURL?: string;
  IsActive?: boolean;
  /** Whether the venue offers it at the moment. */
  IsEnable?: boolean;
  IsExistActivityCategory?: boolean;
  ActivityCategory?: Record<string, ActivityCategory>;
  Coach?: Record<string, ActivityCoach>;
}

export interface ActivityCategory {
  ActivityCategoryName?: string;
  IsExistActivitySubCategory?: boolean;
  ActivitySubCategory?: Record<string, { ActivitySubCategoryName?: string }>;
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
