import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { dayKey } from '../../../club/court/day-key.ts';
import { calendarDay } from '../../../services/calendar/calendar-day.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import {
  emailEndpoint,
  mockRequests,
  parseForm,
  type SentRequest,
  staffPushEndpoint,
} from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { CourtPaybyBacs } from './courtpaybybacs.ts';

const transfer = 'POST /nest/courtbooking/payOffline';
const mail = emailEndpoint('CourtBookingMail');
const paymentobj = {
  ...{ parentClubKey: 'pc', clubKey: 'riverside', activityKey: 'tennis', amount: 12.5 },
  ...{ CourtName: 'Court 1', VanueName: 'Riverside' },
  slots: [
    {
      ...{ StartHour: 9, StartMin: '00', endHour: 10, endMin: '00' },
      ...{ courtKey: 'one', date: '1804248000000' },
    },
  ],
};

let family: PayingFamily;
let page: ComponentFixture<CourtPaybyBacs>;
let sent: readonly SentRequest[];

const element = () => page.nativeElement as HTMLElement;
const submit = () => element().querySelector<HTMLElement>('.footer .button:last-child')!.click();

async function open(inputs: object): Promise<void> {
  page = await showPage(CourtPaybyBacs, inputs);
}

beforeEach(async () => {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  vi.spyOn(TestBed.inject(Overlays), 'choose').mockResolvedValue(true);
});

it.each([
  { from: 'the grid of all courts', bookingInfo: [{ courtName: 'Court 2' }], court: 'Court 2' },
  { from: 'a table', bookingInfo: new Map([[{}, { CreatedDate: 0 }]]), court: 'Court 1' },
])('books slots from $from once, emails a confirmation and notifies the club', async (one) => {
  sent = mockRequests({
    [transfer]: { status: 200, type: 'SUCCESS' },
    [mail]: {},
    [staffPushEndpoint]: {},
  });
  await open({
    paymentobj,
    bookingInfo: one.bookingInfo,
    bookingConfigInfo: { CourtDuration: 60 },
  });
  expect(element().querySelector('textarea')!.value).toMatch(/^BACS Payment made on .*: £12\.5$/);
  submit();
  submit();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  await vi.waitFor(() => expect(sent).toHaveLength(3));
  expect(sent.map(({ endpoint }) => endpoint)).toEqual([transfer, mail, staffPushEndpoint]);
  expect(parseForm(sent[1])).toMatchObject({
    'COURT_DETAILS_FROM_ClIENT_SIDE[0][CourtName]': one.court,
    CUSTOMER_EMAIL: expect.stringMatching(/^sam@club\.example,/) as string,
  });
  expect(JSON.stringify(family.read('Notification/ParentClub'))).toContain(
    `Sam Hartley has just booked ${one.court}`,
  );
});

it('sends no notifications if the booking fails', async () => {
  sent = mockRequests({ [transfer]: { status: 200, type: 'FAILED', message: 'Just taken' } });
  await open({ paymentobj });
  submit();
  await vi.waitFor(() => expect(toasts()).toEqual(['Just taken']));
  expect([sent.length, family.opened, family.read('Notification')]).toEqual([1, [], null]);
});

it('books nothing twice if the first response was lost', async () => {
  allowLoggedError('The payment was not confirmed');
  sent = mockRequests({ [transfer]: new Error('No connection') });
  await open({ paymentobj });
  submit();
  await vi.waitFor(() => expect(toasts().join()).toContain('may have gone through'));
  await waitUntilStable(page);
  const day = dayKey(calendarDay(1804248000000)!);
  family.database.records.write(`CourtBooking/ParentClub/pc/one/SlotsTime/${day}/Slots/new`, {
    SlotInfo: { slot: { StartHour: 9, StartMin: 0, EndHour: 10, EndMin: 0 } },
  });
  submit();
  await vi.waitFor(() => expect(family.opened).toEqual([['reset']]));
  expect(toasts()).toContain('Court 1, 9:00 - 10:00 has already been booked.');
  expect(sent).toHaveLength(1);
});

it('has nothing to submit if opened without a booking', async () => {
  await open({});
  expect(element().querySelector('.footer')).toBeNull();
});
