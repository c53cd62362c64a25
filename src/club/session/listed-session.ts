import type { Session } from './session-record.ts';

/** A session as the list shows it and hands it on: with its key and the names that its own record lacks. */
export interface ListedSession extends Session {
  Key: string;
  /** The venue's name. */
  ClubName: string;
  CoachFirstName?: string;
  /** Empty when the session's coach is no longer active. */
  CoachProfileUrl?: string;
  TermName?: string;
  sessionActivityCategoryName?: string;
  SessionActivitySubcategoryName?: string;
}
