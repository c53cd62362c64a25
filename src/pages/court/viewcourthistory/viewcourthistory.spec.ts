/*
 * Checks the member's own court bookings: switching between the active and past lists, reloading
 * them when a booking begins, and cancelling. `open` mocks the platform's answers and shows the
 * page, and `requests` counts the calls to one endpoint, which reveals whether a list was loaded
 * again. The club's time limit for cancelling comes from the setup in the test database. Bookings
 * are dated relative to the current time, so a test that fakes the clock must do so before it
 * creates them.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { tap, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { ViewcourthistoryPage } from './viewcourthistory.ts';

const active = 'GET /nest/courtbooking/allactivebooking/pc/sam';
const past = 'GET /nest/courtbooking/allpastbooking/pc/sam';
const cancel = 'PUT /nest/courtbooking/cancelslotwithid';

/**
 * Starts the given number of hours from now. The time of day is cut from the local time: at 8:00,
 * a booking two hours ahead gets "10:00:00". The court's name also serves as the `Id`, which is
 * why cancelling sends "Court 1" as the id.
 */
const booking = (courtname: string, hoursAhead: number, more: object = {}) => {
  const start = new Date(Date.now() + hoursAhead * 3_600_000);
  return {
    Id: courtname,
    courtname,
    booking_date: start.toISOString(),
    slot_start_time: start.toTimeString().slice(0, 8),
    slot_end_time: '23:59:00',
    activitykey: 'tennis',
    clubkey: 'riverside',
    ...more,
  };
};

let page: ComponentFixture<ViewcourthistoryPage>;
let sent: readonly SentRequest[];

const element = () => page.nativeElement as HTMLElement;
const requests = (endpoint: string) => sent.filter((one) => one.endpoint === endpoint);

async function open(answers: object = {}): Promise<void> {
  // Court 1 and Court 2 start 25 and 23 hours from now, one on either side of the 24-hour limit.
  // `answers` come last and can replace both lists.
  sent = mockRequests({
    [active]: { data: [booking('Court 1', 25), booking('Court 2', 23)] },
    [past]: { data: [booking('Court 3', -5)] },
    ...answers,
  });
  page = TestBed.createComponent(ViewcourthistoryPage);
  document.body.append(element());
  await waitUntilStable(page);
}

beforeEach(async () => {
  // Only the third setup applies to the bookings. The first belongs to another club and the second
  // isn't active. If either were used, its 99 hours would also forbid cancelling Court 1, and the
  // tests would notice.
  const setup = (ClubKey: string, MemberCancellationAllowedHours: number, IsActive = true) => ({
    ClubKey,
    MemberCancellationAllowedHours,
    IsActive,
  });
  const database = new MemoryDatabase({
    StandardCode: {
      BookingSetup: {
        pc: {
          tennis: {
            a: setup('hilltop', 99),
            b: setup('riverside', 99, false),
            c: setup('riverside', 24),
          },
        },
      },
    },
  });
  TestBed.configureTestingModule({
    providers: provideTestPhone(database),
  });
  await signInSam();
  vi.spyOn(TestBed.inject(Overlays), 'confirm').mockResolvedValue(true);
});

it('shows future bookings first, and either button switches to the other list', async () => {
  await open();
  expect(texts('.who b')).toEqual(['Court 1', 'Court 2']);
  // The buttons act as one switch: tapping "Active" while the active list is showing leads to the
  // past one.
  await tap('Active');
  expect(texts('.who b')).toEqual(['Court 3']);
  await tap('Past');
  expect(texts('.who b')).toEqual(['Court 1', 'Court 2']);
  // Once on opening and once on the return from the past list.
  expect(requests(active)).toHaveLength(2);
});

it('loads the lists again when a booking begins', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 2, 5, 8) });
  await open({ [active]: { data: [booking('Court 1', 2)] } });
  // An hour before the start, coming back to the page must not cause new requests.
  vi.setSystemTime(new Date(2027, 2, 5, 9));
  document.dispatchEvent(new Event('visibilitychange'));
  await waitUntilStable(page);
  expect([requests(active).length, requests(past).length]).toEqual([1, 1]);
  // The exact start, 10:00, already counts as begun. Both lists are requested again, because the
  // booking moves from one to the other.
  vi.setSystemTime(new Date(2027, 2, 5, 10));
  document.dispatchEvent(new Event('visibilitychange'));
  await waitUntilStable(page);
  expect([requests(active).length, requests(past).length]).toEqual([2, 2]);
});

it("cancels a booking within the club's time limit, and reloads the list", async () => {
  await open({ [cancel]: { data: true } });
  // With 23 hours left, the limit has passed, so the member gets a message and no request is sent.
  await tap('Court 2');
  await tap('Cancel Booking');
  expect(toasts()).toEqual([
    'Cancellation is not allowed any more for this booking (24 hrs limit)',
  ]);
  await tap('Court 1');
  await tap('Keep booking');
  // Covers both attempts so far: the refused one for Court 2 and the one for Court 1 that the
  // member gave up.
  expect(requests(cancel)).toEqual([]);
  await tap('Court 1');
  await tap('Cancel Booking');
  expect(requests(cancel).map(({ body }) => body)).toEqual([
    { id: 'Court 1', cancelby: 'sam', cancelreason: '' },
  ]);
  expect(toasts()).toContain('Booking cancelled successfully');
  expect(requests(active)).toHaveLength(2);
});

// The first case is an error reported in the body of the answer, the second a failed HTTP request.
// Both must show the same message, so the platform's "Too late" doesn't reach the member.
it.each([
  { when: 'the platform returns an error', response: { status: 400, message: 'Too late' } },
  { when: 'the request fails', response: new Response('', { status: 500 }) },
])('shows that a booking is not cancelled if $when', async ({ response }) => {
  allowLoggedError("The booking wasn't cancelled");
  await open({ [cancel]: response });
  await tap('Court 1');
  await tap('Cancel Booking');
  expect(toasts()).toEqual(['Unable to cancel slot']);
  expect(document.querySelector('.toast')!.className).toContain('error');
});

it('shows a notice if there are no bookings', async () => {
  // The platform may send null instead of an empty list. Both have to lead to a notice.
  await open({ [active]: { data: [] }, [past]: { data: null } });
  expect(texts('.notice b')).toEqual(['No Active Booking']);
  await tap('Past');
  expect(texts('.notice b')).toEqual(['No Past Booking']);
});
