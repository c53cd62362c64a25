/*
 * Tests that reading a family also corrects the child's membership in the parent's record. `setUp`
 * fills a memory database and subscribes to the live family, and the tests then count the writes.
 * Records arrive asynchronously, so each test waits for them before it counts.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { waitForLoggedError } from '../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import type { PersonKeys } from '../member/person-record.ts';
import { type FamilyMemberWithPlaces, FamilyPlaces } from './family-places.ts';

const sam: PersonKeys = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
};
/**
 * Shared by the child's own record and the parent's copy, so that these differ in `IsEnable`
 * alone.
 */
const ned = { FirstName: 'Ned', LastName: 'Hartley', ClubKey: 'parklane' };
const copy = 'Member/pc/riverside/sam/FamilyMember/ned';

/** Ned is at another venue than Sam. */
function setUp({ isMember = true, isMemberInCopy = false }) {
  const database = new MemoryDatabase({
    Member: {
      pc: {
        riverside: {
          sam: { FirstName: 'Sam', FamilyMember: { ned: { ...ned, IsEnable: isMemberInCopy } } },
        },
        parklane: { ned: { ...ned, IsEnable: isMember } },
      },
    },
  });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  // Spies before the subscription, so that no early write is missed.
  const writes = vi.spyOn(database, 'mergeIfOnline');
  let family: readonly FamilyMemberWithPlaces[] = [];
  TestBed.inject(FamilyPlaces)
    .live(sam)
    .subscribe((now) => {
      family = now;
    });
  // The parent comes first, so index 1 is the child. As a function it reads the latest family at
  // each call.
  const child = () => family[1];
  const isLoaded = () => vi.waitUntil(() => child()?.ownRecord);
  return { database, writes, child, isLoaded };
}

it('gives a child with a membership the member price, and writes that only once', async () => {
  const { database, writes, child } = setUp({});
  await vi.waitUntil(() => child()?.record.IsEnable);
  expect(database.records.read(copy)).toEqual({ ...ned, IsEnable: true });
  // Another program writes its old copy.
  database.records.merge(copy, { IsEnable: false });
  // Waits until the old value has come back through the live family. A second correction here
  // would let two programs keep overwriting each other.
  await vi.waitUntil(() => child()?.record.IsEnable === false);
  expect(writes).toHaveBeenCalledTimes(1);
});

// The last row shows that the correction goes one way: a copy that says member isn't set back to
// false.
it.each([
  { when: 'the copy already says so', isMember: true, isMemberInCopy: true },
  { when: "the child isn't a member", isMember: false, isMemberInCopy: false },
  { when: 'only the copy is of a member', isMember: false, isMemberInCopy: true },
])('writes nothing if $when', async (row) => {
  const { writes, isLoaded } = setUp(row);
  await isLoaded();
  expect(writes).not.toHaveBeenCalled();
});

it('shows the family if the correction fails', async () => {
  const { database, writes, isLoaded } = setUp({});
  // Has to be set before the first wait, or the correction could succeed.
  database.failingWrites = ['Member'];
  await isLoaded();
  await waitForLoggedError("A child's club membership wasn't copied");
  // The failed write isn't tried again while the family stays on show.
  expect(writes).toHaveBeenCalledTimes(1);
});
