/*
 * Lays the current record over the place that the payment pages show, works out anew what is due
 * for it and puts those rows where its old ones were. If nothing can be worked out, the initial
 * inputs are returned unchanged.
 */
import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { MemberSession } from '../enrolment-record.ts';
import { enrolmentRow } from '../enrolment-rows.ts';
import type { PaymentRow } from './payment-rows.ts';
import { placeToPay, type PlaceToPay } from './place-to-pay.ts';

/**
 * Updates a place and its payment rows from the current record. The rows of other places stay as
 * they are.
 */
export function refreshedPlace(
  initial: PlaceToPay,
  record: MemberSession,
  member: SignedInPerson,
  today: CalendarDay,
): PlaceToPay {
  // The shown lists are arrays, those of the record are keyed objects. They are left out so that
  // no old list survives when the record has none.
  const { Installment, MonthlySession, WeeklySession, ...shown } = initial.SelectedSession;
  const place = enrolmentRow({ ...shown, ...record }, today);
  const date = place.WeeklySession?.find(({ Key }) => Key === shown.WeeklyKey);
  const fresh = placeToPay(place, date, [place], member);
  if (!fresh) return initial;

  const isOwn = (row: PaymentRow) => row.SessionKey === shown.$key && row.MemberKey === shown.key;
  // A monthly or weekly place can have several rows. The fresh ones all go in at the first, and
  // the other old ones are dropped: Leo, January, February becomes Leo, February once January is
  // paid.
  const index = initial.sessionDetails.findIndex(isOwn);
  return {
    ...initial,
    SelectedSession: { ...fresh.SelectedSession, IsActive: (date ?? record).IsActive },
    sessionDetails: initial.sessionDetails.flatMap((row, at) => {
      if (at === index) return fresh.sessionDetails;
      return isOwn(row) ? [] : row;
    }),
  };
}
