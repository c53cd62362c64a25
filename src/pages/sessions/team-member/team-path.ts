import { schoolSessionPath } from '../../../club/school/school-place-record.ts';
import { sessionPath } from '../../../club/session/session-record.ts';

/** A session at a venue or a school, or a member's copy of their place in it. */
export interface TeamSession {
  readonly $key?: string;
  readonly SessionName?: string;
  readonly ParentClubKey?: string;
  readonly ClubKey?: string;
  readonly CoachKey?: string;
  readonly SessionType?: string;
}

/**
 * The path of the places in a session. Undefined if a key is missing, because the path would then
 * include other sessions.
 */
export function teamPath(session: TeamSession, kind = 'Session'): string | undefined {
  const { $key, ParentClubKey, ClubKey, CoachKey, SessionType } = session;
  if (!$key || !ParentClubKey) return undefined;
  if (kind === 'SchoolSession') return `${schoolSessionPath({ ParentClubKey, $key })}/Member`;
  if (kind !== 'Session' || !ClubKey || !CoachKey || !SessionType) return undefined;
  const keys = { ParentClubKey, ClubKey, CoachKey, SessionType, sessionKey: $key };
  return `${sessionPath(keys)}/Member`;
}
