import type { Session } from './session-record.ts';

/**
 * A session with its key and the names that its own record lacks. Other pages get it from the list.
 */
export interface ListedSession extends Session {
  Key: string;
  /** The venue's name. */
  ClubName: string;
  CoachFirstName?: string;
  /** Empty if the session's coach is no longer active. */
  CoachProfileUrl?: string;
  TermName?: string;
  sessionActivityCategoryName?: string;
  SessionActivitySubcategoryName?: string;
}
