import type { ActivityKeys } from '../payment/method/payment-setup.ts';

/** A court, or a table of the club's restaurant, as the club's administrators keep it. */
export interface Court {
  CourtName: string;
  IsActive?: boolean;
  Surface?: string;
  /** See `surfaceKey`. */
  SurfaceCode?: number | string;
  /** "Indoor" */
  CourtType?: string;
  /** The seats of a table. The records spell it so. */
  Capcity?: number | string;
  /** Where in the restaurant a table stands. */
  Floor?: string;
  /** "Yes" where there are floodlights. */
  FloodLight?: string;
  ParentClubkey: string;
  ClubKey: string;
  ClubName?: string;
  ActivityKey: string;
  ActivityName?: string;
  /** "Mon,Tue", and for each of these days when the court opens and closes: "09:00,10:00". */
  Days?: string;
  StartTime?: string;
  EndTime?: string;
}

export function courtsPath({ ParentClubKey, ClubKey, ActivityKey }: ActivityKeys): string {
  return `Court/${ParentClubKey}/${ClubKey}/${ActivityKey}`;
}

/** What is played on the court, and where. */
export function activityOf({ ParentClubkey, ClubKey, ActivityKey }: Court): ActivityKeys {
  return { ParentClubKey: ParentClubkey, ClubKey, ActivityKey };
}
