import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';

/** The API keys that callers must send. Signed-in apps get them from the GraphQL server. */
export const apiKeysPath = 'LocalPlatform/ApiKey';

/**
 * Records who has enrolled in a session. The parameters name the fields with the session's keys.
 */
function enrolment(parentClub: string, venue: string, coach: string): Endpoint {
  return ({ body, headers }, { database }) => {
    const key = fieldsOf(database.read(apiKeysPath))['group-session'];
    if (!key || headers['x-api-key'] !== key) return failure(403, 'The API key is wrong');

    const sent = fieldsOf(body);
    const session = textOf(sent['session_id']);
    const coachPath = [parentClub, venue, coach].map((field) => textOf(sent[field])).join('/');
    const sessions = fieldsOf(database.read(`Session/${coachPath}/Group`));
    if (!Object.hasOwn(sessions, session)) return failure(404, "We can't find this session.");

    for (const user of Object.values(fieldsOf(sent['enrol_users'])).map(fieldsOf)) {
      const member = textOf(user['member_id']);
      database.write(`LocalPlatform/GroupSession/${session}/${member}`, user);
    }
    return { body: { status: 200, message: 'Enrolled' } };
  };
}

function failure(status: number, message: string) {
  return { status, body: { status, message } };
}

export const groupSessions: Endpoints = {
  'POST /session/updatetermenrolstatus': enrolment(
    'parentclub_key',
    'session_club_key',
    'coach_key',
  ),
  'POST /session/update_monthlyses_enrolstatus': enrolment('ParentClubKey', 'ClubKey', 'CoachKey'),
};
