/*
 * Checks how a hold keeps a slot from other members, first by passing records and times straight
 * to `isHeldByAnother`, then by tapping slots through `SlotHolds` on an in-memory database. Before
 * each tap test, the clock is set, a new database is provided and Sam signs in, so no hold carries
 * over. The tests compare two views, the page's `held()` and the database's `stored()`. A tap
 * doesn't wait for deletions or for the second check after its write, so their effects are polled
 * with `vi.waitFor`.
 */
import { TestBed } from '@angular/core/testing';
import { DATABASE, type WithKey } from '../../../services/cloud/database.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import type { Court } from '../court-record.ts';
import { dayKey } from '../day-key.ts';
import { bookingsPath } from './booked-slots.ts';
import { type HoldsByDay, isHeldByAnother, type SlotHold } from './slot-hold.ts';
import { type HoldableSlot, type HoldRules, SlotHolds } from './slot-holds.ts';

/**
 * The minutes are numbers here but partly text in `holdOf`, and both forms must count as the same
 * time.
 */
const ten = { StartHour: 10, StartMin: 0, EndHour: 11, EndMin: 0, IsEnable: true };
const taken = { ...ten, IsEnable: false };
const eleven = { ...ten, StartHour: 11, EndHour: 12 };
const court = { $key: 'one', CourtName: 'Court 1', ParentClubkey: 'pc' } as WithKey<Court>;
/**
 * Noon in local time. The noon and midnight keys of one date differ, and a hold under either must
 * block the slot.
 */
const day = new Date(2027, 2, 5, 12).getTime();
const today = new Date(2027, 2, 5, 8).getTime();
const path = `CourtBooking/BlockCourt/one/${day}`;
const tablePath = `CourtBooking/BlockCourt/one/${dayKey('2027-03-05', 'midnight')}`;
const bookings = `${bookingsPath(court)}/${day}`;
const at = (slot: HoldableSlot) => ({ slot, court, day });

/**
 * The cast is needed because `StartMin` is text and the name, email and other fields are left out.
 * The default time is read at each call, so inside a test it follows the clock that the test has
 * set.
 */
const holdOf = (MemberKey: string, BlockedTime = Date.now()) =>
  ({ ...ten, StartMin: '00', MemberKey, BlockedTime }) as object as SlotHold;

describe('a hold', () => {
  // Without a zone in the text, the time is local. The zero before `date` limits it to
  // single-digit days.
  const clock = (time: string, date = 5) => new Date(`2027-03-0${date}T${time}`).getTime();

  // Only whole clock minutes count. From 10:00:59 to 10:04:59 is 4 minutes, so the hold is live,
  // but at 10:05:00 it is 5 and has expired after just 4 minutes and 1 second. The rows around
  // midnight give 4 and 5 in the same way. In the row that ends at 09:58 the next day, 1438
  // minutes have passed, though comparing times of day alone would give -2.
  it.each([
    { by: 'another member', at: clock('10:00:59'), now: clock('10:04:59'), blocks: true },
    { by: 'another member', at: clock('10:00:59'), now: clock('10:05:00'), blocks: false },
    { by: 'another member', at: clock('23:58:00'), now: clock('00:02:00', 6), blocks: true },
    { by: 'another member', at: clock('23:58:00'), now: clock('00:03:00', 6), blocks: false },
    { by: 'another member', at: clock('10:00:00'), now: clock('09:58:00', 6), blocks: false },
    { by: 'sam', at: clock('10:00:00'), now: clock('10:01:00'), blocks: false },
  ])('by $by from $at blocks the slot at $now: $blocks', ({ by, at, now, blocks }) => {
    expect(isHeldByAnother({ [day]: { one: holdOf(by, at) } }, ten, 'sam', now)).toBe(blocks);
  });

  const [now, longAgo] = [clock('10:00:00'), clock('09:00:00')];
  it.each([
    { when: 'both tapped at once', sams: now, mias: now, blocked: 'mia' },
    { when: 'the first has expired', sams: longAgo, mias: now, blocked: 'sam' },
    {
      when: 'the first was renewed after the second expired',
      sams: now,
      mias: longAgo,
      blocked: 'mia',
    },
  ])('of two members blocks only $blocked if $when', ({ sams, mias, blocked }) => {
    // The keys decide who was first, not `BlockedTime`: "one" sorts before "two", so Sam wins
    // while his hold is live. Once it has expired, Mia's is the first that counts.
    const [noon, midnight] = [{ one: holdOf('sam', sams) }, { two: holdOf('mia', mias) }];
    // The same two holds, once under separate days and once under a single day. The order must
    // hold across days too.
    const places: HoldsByDay[] = [{ noon, midnight }, { day: { ...noon, ...midnight } }];
    for (const holds of places) {
      const isBlocked = (member: string) => isHeldByAnother(holds, ten, member, now);
      // Exactly one of the two is blocked, so the slot is neither shared nor lost to both.
      expect(['sam', 'mia'].filter(isBlocked)).toEqual([blocked]);
      expect(isHeldByAnother(holds, eleven, blocked, now)).toBe(false);
    }
  });
});

