/*
 * Stores the logins of the kids' app by the child's key, so a child has at most one.
 * generateUserId and register both compare a new user ID with those of all saved logins before
 * they write, which keeps the IDs unique. They and resetPassword refuse by throwing a
 * GraphQLError, whose message is meant for the member.
 */
import type { KidsAppLogin } from '../../../src/services/web/nest/nest-qvkids.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import type { ServiceContext } from '../endpoint.ts';
import { type Fields, fieldsOf, textOf } from '../fields.ts';
import { GraphQLError } from '../graphql-operation.ts';

const root = 'LocalPlatform/KidsAppLogin';

export function kidsLoginPath(child: string): string {
  return `${root}/${child}`;
}

export function kidsAppSetupPath(parentClub: string): string {
  return `LocalPlatform/KidsAppSetup/${parentClub}`;
}

/** By the children's keys. */
export function kidsLogins(database: RecordTree): Readonly<Record<string, KidsAppLogin>> {
  return database.read<Record<string, KidsAppLogin>>(root) ?? {};
}

export function kidsLoginOf(database: RecordTree, child: string): KidsAppLogin | null {
  return kidsLogins(database)[child] ?? null;
}

/** Creates a user ID for a child who has none. The child sets the password in the kids' app. */
export function generateUserId({ inputs }: Fields, { database }: ServiceContext) {
  const child = textOf(fieldsOf(inputs)['userKey']);
  if (!child) throw new GraphQLError("We can't find this child.");
  // A repeated call returns the ID that the child already has, while register refuses in this
  // case.
  const existing = kidsLoginOf(database, child);
  if (existing) return { userId: existing.UserId };
  const taken = userIds(database);
  let userId: string;
  // The random part is from 0 to 89,999, so the ID always has five digits: 0.5 gives 55000. A
  // taken ID is drawn again.
  do userId = `${10_000 + Math.floor(Math.random() * 90_000)}`;
  while (taken.includes(userId));
  database.write(kidsLoginPath(child), { Id: newKey(), UserId: userId });
  return { userId };
}

/**
 * Saves the login that the parent has chosen. Nobody signs in to the kids' app here, so the
 * password isn't stored.
 */
export function register({ userDetails }: Fields, { database }: ServiceContext) {
  const { MemberKey, UserID, PrimaryActivityKey, SecondaryActivityKey } = fieldsOf(userDetails);
  const [child, userId] = [textOf(MemberKey), textOf(UserID)];
  if (!child || !userId) throw new GraphQLError('Please enter a user ID.');
  if (kidsLoginOf(database, child)) throw new GraphQLError('This child already has a login.');
  if (userIds(database).includes(userId))
    throw new GraphQLError('This user ID is taken. Please choose another.');
  // This replaces whatever is at the path, so the test for an existing login has to come first.
  database.write(kidsLoginPath(child), {
    Id: newKey(),
    UserId: userId,
    PrimaryActivityKey: textOf(PrimaryActivityKey),
    SecondaryActivityKey: textOf(SecondaryActivityKey),
  });
  return { MemberKey: child };
}

/**
 * Only looks up the login by its user ID and returns its Id. No record changes, because no
 * password is stored.
 */
export function resetPassword({ resetDetails }: Fields, { database }: ServiceContext) {
  const userId = textOf(fieldsOf(resetDetails)['UserID']);
  const login = Object.values(kidsLogins(database)).find(({ UserId }) => UserId === userId);
  if (!login) throw new GraphQLError("We can't find this login.");
  return { Id: login.Id };
}

function userIds(database: RecordTree): string[] {
  return Object.values(kidsLogins(database)).map(({ UserId }) => UserId);
}
