/*
 * Builds the request for a confirmation email from the booked slots and the facts they share. Each
 * slot becomes one row, in the order given, with its date, times and price already formatted as
 * text. The fields about the venue and activity are then copied from the first row, so the slots
 * should belong to one club and activity.
 */
import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { CourtMailRequest, CourtMailRow } from '../../../services/web/mail-requests.ts';
import { fullName } from '../../member/full-name.ts';
import type { Person } from '../../member/person-record.ts';
import { type Amount, asMoney, moneyText } from '../../money/money.ts';
import type { Court } from '../court-record.ts';
import { type SlotTimes, startText, endText } from '../slot-times.ts';

/**
 * A slot carries its own court and day, so one email can list several courts and days.
 */
export interface MailedSlot extends SlotTimes {
  readonly court: Pick<
    Court,
    'CourtName' | 'ClubName' | 'ClubKey' | 'ActivityName' | 'ActivityKey' | 'ParentClubkey'
  >;
  readonly day: CalendarDay;
  readonly Price?: Amount;
}

export interface CourtMailFacts {
  readonly booker: Pick<Person, 'EmailID' | 'FirstName' | 'LastName'>;
  /** The club's email addresses for bookings. */
  readonly copyTo: string | undefined;
  /**
   * Each row shows this same number as its duration; it isn't worked out from the row's times.
   */
  readonly minutes: number;
  readonly currencyCode: string;
  /** The floodlight fee for the whole booking. Only the first row shows it. */
  readonly floodlight?: Amount;
}

/** The request for a booking confirmation. The platform writes the email's text. */
export function courtMail(slots: readonly MailedSlot[], booking: CourtMailFacts): CourtMailRequest {
  const { booker, copyTo, minutes, currencyCode, floodlight } = booking;
  // An amount for which `moneyText` gives no text shows as 0.00, so a row is never without a
  // price.
  const money = (amount: Amount) => `${currencyCode} ${moneyText(amount) ?? '0.00'}`;
  // The floodlight fee covers the whole booking, so repeating it would look like a charge for each
  // slot. With slots at 10 and a fee of 2.5, the first row reads "GBP 10.00 + GBP 2.50" and the
  // second "GBP 10.00". A missing or zero fee adds nothing.
  const rows = slots.map(({ court, day, Price, ...times }, index): CourtMailRow => ({
    BookingDate: dateText(day, 'ddd D - MMM') ?? '',
    CourtName: court.CourtName,
    VanueName: court.ClubName ?? '',
    VanueKey: court.ClubKey,
    ActivityName: court.ActivityName ?? '',
    ActivityKey: court.ActivityKey,
    ParentClubkey: court.ParentClubkey,
    Duration: `${minutes} min`,
    Time: `${startText(times)}-${endText(times)}`,
    Price:
      money(Price) + (index === 0 && asMoney(floodlight)?.gt(0) ? ` + ${money(floodlight)}` : ''),
  }));
  // Without slots there is no first row: the fields below become empty text and the list of rows
  // is empty.
  const [first] = rows;
  return {
    CUSTOMER_EMAIL: `${booker.EmailID ?? ''},${copyTo ?? ''}`,
    CUSTOMER_NAME: fullName(booker),
    ACTIVITY_NAME: first?.ActivityName ?? '',
    ACTIVITY_ID: first?.ActivityKey ?? '',
    CLUB_OR_PARENT_CLUB_ID: first?.ParentClubkey ?? '',
    VENUE_ID: first?.VanueKey ?? '',
    VENUE_NAME: first?.VanueName ?? '',
    COURT_BOOKING_TEMPLATE_TYPE: '1',
    COURT_BOOKING_TEMPLATE_HEADER_NAME: '',
    TYPE_OF_ENTITY: 0,
    COURT_DETAILS_FROM_ClIENT_SIDE: rows,
  };
}
