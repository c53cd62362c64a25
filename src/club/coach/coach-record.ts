/** A coach of the parent club. */
export interface Coach {
  FirstName: string;
  LastName: string;
  EmailID?: string;
  ProfileImageUrl?: string;
  IsActive?: boolean;
  /** The venues where the coach works, by their keys. */
  Club?: Record<string, object>;
}

/** Who a coach is and where mails reach them. */
export type CoachContact = Pick<Coach, 'FirstName' | 'LastName' | 'EmailID'>;

/** Whom members see beside a session. */
export type CoachFace = Pick<Coach, 'FirstName' | 'ProfileImageUrl'>;

/** Stands in for the picture that a coach hasn't given. */
export const defaultCoachPicture = 'assets/images/coach.svg';

export function coachesPath(parentClubKey: string): string {
  return `Coach/Type2/${parentClubKey}`;
}
