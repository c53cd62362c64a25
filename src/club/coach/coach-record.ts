import type { RawDate } from '../../services/calendar/calendar-day.ts';
import { asText } from '../../services/cloud/parse-record.ts';

/** A coach of the parent club, as its administrators have entered them. */
export interface Coach {
  FirstName: string;
  LastName: string;
  Title?: string;
  Gender?: string;
  DOB?: RawDate;
  PhoneNumber?: string;
  EmailID?: string;
  ProfileImageUrl?: string;
  IsActive?: boolean;
  /** The venues where the coach works, by key. */
  Club?: Record<string, object>;
  /** What they teach. */
  Activity?: Record<string, { ActivityName?: string }>;

  Qualification?: string;
  Recognition?: string;
  CoachingExperience?: string;
  Strengths?: string;
  RegistrationNumber?: string;

  PlayingExperience?: string;
  FavouriteShots?: string;
  ShortDescription?: string;
  DetailDescription?: string;
}

/** The coach's name and email address. */
export type CoachContact = Pick<Coach, 'FirstName' | 'LastName' | 'EmailID'>;

/** What members see of the coach beside a session. */
export type CoachSummary = Pick<Coach, 'FirstName' | 'ProfileImageUrl'>;

export const defaultCoachPicture = 'assets/images/coach.svg';

export function withPicture<T extends Pick<Coach, 'ProfileImageUrl'>>(coach: T) {
  return { ...coach, ProfileImageUrl: asText(coach.ProfileImageUrl) || defaultCoachPicture };
}

export function coachesPath(parentClubKey: string): string {
  return `Coach/Type2/${parentClubKey}`;
}
