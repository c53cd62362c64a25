/*
 * Checks that a camp stays up to date while other families' places are read field by field. `read`
 * fills an in-memory database, signs in, subscribes and collects each result in `camps`. The tests
 * then write to the database and wait until the newest result fits. `database` and `camps` are
 * shared and replaced by `read`, so each test has to call it first.
 */
import { TestBed } from '@angular/core/testing';
import type { Json } from '../../../local-platform/database/record-tree.ts';
import { DATABASE } from '../../services/cloud/database.ts';
import { MemoryDatabase } from '../../testing/memory-database.ts';
import { signInSam } from '../../testing/sign-in.ts';
import { PlaceReads } from './place-reads.ts';

interface Camp {
  readonly Days: string;
  readonly Venue: string;
  readonly Member?: Record<string, { IsActive?: boolean; MedicalCondition?: string }>;
}

const place = { IsActive: true, MedicalCondition: 'Asthma', EmailID: 'family@club.example' };
const counted = { IsActive: true };

let database: MemoryDatabase;
let camps: (Camp | null)[];

async function read(Member: Json): Promise<() => void> {
  const camp = { Days: 'Mon', Venue: 'Riverside', Member };
  const sam = { FamilyMember: { mia: { FirstName: 'Mia' } } };
  database = new MemoryDatabase({ Camp: camp, Member: { pc: { riverside: { sam } } } });
  TestBed.configureTestingModule({ providers: [{ provide: DATABASE, useValue: database }] });
  await signInSam();
  camps = [];
  const live = TestBed.inject(PlaceReads).record<Camp>('Camp', ['IsActive']);
  const reading = live.subscribe((now) => camps.push(now));
  // Results arrive asynchronously. Once this passes, `camps.at(-1)` is a real result, which can
  // also be null.
  await vi.waitFor(() => expect(camps).not.toEqual([]));
  return () => reading.unsubscribe();
}

it("reads the family's own places in full, and only counts the others", async () => {
  const stop = await read({ ella: place, mia: place, otto: { ...place, IsActive: false } });
  expect(camps.at(-1)).toEqual({
    Days: 'Mon',
    Venue: 'Riverside',
    Member: { ella: counted, mia: place, otto: { IsActive: false } },
  });
  // A read of the whole place would be listed as `Camp/Member/ella`, and her medical condition
  // would be loaded with it.
  expect(database.openReads.filter((path) => path.startsWith('Camp/Member/ella'))).toEqual([
    'Camp/Member/ella/IsActive',
  ]);
  stop();
  expect(database.openReads).toEqual([]);
});

it.each([
  { who: 'ella cancels', path: 'ella/IsActive', value: false, active: ['mia'] },
  { who: 'the club removes mia', path: 'mia', value: null, active: ['ella'] },
  { who: 'anna books', path: 'anna', value: place, active: ['anna', 'ella', 'mia'] },
  { who: 'kofi books', path: 'kofi', value: place, active: ['ella', 'kofi', 'mia'] },
  { who: 'sam books', path: 'sam', value: place, active: ['ella', 'mia', 'sam'] },
])('counts $active when $who', async ({ path, value, active }) => {
  await read({ ella: place, mia: place });
  // The reads for new places open after the first result.
  const ranges = () => database.openReads.filter((open) => open === 'Camp/Member');
  // Two known keys leave three gaps: before ella, between ella and mia, and after mia. The rows
  // for anna, kofi and sam each write into a different one.
  await vi.waitFor(() => expect(ranges()).toHaveLength(3));
  database.records.write(`Camp/Member/${path}`, value);
  const now = () =>
    Object.entries(camps.at(-1)?.Member ?? {}).flatMap(([key, { IsActive }]) =>
      IsActive ? key : [],
    );
  // Sorted, because the order of the keys depends on which read delivered them.
  await vi.waitFor(() => expect(now().toSorted()).toEqual(active));
});

it('counts the first place in a camp', async () => {
  // Without known keys, a single range without bounds covers all places. The camp must still be
  // emitted while there are none.
  await read(null);
  expect(camps.at(-1)).toEqual({ Days: 'Mon', Venue: 'Riverside' });
  database.records.write('Camp/Member/ella', place);
  // Ella's new place comes through the range read with all its fields, so this can't expect
  // exactly `counted`.
  await vi.waitFor(() => expect(camps.at(-1)?.Member).toMatchObject({ ella: counted }));
});

it('returns null once nothing is left, not even a place', async () => {
  await read({ ella: place });
  // This removes the camp's own fields but leaves the place, so the result is not null yet.
  database.records.merge('Camp', { Days: null, Venue: null });
  await vi.waitFor(() => expect(camps.at(-1)).toEqual({ Member: { ella: counted } }));
  database.records.write('Camp', null);
  await vi.waitFor(() => expect(camps.at(-1)).toBeNull());
});
