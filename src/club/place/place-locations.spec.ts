/*
 * Puts mia's camp place beside sam at riverside, at parklane, or at both, and checks which copy
 * `find` chooses. The records live in an in-memory database, and the chosen venue shows in the
 * path built from the result. Rows that leave out `isMoved` give her a different venue from sam's.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { signInSam } from '../../testing/sign-in.ts';
import { placeOwnerPath } from './place-copies.ts';
import { PlaceLocations } from './place-locations.ts';

const active = { IsActive: true };
const cancelled = { IsActive: false };

it.each([
  { when: 'she has no place yet', beside: null, own: null, venue: 'riverside' },
  { when: 'it was booked beside the parent', beside: active, own: null, venue: 'riverside' },
  { when: 'it moved with her', beside: null, own: active, venue: 'parklane' },
  { when: 'it was cancelled there', beside: null, own: cancelled, venue: 'parklane' },
  { when: 'only the other one is active', beside: cancelled, own: active, venue: 'parklane' },
  { when: 'it was booked again', beside: active, own: cancelled, venue: 'riverside' },
  {
    when: 'she is at the same venue',
    isMoved: false,
    beside: null,
    own: active,
    venue: 'riverside',
  },
])("finds a child's camp place at $venue if $when", async ({ isMoved = true, ...row }) => {
  const { beside, own, venue } = row;
  // In the last row both venues are riverside, so `find` settles on sam's venue without reading
  // either copy. The active place at parklane must not count there.
  const ClubKey = isMoved ? 'parklane' : 'riverside';
  const database = new MemoryDatabase({
    Member: {
      pc: {
        riverside: {
          sam: { FamilyMember: { mia: { FirstName: 'Mia', ClubKey } } },
          mia: { HolidayCamp: { easter: beside } },
        },
        parklane: { mia: { HolidayCamp: { easter: own } } },
      },
    },
  });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  await signInSam();
  const owner = await TestBed.inject(PlaceLocations).find('HolidayCamp', 'easter', 'mia');
  // If `find` gives undefined, the test fails on this comparison, not inside `placeOwnerPath`.
  expect(owner && placeOwnerPath(owner)).toBe(`Member/pc/${venue}/mia`);
});
