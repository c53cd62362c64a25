/*
 * Runs the court booking endpoints over HTTP on a local platform filled with demo records. A
 * typical test reads a slot with `slots`, turns it into a payment form with `order`, sends it with
 * `pay` and then checks the result through `slots` or `history`. One server and one database serve
 * the whole run, so the demo records are written back before each test. Bookings are made on a day
 * 40 days ahead, while the test of past bookings relies on those in the demo club.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import {
  courtPaymentRequest,
  paymentSlot,
} from '../../../src/club/court/payment/court-payment-request.ts';
import type { Court } from '../../../src/club/court/court-record.ts';
import { dayKey } from '../../../src/club/court/day-key.ts';
import { addDays, today } from '../../../src/services/calendar/calendar-day.ts';
import { dateText } from '../../../src/services/calendar/date-text.ts';
import { formEncoded } from '../../../src/services/web/form-encoding.ts';
import type { BookedCourt, CourtSlot } from '../../../src/services/web/nest/court-requests.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { demoClub } from '../../demo-club/index.ts';
import { demoKeys } from '../../demo-club/keys.ts';
import { numberedKey } from '../../demo-club/records.ts';
import { startPlatform, type RunningPlatform } from '../../server.ts';

const { parentClub, riverside, tennis, sam, noor } = demoKeys;
/**
 * The tests need a court that costs money and one that is free: `courtOne` has a price and
 * `miniCourt` has none.
 */
const [courtOne, miniCourt] = [numberedKey('Court', 1), numberedKey('Court', 12)];
const club = demoClub(new Date());

let platform: RunningPlatform;
let database: RecordTree;
beforeAll(async () => {
  // Port 0 lets the operating system pick a free port, so requests must take their address from
  // `platform.origin`.
  platform = await startPlatform({ port: 0, club });
  database = platform.database;
});
// Nearly all tests book the first slot of the same day, so a booking left over from one test would
// make the next one fail.
beforeEach(() => database.write('', club));
afterAll(() => platform.close());

async function ask(path: string, options?: RequestInit) {
  return (await fetch(`${platform.origin}/nest/courtbooking/${path}`, options)).json();
}

/** A day without any bookings. */
const day = addDays(today(), 40);

/**
 * Prices differ for members and others, so `isMember` decides which ones come back. It is sent as
 * "true" or "false", a space and the member's key; the endpoint looks at how the text starts.
 */
async function slots(courtKey: string, isMember = true): Promise<readonly CourtSlot[]> {
  const params = {
    date: day,
    activityKey: tennis,
    clubKey: riverside,
    parentKey: parentClub,
    courtKey,
    isMember: `${isMember} ${sam}`,
    day: dateText(day, 'ddd')!,
  };
  const { data } = await ask(`getmulticourtslot?${new URLSearchParams(params)}`);
  return data.allCourtSlots[courtKey].slots;
}

/**
 * Builds the request with the app's own `courtPaymentRequest`, so the tests also cover the format
 * that the app sends. The total comes from `slot.Price`, which lets a test offer a wrong price by
 * passing a changed slot. The court must exist in the database.
 */
function order(slot: CourtSlot, courtKey: string, memberKey: string = sam) {
  const court = database.read<Court>(`Court/${parentClub}/${riverside}/${tennis}/${courtKey}`);
  const total = Number(slot.Price);
  return courtPaymentRequest({
    booker: { kind: 'member', parentClubKey: parentClub, clubKey: riverside, memberKey },
    court: { ...court!, $key: courtKey },
    bookedCourts: [court!.CourtName],
    total,
    currencyCode: 'GBP',
    shares: [{ Key: memberKey, eachSplit: total }],
    extras: {},
    slots: [paymentSlot(slot, { courtKey, day: dayKey(day) })],
  });
}

const pay = (path: string, request: object) =>
  ask(path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: formEncoded(request),
  });

/**
 * Reads the bookings of `sam` only, so an order placed for another member doesn't show up here.
 */
const history = async (which: 'active' | 'past'): Promise<readonly BookedCourt[]> =>
  (await ask(`all${which}booking/${parentClub}/${sam}`)).data;

it('charges members less than others, and nothing for a free court', async () => {
  const [[members], [others], [free]] = await Promise.all([
    slots(courtOne),
    slots(courtOne, false),
    slots(miniCourt),
  ]);
  expect(Number(others!.Price)).toBeGreaterThan(Number(members!.Price));
  expect(free).toMatchObject({ Price: 0, text: 'Free', IsEnable: true });
});