describe('a tap', () => {
  let database: MemoryDatabase;
  let holds: SlotHolds;
  const rules: HoldRules<HoldableSlot> = {
    notAllowedReason: undefined,
    clubKey: 'riverside',
    notBookableReason: () => undefined,
  };
  // Reads the records anew at each call, and gives an empty list if nothing is stored under
  // `path`.
  const stored = () => Object.entries(database.records.read<Record<string, SlotHold>>(path) ?? {});

  beforeEach(async () => {
    vi.setSystemTime(today);
    database = new MemoryDatabase();
    TestBed.configureTestingModule({
      providers: [SlotHolds, { provide: DATABASE, useValue: database }],
    });
    // Without a signed-in member, `tap` ends with neither a hold nor a toast.
    await signInSam();
    holds = TestBed.inject(SlotHolds);
  });

  it('holds a free slot, and a second tap releases it', async () => {
    await holds.tap(at(ten), rules);
    // The slot's own fields are stored along with the member's, and the record's key is the
    // `holdKey` that a later release deletes.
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
    // The page drops the slot at once, while the deletion is still running. That's why only the
    // stored records are polled.
    expect(holds.held().map(({ slot }) => slot)).toEqual([eleven]);
    await vi.waitFor(() => expect(stored()).toHaveLength(1));
  });

  it('holds the slot once, even if repeated', async () => {
    // Not awaited, so that the next lines run while the slot is still being checked.
    const first = holds.tap(at(ten), rules);
    expect(holds.isPending(at(ten))).toBe(true);
    const others = [holds.tap(at(ten), rules), holds.tap(at(ten), rules)];
    // One read of the bookings and one of the court's holds: the repeated taps returned before
    // starting a check of their own.
    expect(database.openReads).toEqual([bookingsPath(court), 'CourtBooking/BlockCourt/one']);
    await Promise.all([first, ...others]);
    expect(holds.held()).toHaveLength(1);
    expect(stored()).toHaveLength(1);
    expect(holds.isPending(at(ten))).toBe(false);
  });

  it('is ignored once the page shows another day, where new taps work', async () => {
    // `forget` discards this tap's token, so its check ends without a hold. The next tap on the
    // same slot registers a new token and makes the only hold, and the third is ignored as a
    // repeat.
    const late = holds.tap(at(ten), rules);
    holds.forget();
    await Promise.all([late, holds.tap(at(ten), rules), holds.tap(at(ten), rules)]);
    expect(holds.held()).toHaveLength(1);
    expect(stored()).toHaveLength(1);
  });

  it('is ignored once the member has continued with the other slots', async () => {
    await holds.tap(at(ten), rules);
    // Still being checked when `slotsForNextPage` clears the pending taps, so 11:00 can't be added
    // after the member has left with 10:00.
    const late = holds.tap(at(eleven), rules);
    expect(holds.slotsForNextPage()).toHaveLength(1);
    await late;
    expect(holds.held()).toHaveLength(1);
  });

  it('on a second slot moves the hold if only one is allowed', async () => {
    const onlyOne = { ...rules, isOnlyOne: true };
    await holds.tap(at(ten), onlyOne);
    // The first tap releases 10:00, which was held, and the second then holds 11:00.
    await Promise.all([holds.tap(at(ten), onlyOne), holds.tap(at(eleven), onlyOne)]);
    expect(holds.held().map(({ slot }) => slot)).toEqual([eleven]);
    // Neither slot is held, so both taps begin a check. The second calls `releaseAll`, which also
    // cancels the first, and only the slot until 11:30 remains.
    await Promise.all([
      holds.tap(at(ten), onlyOne),
      holds.tap(at({ ...ten, EndMin: 30 }), onlyOne),
    ]);
    expect(holds.held().map(({ slot }) => slot.EndMin)).toEqual([30]);
    await vi.waitFor(() => expect(stored()).toHaveLength(1));
  });

  // The rows fail at successive steps of a tap: the member's rights, `IsEnable`, the check of
  // bookings and holds, and last the page's own limit. The holds name `today` explicitly because
  // this table is built before `beforeEach` sets the clock, so the default time would be the real
  // one.
  it.each([
    {
      when: 'if the member may not book',
      changes: { notAllowedReason: 'Members only' },
      toast: 'Members only',
    },
    {
      when: 'on a booked slot',
      slot: { ...ten, IsEnable: false },
      toast: 'The slot is not available',
    },
    {
      when: 'on a slot that has been booked since the list loaded',
      records: { [`${bookings}/Slots/theirs/SlotInfo/one`]: taken },
      toast: 'The slot is not available',
    },
    {
      when: 'on a slot that someone has booked in another time zone',
      records: {
        [`${bookingsPath(court)}/${day - 5 * 3_600_000}/Slots/theirs/SlotInfo/one`]: taken,
      },
      toast: 'The slot is not available',
    },
    {
      when: 'on a slot that someone else holds',
      records: { [`${path}/theirs`]: holdOf('mia', today) },
      toast: 'Someone has already blocked this slot',
    },
    {
      when: 'on a table that someone else holds on the other page',
      records: { [`${tablePath}/theirs`]: holdOf('mia', today) },
      toast: 'Someone has already blocked this slot',
    },
    {
      when: 'on one slot too many',
      changes: { notBookableReason: () => 'Too much' },
      toast: 'Too much',
    },
  ])('holds nothing $when', async ({ slot = ten, records = {}, toast, changes }) => {
    database.records.merge('', records);
    // Some rows already store another member's hold here, so the records must be unchanged rather
    // than empty.
    const before = stored();
    await holds.tap(at(slot), { ...rules, ...changes });
    expect(toasts()).toEqual([toast]);
    expect(holds.held()).toEqual([]);
    expect(stored()).toEqual(before);
  });

  it('leaves the slot to another member who tapped just before', async () => {
    // The other hold arrives after the check and before this member's own hold.
    const { write } = database;
    // Mia's hold is stored just before Sam's, when his check has already found the slot free. Its
    // key must sort before the key of Sam's hold for her to win.
    vi.spyOn(database, 'write').mockImplementation((node, record) => {
      database.records.write(`${path}/-0first`, holdOf('mia'));
      return write.call(database, node, record);
    });
    await holds.tap(at(ten), rules);
    // The tap resolves before the check that follows the write, so the toast comes later.
    await vi.waitFor(() => expect(toasts()).toEqual(['Someone has already blocked this slot']));
    expect(holds.held()).toEqual([]);
    await vi.waitFor(() => expect(stored().map(([key]) => key)).toEqual(['-0first']));
  });

  it('keeps slots that are still free when the list reloads, at their new price', async () => {
    await holds.tap(at({ ...ten, Price: 8 }), rules);
    await holds.tap(at({ ...eleven, Price: 8 }), rules);
    const slots = [
      { ...ten, Price: 9.5 },
      { ...eleven, IsEnable: false },
    ];
    // 10:00 stays at its new price of 9.5, and 11:00 is dropped as it's no longer enabled. The
    // total falls from 16 to 9.5.
    holds.refresh([{ court, day, slots }]);
    expect([holds.held().length, holds.total()]).toEqual([1, 9.5]);
  });

  it('holds nothing any more if someone else has the slot when the member returns', async () => {
    await holds.tap(at(ten), rules);
    await holds.tap(at(eleven), rules);
    const [first] = holds.held();
    // Six minutes old, so Sam's own hold has expired. As nobody else has taken the slot, the first
    // recheck keeps it.
    database.records.merge(`${path}/${first!.holdKey}`, { BlockedTime: today - 6 * 60_000 });
    await holds.recheck();
    expect(holds.held()).toHaveLength(2);
    database.records.write(`${path}/theirs`, holdOf('mia'));
    await holds.recheck();
    expect(holds.held().map(({ slot }) => slot)).toEqual([eleven]);
  });

  it('still holds the slot if the club cannot be reached when the member returns', async () => {
    allowLoggedError("The records couldn't be read");
    await holds.tap(at(ten), rules);
    const before = stored();
    // The failed read makes the state "unknown", which `recheck` doesn't treat as taken. Otherwise
    // a lost connection would cost the member the slot.
    database.failingReads = ['CourtBooking'];
    await holds.recheck();
    expect(holds.held()).toHaveLength(1);
    expect(stored()).toEqual(before);
  });

  it('leaves no database read open', async () => {
    await holds.tap(at(ten), rules);
    // The check after the write may still be reading when the tap resolves.
    await vi.waitFor(() => expect(database.openReads).toEqual([]));
  });
});
