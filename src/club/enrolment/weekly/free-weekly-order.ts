import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { receiptLines } from '../payment/session-payment-texts.ts';
import type { DateChoice } from './date-choice.ts';
import { datesToPay } from './dates-to-pay.ts';
import type { WeeklyOrder } from './weekly-order.ts';

/** Dates that cost nothing are booked as if they were paid. The service gets the whole place. */
export function freeWeeklyOrder(
  choice: DateChoice,
  member: SignedInPerson,
  now: number,
): WeeklyOrder {
  const { session, person, dates } = choice;
  const names = dates.map(({ SessionName = '' }) => SessionName);
  const place = datesToPay(choice, member, now);
  // Here the service knows a date by its own name alone.
  const rows = place.sessionDetails.map((row) => ({ ...row, SessionName: row.IndividualSession }));
  // Its receipt names the session.
  const mailRows = place.SessionDetailsForMailPurpose.map((row) => ({
    ...row,
    IndividualSession: undefined,
  }));
  return {
    booking: {
      description: `WeeklySession:${fullName(person)}-${names.join(',')}`,
      sessionkey: session.Key,
      cochKey: session.CoachKey,
      memberKey: person.Key,
      activityKey: session.ActivityKey,
      // No way to pay was chosen, but the service expects the field.
      setupKey: 'setupkey',
      WeeklySessions: { ...place.SelectedSession, WeeklySession: rows, Sessions: rows },
    },
    parentClubKey: session.ParentClubKey,
    clubKey: session.ClubKey,
    discounts: [],
    amount: '0',
    receipt: {
      method: 'Online',
      dues: '0',
      discount: '0',
      charges: '0',
      total: '0.00',
      lines: receiptLines(place.sessionDetails, mailRows),
    },
  };
}
