/*
 * Follows a family's camp places as the database changes. `subscribe` keeps the newest result in
 * `latest` and a short "person camp" list of the unpaid places in `basket`, and the tests wait on
 * these two because results arrive asynchronously.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../../services/cloud/database.ts';
import { waitForLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { inBasket } from './family-camp-place.ts';
import { FamilyCamps } from './family-camps.ts';

const sam: PersonKeys = {
  kind: 'member',
  parentClubKey: 'pc',
  clubKey: 'riverside',
  memberKey: 'sam',
};
const due = { IsActive: true, AmountPayStatus: 'Due', CampName: 'Summer' };
let database: MemoryDatabase;
let latest: { places: readonly object[]; state: string };
let basket: string[];

// Mia is listed under Sam by name only; her places are in her own member record. `easter` is paid
// and `winter` is inactive, so each should be missing from the basket for a different reason.
beforeEach(() => {
  const mia = { FirstName: 'Mia', LastName: 'Hartley' };
  database = new MemoryDatabase({
    Member: {
      pc: {
        riverside: {
          sam: {
            FirstName: 'Sam',
            LastName: 'Hartley',
            FamilyMember: { mia },
            HolidayCamp: { summer: due, easter: { ...due, AmountPayStatus: 'Paid' } },
          },
          mia: { ...mia, HolidayCamp: { summer: due, winter: { ...due, IsActive: false } } },
        },
      },
    },
  });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
});
const subscribe = () =>
  TestBed.inject(FamilyCamps)
    .live(sam)
    .subscribe((read) => {
      latest = read;
      basket = inBasket(read.places).map(({ MemberKey, $key }) => `${MemberKey} ${$key}`);
    });

it('lists the unpaid places of the member and the children', async () => {
  const reading = subscribe();
  // `latest` has no value until the first result arrives.
  await vi.waitUntil(() => latest?.state === 'loaded');
  expect(basket).toEqual(['sam summer', 'mia summer']);
  // The paid `easter` still counts as a place, but the inactive `winter` doesn't.
  expect(latest.places).toHaveLength(3);
  expect(latest.places.at(-1)).toEqual({
    ...due,
    $key: 'summer',
    Key: 'summer',
    MemberKey: 'mia',
    ParentMemberKey: 'sam',
    MemberClubKey: 'riverside',
    Name: 'Mia',
    UserName: 'Mia Hartley',
    IsHolidayCampMember: false,
  });

  // Changes Mia's record and then Sam's, to show that the one subscription follows both people.
  database.records.merge('Member/pc/riverside/mia/HolidayCamp/summer', { AmountPayStatus: 'Paid' });
  await vi.waitUntil(() => basket.length === 1);
  database.records.write('Member/pc/riverside/sam/HolidayCamp/autumn', due);
  await vi.waitUntil(() => basket.length === 2);
  // `autumn` comes before `summer` although it was written last.
  expect(basket).toEqual(['sam autumn', 'sam summer']);
  reading.unsubscribe();
  // Ending the subscription must also close the reads of every family member.
  expect(database.openReads).toEqual([]);
});

it('reports an error if the places of one person cannot be read', async () => {
  // Has to be set before subscribing, so that Mia's read fails from the start.
  database.failingReads = ['Member/pc/riverside/mia'];
  const reading = subscribe();
  await waitForLoggedError('A read failed');
  // Sam's unpaid place stays in the basket even though the state as a whole is "failed".
  await vi.waitUntil(() => latest.state === 'failed' && basket.length === 1);
  reading.unsubscribe();
});
