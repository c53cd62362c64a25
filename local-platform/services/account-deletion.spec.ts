/*
 * Tests account deletion over HTTP, then reads the platform's database to see what is gone. Each
 * test starts its own platform on a free port with new demo records, so a deletion in one can't
 * affect the other.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { demoClub } from '../demo-club/index.ts';
import { demoKeys } from '../demo-club/keys.ts';
import { startPlatform, type RunningPlatform } from '../server.ts';

const { parentClub, riverside, sam, mia } = demoKeys;
const root = `Member/${parentClub}/${riverside}`;

let platform: RunningPlatform;
beforeEach(async () => {
  platform = await startPlatform({ port: 0, club: demoClub(new Date()) });
});
afterEach(() => platform.close());

const address = (members: string) =>
  `${platform.origin}/account-deletion/?ParentClubKey=${parentClub}&MemberKeys=${members}&ClubKey=${riverside}`;
/**
 * All the logins as one text, so a test can look for a member's key without knowing which login
 * holds it.
 */
const logins = () => JSON.stringify(platform.database.read(`User/Member/${parentClub}`));

it('lists the people, then deletes a child and its entry in the family', async () => {
  expect(await (await fetch(address(mia))).text()).toContain('Mia Hartley');
  expect(platform.database.read(`${root}/${mia}`)).not.toBeNull();
  await fetch(address(mia), { method: 'POST' });
  expect(platform.database.read(`${root}/${mia}`)).toBeNull();
  expect(platform.database.read(`${root}/${sam}/FamilyMember/${mia}`)).toBeNull();
  // Only Mia was named in the address, so Sam's login has to survive.
  expect(logins()).toContain(sam);
});

it('deletes the login with the account', async () => {
  await fetch(address(sam), { method: 'POST' });
  expect(platform.database.read(`${root}/${sam}/FirstName`)).toBeNull();
  expect(logins()).not.toContain(sam);
});
