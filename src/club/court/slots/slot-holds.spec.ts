import { TestBed } from '@angular/core/testing';
import { DATABASE, type WithKey } from '../../../services/cloud/database.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import type { Court } from '../court-record.ts';
import { isHeldByAnother, type SlotHold } from './slot-hold.ts';
import { type HoldableSlot, type HoldRules, SlotHolds } from './slot-holds.ts';

const ten = { StartHour: 10, StartMin: 0, EndHour: 11, EndMin: 0, IsEnable: true };
const eleven = { ...ten, StartHour: 11, EndHour: 12 };
const court = { $key: 'one', CourtName: 'Court 1' } as WithKey<Court>;
const day = new Date(2027, 2, 5, 12).getTime();
const path = `CourtBooking/BlockCourt/one/${day}`;
const at = (slot: HoldableSlot) => ({ slot, court, day });

const holdOf = (MemberKey: string, BlockedTime = Date.now()) =>
  ({ ...ten, StartMin: '00', MemberKey, BlockedTime }) as object as SlotHold;

describe('a hold', () => {
  const clock = (time: string, date = 5) => new Date(`2027-03-0${date}T${time}`).getTime();

  it.each([
    { by: 'another member', at: clock('10:00:59'), now: clock('10:04:59'), blocks: true },
    { by: 'another member', at: clock('10:00:59'), now: clock('10:05:00'), blocks: false },
    { by: 'another member', at: clock('23:58:00'), now: clock('00:02:00', 6), blocks: true },
    { by: 'another member', at: clock('23:58:00'), now: clock('00:03:00', 6), blocks: false },
    { by: 'another member', at: clock('10:00:00'), now: clock('09:58:00', 6), blocks: false },
    { by: 'sam', at: clock('10:00:00'), now: clock('10:01:00'), blocks: false },
  ])('by $by from $at blocks the slot at $now: $blocks', ({ by, at, now, blocks }) => {
    expect(isHeldByAnother([holdOf(by, at)], ten, 'sam', now)).toBe(blocks);
  });

  it('is replaced by a later one', () => {
    expect(isHeldByAnother([holdOf('mia'), holdOf('sam')], ten, 'sam')).toBe(false);
    expect(isHeldByAnother([holdOf('sam'), holdOf('mia')], ten, 'sam')).toBe(true);
    expect(isHeldByAnother([holdOf('mia')], eleven, 'sam')).toBe(false);
  });
});

describe('a tap', () => {
  let database: MemoryDatabase;
  let holds: SlotHolds;
  const rules: HoldRules<HoldableSlot> = {
    mayBook: true,
    clubKey: 'riverside',
    notBookableReason: () => undefined,
  };
  const stored = () => Object.entries(database.records.read(path) ?? {}) as [string, SlotHold][];

  beforeEach(async () => {
    database = new MemoryDatabase();
    TestBed.configureTestingModule({
      providers: [SlotHolds, { provide: DATABASE, useValue: database }],
    });
    await signInSam();
    holds = TestBed.inject(SlotHolds);
  });

  it('holds a free slot, and a second tap releases it', async () => {
    await holds.tap(at(ten), rules);
    expect(stored()).toEqual([
      [
        holds.held()[0]!.holdKey,
        {
          ...ten,
          MemberKey: 'sam',
          MemberName: 'Sam Hartley',
          EmailId: 'sam@club.example',
          ClubKey: 'riverside',
          Date: day,
          BlockedTime: expect.any(Number),
        },
      ],
    ]);
    await holds.tap(at(eleven), rules);
    // A reloaded list has new slot objects with the same times.
    await holds.tap(at({ ...ten, StartMin: '00' }), rules);
    expect(holds.held().map(({ slot }) => slot)).toEqual([eleven]);
    await vi.waitFor(() => expect(stored()).toHaveLength(1));
  });

  it('holds the slot once, even if repeated', async () => {
    const first = holds.tap(at(ten), rules);
    expect(holds.isPending(at(ten))).toBe(true);
    const others = [holds.tap(at(ten), rules), holds.tap(at(ten), rules)];
    expect(database.openReads).toHaveLength(1);
    await Promise.all([first, ...others]);
    expect(holds.held()).toHaveLength(1);
    expect(stored()).toHaveLength(1);
    expect(holds.isPending(at(ten))).toBe(false);
  });

  it('is ignored once the page shows another day, where new taps work', async () => {
    const late = holds.tap(at(ten), rules);
    holds.forget();
    await Promise.all([late, holds.tap(at(ten), rules), holds.tap(at(ten), rules)]);
    expect(holds.held()).toHaveLength(1);
    expect(stored()).toHaveLength(1);
  });

  it('is ignored once the member has continued with the other slots', async () => {
    await holds.tap(at(ten), rules);
    const late = holds.tap(at(eleven), rules);
    expect(holds.slotsForNextPage()).toHaveLength(1);
    await late;
    expect(holds.held()).toHaveLength(1);
  });

  it('on a second slot moves the hold if only one is allowed', async () => {
    const onlyOne = { ...rules, isOnlyOne: true };
    await holds.tap(at(ten), onlyOne);
    await Promise.all([holds.tap(at(ten), onlyOne), holds.tap(at(eleven), onlyOne)]);
    expect(holds.held().map(({ slot }) => slot)).toEqual([eleven]);
    await Promise.all([
      holds.tap(at(ten), onlyOne),
      holds.tap(at({ ...ten, EndMin: 30 }), onlyOne),
    ]);
    expect(holds.held().map(({ slot }) => slot.EndMin)).toEqual([30]);
    await vi.waitFor(() => expect(stored()).toHaveLength(1));
  });

  it.each([
    {
      when: 'if the member may not book',
      changes: { mayBook: false },
      toast: 'Non members not allowed to book  ',
    },
    {
      when: 'on a booked slot',
      slot: { ...ten, IsEnable: false },
      toast: 'The slot is not available',
    },
    {
      when: 'on a slot that someone else holds',
      other: true,
      toast: 'Someone has already blocked this slot',
    },
    {
      when: 'on one slot too many',
      changes: { notBookableReason: () => 'Too much' },
      toast: 'Too much',
    },
  ])('holds nothing $when', async ({ slot = ten, other, toast, changes }) => {
    if (other) database.records.push(path, holdOf('mia') as never);
    await holds.tap(at(slot), { ...rules, ...changes });
    expect(toasts()).toEqual([toast]);
    expect(holds.held()).toEqual([]);
    expect(stored()).toHaveLength(other ? 1 : 0);
  });

  it('leaves the slot to another member who tapped just before', async () => {
    // The other hold arrives after the check and before this member's own hold.
    const { write } = database;
    vi.spyOn(database, 'write').mockImplementation((node, record) => {
      database.records.write(`${path}/-0first`, holdOf('mia') as never);
      return write.call(database, node, record);
    });
    await holds.tap(at(ten), rules);
    await vi.waitFor(() => expect(toasts()).toEqual(['Someone has already blocked this slot']));
    expect(holds.held()).toEqual([]);
    await vi.waitFor(() => expect(stored().map(([key]) => key)).toEqual(['-0first']));
  });

  it('leaves no database read open', async () => {
    await holds.tap(at(ten), rules);
    await vi.waitFor(() => expect(database.openReads).toEqual([]));
  });
});
