/*
 * Answers GraphQL queries and mutations from the local records. readOperation turns the text into
 * the requested fields, runQuery looks up a resolver for each in one table and awaits them one
 * after another, and select cuts each result down to the requested parts. The resolvers share one
 * context, so the order of the fields in a request is also the order of their changes.
 */
import { signedInUser } from '../sign-in/anonymous-sign-in.ts';
import { campPasscodes } from './camps/passcodes.ts';
import { challengeFields } from './challenges/challenges.ts';
import { chatFields } from './chats/chats.ts';
import { registerDevice } from './devices.ts';
import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';
import { GraphQLError, readOperation, type Resolver, type Resolvers } from './graphql-operation.ts';
import { apiKeysPath } from './group-sessions.ts';
import { generateUserId, register, resetPassword } from './kids-app/logins.ts';
import { matchFields } from './matches/matches.ts';
import { clubName, memberName } from './people.ts';

const getOneSignalDetails: Resolver = ({ FirebaseParentClubKey }, { database }) =>
  database.read(`LocalPlatform/PushApp/${textOf(FirebaseParentClubKey)}`);

// This isn't a typo: the server's schema spells the argument like this.
const addDevice: Resolver = ({ devicerInput }, { database }) => {
  const device = fieldsOf(devicerInput);
  // Missing texts are saved as empty ones. A platform type that is 0 or not a number becomes null.
  const saved = {
    Device_id: textOf(device['Device_id']),
    Player_id: textOf(device['Player_id']),
    Firebase_id: textOf(device['Firebase_id']),
    Platform_type: Number(device['Platform_type']) || null,
    DeviceModel: textOf(device['DeviceModel']),
  };
  registerDevice(database, 'GraphQL', saved.Firebase_id, saved.Device_id, saved);
  return saved;
};

const notifyGroupUsers: Resolver = ({ input }, { database, mailbox }) => {
  const { userFirebaseIds, message, heading, parentClub } = fieldsOf(input);
  const club = textOf(parentClub);
  // Takes the IDs from a list or a record. Without any, no mail is sent and the result is still
  // Success.
  for (const member of Object.values(fieldsOf(userFirebaseIds))) {
    mailbox.push({
      to: memberName(database, club, textOf(member)),
      subject: textOf(heading) || clubName(database, club),
      text: textOf(message),
    });
  }
  return 'Success';
};

const authenticateUser: Resolver = ({ authCred }, { database }) => {
  // A failed sign-in isn't a GraphQL error: the caller gets an empty AuthObj and no keys.
  if (!signedInUser(textOf(fieldsOf(authCred)['IdToken']))) return { AuthObj: null };
  const keys = Object.entries(fieldsOf(database.read(apiKeysPath)));
  return {
    AuthObj: keys.map(([name, key]) => ({ AuthKey: `local/api-keys/${name}`, AuthValue: key })),
  };
};

const fields: Resolvers = {
  getOneSignalDetails,
  addDevice,
  notifyGroupUsers,
  authenticateUser,
  ...challengeFields,
  getAllEnrollementPasscodeHolidayCamp: ({ attendanceInput }, { database }) =>
    campPasscodes(database, fieldsOf(attendanceInput)),
  generateUserId,
  register,
  resetPassword,
  ...matchFields,
  ...chatFields,
};

const runQuery: Endpoint = async ({ body }, context) => {
  const { query, variables } = fieldsOf(body);
  let requested;
  try {
    requested = readOperation(textOf(query), fieldsOf(variables));
  } catch (error) {
    return failure(400, `The query can't be read: ${String(error)}`);
  }
  // All names are checked before the first resolver runs, so a request with an unknown field
  // changes nothing. hasOwn keeps a name such as toString from matching an inherited member.
  const missing = requested.find(({ name }) => !Object.hasOwn(fields, name));
  if (missing) return failure(501, `The field ${missing.name} isn't implemented yet`);
  const data: Record<string, unknown> = {};
  try {
    for (const { name, label, args, select } of requested) {
      data[label] = select(await fields[name]!(args, context));
    }
  } catch (error) {
    // The member's app reads the message from a response with status 200. Results of earlier
    // fields are left out, but their changes to the records stay.
    if (error instanceof GraphQLError) return failure(200, error.message);
    throw error;
  }
  return { body: { data } };
};

function failure(status: number, message: string) {
  return { status, body: { data: null, errors: [{ message }] } };
}

export const graphql: Endpoints = { 'POST /': runQuery };
