import type { ActivityKeys } from '../payment/method/payment-setup.ts';

/** A court, or a table in the club's restaurant. The club's administrators edit these records. */
export interface Court {
  CourtName: string;
  IsActive?: boolean;
  Surface?: string;
  /** See `surfaceKey`. */
  SurfaceCode?: number | string;
  /** "Indoor" */
  CourtType?: string;
  /** The seats of a table. The field is misspelt in the database. */
  Capcity?: number | string;
  /** The area of the restaurant that the table is in. */
  Floor?: string;
  /** "Yes" if there are floodlights. */
  FloodLight?: string;
  ParentClubkey: string;
  ClubKey: string;
  ClubName?: string;
  ActivityKey: string;
  ActivityName?: string;
  /** "Mon,Tue". `StartTime` and `EndTime` have one time for each of these days: "09:00,10:00". */
  Days?: string;
  StartTime?: string;
  EndTime?: string;
}

export function courtsPath({ ParentClubKey, ClubKey, ActivityKey }: ActivityKeys): string {
  return `Court/${ParentClubKey}/${ClubKey}/${ActivityKey}`;
}

export function activityOf({ ParentClubkey, ClubKey, ActivityKey }: Court): ActivityKeys {
  return { ParentClubKey: ParentClubkey, ClubKey, ActivityKey };
}
