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
let seen: { places: readonly object[]; state: string };
let basket: string[];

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
const follow = () =>
  TestBed.inject(FamilyCamps)
    .live(sam)
    .subscribe((read) => {
      seen = read;
      basket = inBasket(read.places).map(({ MemberKey, $key }) => `${MemberKey} ${$key}`);
    });

it('has what the member and the children have still to pay, each once', async () => {
  const reading = follow();
  await vi.waitUntil(() => seen?.state === 'answered');
  expect(basket).toEqual(['sam summer', 'mia summer']);
  expect(seen.places).toHaveLength(3);
  expect(seen.places.at(-1)).toEqual({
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

  database.records.merge('Member/pc/riverside/mia/HolidayCamp/summer', { AmountPayStatus: 'Paid' });
  await vi.waitUntil(() => basket.length === 1);
  database.records.write('Member/pc/riverside/sam/HolidayCamp/autumn', due);
  await vi.waitUntil(() => basket.length === 2);
  expect(basket).toEqual(['sam autumn', 'sam summer']);
  reading.unsubscribe();
  expect(database.openReads).toEqual([]);
});

it('says when somebody’s places are missing', async () => {
  database.refusedReads = ['Member/pc/riverside/mia/HolidayCamp'];
  const reading = follow();
  await waitForLoggedError('A read was refused');
  await vi.waitUntil(() => seen.state === 'refused' && basket.length === 1);
  reading.unsubscribe();
});
