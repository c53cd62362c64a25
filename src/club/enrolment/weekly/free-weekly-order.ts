import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { receiptLines } from '../payment/session-payment-texts.ts';
import type { DateChoice } from './date-choice.ts';
import { datesToPay } from './dates-to-pay.ts';
import type { WeeklyOrder } from './weekly-order.ts';

/** Books free dates in the same way as paid ones. The service needs all fields of the place. */
export function freeWeeklyOrder(
  choice: DateChoice,
  member: SignedInPerson,
  now: number,
): WeeklyOrder {
  const { session, person, dates } = choice;
  const names = dates.map(({ SessionName = '' }) => SessionName);
  const place = datesToPay(choice, member, now);
  // For free dates, the service expects the name of the date in `SessionName`.
  const rows = place.SelectedSession.WeeklySession.map((row) => ({
    ...row,
    SessionName: row.IndividualSession,
  }));
  // The receipt names the session, not the date.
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
      memberClubKey: person.ClubKey,
      activityKey: session.ActivityKey,
      // There is no payment method, but the service requires this field.
      setupKey: 'setupkey',
      WeeklySessions: { ...place.SelectedSession, WeeklySession: rows, Sessions: rows },
    },
    parentClubKey: session.ParentClubKey,
    clubKey: session.ClubKey,
    discounts: [],
    amount: '0',
    receipt: {
      method: 'Online',
      subtotal: '0',
      discount: '0',
      charges: '0',
      total: '0.00',
      lines: receiptLines(place.sessionDetails, mailRows),
    },
  };
}
