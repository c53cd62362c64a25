import type { Json } from '../database/record-tree.ts';
import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';

/** Where the key is that callers send. The GraphQL server hands it to signed-in apps. */
export const apiKeysPath = 'LocalPlatform/ApiKey';

/** Notes who has enrolled in a session, which the named fields lead to. */
function enrolment(parentClub: string, venue: string, coach: string): Endpoint {
  return ({ body, headers }, { database }) => {
    const key = fieldsOf(database.read(apiKeysPath))['group-session'];
    if (!key || headers['x-api-key'] !== key) return refused(403, 'The API key is wrong');

    const sent = fieldsOf(body);
    const session = textOf(sent['session_id']);
    const coachPath = [parentClub, venue, coach].map((field) => textOf(sent[field])).join('/');
    const sessions = fieldsOf(database.read(`Session/${coachPath}/Group`));
    if (!Object.hasOwn(sessions, session)) return refused(404, 'There is no such session');

    for (const user of Object.values(fieldsOf(sent['enrol_users']))) {
      const member = textOf(fieldsOf(user)['member_id']);
      database.write(`LocalPlatform/GroupSession/${session}/${member}`, user as Json);
    }
    return { body: { status: 200, message: 'Enrolled' } };
  };
}

function refused(status: number, message: string) {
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
