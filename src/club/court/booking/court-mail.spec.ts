/*
 * Checks the confirmation email and the notification texts. The email cases start from a payment
 * request and run through `slotsPaidByTransfer` into `courtMail`, so they cover how the two fit
 * together: the order of slots, the court names and the prices.
 */
import type { CourtPaymentRequest } from '../../../services/web/nest/court-requests.ts';
import { type SlotsForTransfer, slotsPaidByTransfer } from '../payment/slots-paid-by-transfer.ts';
import { courtMail } from './court-mail.ts';
import { courtNotificationTexts } from './court-notifier.ts';

/**
 * Each slot lasts 90 minutes, such as 11:00 to 12:30. Start minutes are text and end minutes are a
 * number, so both forms are covered. The date is a timestamp in text form, at noon local time.
 */
const slot = (StartHour: number, day: number) => ({
  StartHour,
  StartMin: '0',
  endHour: StartHour + 1,
  endMin: 30,
  Price: '10',
  date: `${new Date(2027, 2, day, 12).getTime()}`,
});
/**
 * The later day has the earlier hour, so sorting by the time of day alone would swap the slots and
 * fail the test.
 */
const request = {
  parentClubKey: 'pc',
  clubKey: 'riverside',
  activityKey: 'tennis',
  CourtName: 'Court 1',
  VanueName: 'Riverside',
  slots: [slot(11, 5), slot(9, 6)],
} as object as CourtPaymentRequest;
const court = (CourtName: string) => ({ CourtInfo: { CourtName }, CreatedDate: 0 });

// The booked slots come as a list with one court name each, or as a map whose values may hold the
// court. The table's only entry has no `CourtInfo`, so both rows fall back to the request's 'Court
// 1'.
it.each<{ from: string; booked: unknown; courts: string[] }>([
  {
    from: 'the grid of all courts',
    booked: [{ courtName: 'Court 2' }, { courtName: 'Court 3' }],
    courts: ['Court 2', 'Court 3'],
  },
  {
    from: 'one court',
    booked: new Map([
      [{}, court('Court 2')],
      [{ StartHour: 9 }, court('Court 2')],
    ]),
    courts: ['Court 2', 'Court 2'],
  },
  {
    from: 'a table, with only their day',
    booked: new Map([[{}, { CreatedDate: 0 }]]),
    courts: ['Court 1', 'Court 1'],
  },
])('keeps the order of slots from $from', ({ booked, courts }) => {
  const slots = slotsPaidByTransfer(request, booked as SlotsForTransfer, undefined);
  const mail = courtMail(slots, {
    booker: { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' },
    copyTo: undefined,
    minutes: 90,
    currencyCode: 'GBP',
    floodlight: 2.5,
  });
  // The address ends in a comma because `copyTo` is undefined and the separator is written
  // regardless.
  expect(mail).toMatchObject({
    CUSTOMER_EMAIL: 'sam@club.example,',
    CUSTOMER_NAME: 'Sam Hartley',
    VENUE_NAME: 'Riverside',
    CLUB_OR_PARENT_CLUB_ID: 'pc',
  });
  expect(mail.COURT_DETAILS_FROM_ClIENT_SIDE.map(({ CourtName }) => CourtName)).toEqual(courts);
  // The 5th stays first although its slot starts later in the day. The duration repeats the
  // `minutes` passed above.
  expect(mail.COURT_DETAILS_FROM_ClIENT_SIDE[0]).toMatchObject({
    BookingDate: 'Fri 5 - Mar',
    Time: '11:00-12:30',
    Duration: '90 min',
  });
  // The second row doesn't repeat the floodlights.
  expect(mail.COURT_DETAILS_FROM_ClIENT_SIDE.map(({ Price }) => Price)).toEqual([
    'GBP 10.00 + GBP 2.50',
    'GBP 10.00',
  ]);
});

// A string and a list have different wordings, and the comparison is exact down to spaces and full
// stops. A list keeps duplicates, so two slots on Court 1 name it twice.
it('names a single court once, or the court of each slot from the grid', () => {
  const bookerName = 'Sam Hartley';
  expect([
    courtNotificationTexts({ bookerName, courts: 'Court 1' }),
    courtNotificationTexts({ bookerName, courts: ['Court 1', 'Court 1'] }),
  ]).toEqual([
    {
      member: 'Your booking for Court 1 is confirmed',
      administrators: 'Sam Hartley has just booked Court 1',
    },
    {
      member: 'Your booking for Court 1 Court 1 is confirmed.',
      administrators: 'Sam Hartley has just booked for Court 1 Court 1 ',
    },
  ]);
});
