import type { KidsAppLogin } from '../../../src/services/web/nest/nest-qvkids.ts';
import { newKey, type RecordTree } from '../../database/record-tree.ts';
import type { Platform } from '../endpoint.ts';
import { fieldsOf, textOf, type Fields } from '../fields.ts';
import { GraphQLRefusal } from '../graphql-operation.ts';

const root = 'LocalPlatform/KidsAppLogin';

/** Where the login of a child lies. */
export function kidsLoginPath(child: string): string {
  return `${root}/${child}`;
}

/** Where a parent club's offer lies. */
export function kidsAppSetupPath(parentClub: string): string {
  return `LocalPlatform/KidsAppSetup/${parentClub}`;
}

export function kidsLoginOf(database: RecordTree, child: string): KidsAppLogin | null {
  return database.read(kidsLoginPath(child)) as KidsAppLogin | null;
}

/** Gives a new child a user id. The child sets the password in the kids' app. */
export function generateUserId({ inputs }: Fields, { database }: Platform) {
  const child = textOf(fieldsOf(inputs)['userKey']);
  if (!child) throw new GraphQLRefusal('There is no such child');
  const known = kidsLoginOf(database, child);
  if (known) return { userId: known.UserId };
  const taken = userIds(database);
  let userId: string;
  do userId = `${10_000 + Math.floor(Math.random() * 90_000)}`;
  while (taken.includes(userId));
  database.write(kidsLoginPath(child), { Id: newKey(), UserId: userId });
  return { userId };
}

function userIds(database: RecordTree): string[] {
  return Object.values(fieldsOf(database.read(root))).map((login) =>
    textOf(fieldsOf(login)['UserId']),
  );
}
