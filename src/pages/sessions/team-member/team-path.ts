import { schoolSessionPath } from '../../../club/school/school-place-record.ts';
import { sessionPath } from '../../../club/session/session-record.ts';

/** A session of a venue or of a school, or somebody's own copy of a place in it. */
export interface TeamSession {
  readonly $key?: string;
  readonly SessionName?: string;
  readonly ParentClubKey?: string;
  readonly ClubKey?: string;
  readonly CoachKey?: string;
  readonly SessionType?: string;
}

/** Where the places in a session lie. A missing key would lead to those of other sessions too. */
export function teamPath(session: TeamSession, kind = 'Session'): string | undefined {
  const { $key, ParentClubKey, ClubKey, CoachKey, SessionType } = session;
  if (!$key || !ParentClubKey) return undefined;
  if (kind === 'SchoolSession') return `${schoolSessionPath({ ParentClubKey, $key })}/Member`;
  if (kind !== 'Session' || !ClubKey || !CoachKey || !SessionType) return undefined;
  const keys = { ParentClubKey, ClubKey, CoachKey, SessionType, sessionKey: $key };
  return `${sessionPath(keys)}/Member`;
}