// Each way to pay has its own path but must give the same result. The first path takes free
// bookings only, which is why it is paired with `miniCourt`.
it.each([
  { how: 'for free', path: 'paybystripeconnectcourtview', court: miniCourt },
  { how: 'with cash', path: 'paybyofflinecourtView', court: courtOne },
  { how: 'by bank transfer', path: 'payOffline', court: courtOne },
  { how: 'from the wallet', path: 'paybycashtopupcourtbooking', court: courtOne },
])('books a slot $how, but only once', async ({ path, court }) => {
  const [slot] = await slots(court);
  expect(await pay(path, order(slot!, court))).toMatchObject({ status: 200, type: 'SUCCESS' });
  expect((await slots(court))[0]).toMatchObject({ IsEnable: false, MemberName: 'Sam H' });
  expect(await history('active')).toContainEqual(
    expect.objectContaining({ courtname: expect.any(String), slot_start_time: '08:00:00' }),
  );
  // Reuses the slot as it was read before the first booking, like an app whose list is out of
  // date. The server has to notice by itself that the slot is taken.
  const second = await pay(path, order(slot!, court, noor));
  expect(second.message).toContain('Someone else has just booked');
});

it('refuses to book a paid court for free, or for another price than the current one', async () => {
  const [slot] = await slots(courtOne);
  // One more than the current price stands for an order made before a price change.
  const old = order({ ...slot!, Price: Number(slot!.Price) + 1 }, courtOne);
  expect((await pay('payOffline', old)).message).toContain('The prices have changed.');
  // The total becomes 0 although the court has a price, so the path for free bookings must refuse
  // it.
  const unpaid = order({ ...slot!, Price: 0 }, courtOne);
  expect((await pay('paybystripeconnectcourtview', unpaid)).status).toBe(400);
  const paid = order(slot!, courtOne);
  expect((await pay('paybystripeconnectcourtview', paid)).message).toBe(
    "This booking isn't free. Please choose how to pay.",
  );
  // None of the three refused orders may leave a booking behind.
  expect((await slots(courtOne))[0]!.IsEnable).toBe(true);
});

it('books at the price for others if the member only uses a school', async () => {
  // Reads the price for others, because the order's total must equal what the server expects from
  // this member.
  const [slot] = await slots(courtOne, false);
  const booking = order(slot!, courtOne, demoKeys.grace);
  expect(await pay('paybyofflinecourtView', booking)).toMatchObject({ status: 200 });
});

it('lists a booking without the key of its booker for the first member', async () => {
  const [slot] = await slots(miniCourt);
  await pay('paybystripeconnectcourtview', order(slot!, miniCourt));
  const { Id } = (await history('active')).at(-1)!;
  // The booking's `Id` is also its path below `CourtBooking/ParentClub`. Without the stored key,
  // the history and the slot must still lead to `sam`.
  database.write(`CourtBooking/ParentClub/${Id}/BookedMemberKey`, null);
  expect((await history('active')).at(-1)!.Id).toBe(Id);
  expect((await slots(miniCourt))[0]!.MemberKey).toBe(sam);
});

describe('a cancellation', () => {
  const cancel = (id: unknown, cancelby: string = sam) =>
    ask('cancelslotwithid', {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ id, cancelby, cancelreason: '' }),
    });

  it('frees the slot if it comes from the member who booked it', async () => {
    const [slot] = await slots(miniCourt);
    await pay('paybystripeconnectcourtview', order(slot!, miniCourt));
    const booking = (await history('active')).at(-1)!;
    // The attempt by `noor` has to come first, while the booking still stands. Later, its 400
    // could just as well come from the booking being cancelled already.
    expect((await cancel(booking.Id, noor)).status).toBe(400);
    expect((await cancel(booking.Id)).status).toBe(200);
    expect((await cancel(booking.Id)).status).toBe(400);
    expect((await slots(miniCourt))[0]!.IsEnable).toBe(true);
  });

  it('of a past booking is refused', async () => {
    const past = await history('past');
    // Fails clearly if the demo club has no past booking, before `past[0]` is used.
    expect(past.length).toBeGreaterThan(0);
    expect((await cancel(past[0]!.Id)).message).toBe("It's too late to cancel this booking.");
  });
});
