import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { MemberSession } from '../enrolment-record.ts';
import { enrolmentRow } from '../enrolment-rows.ts';
import type { PaymentRow } from './payment-rows.ts';
import { placeToPay, type PlaceToPay } from './place-to-pay.ts';

/** An opened place with its own dues as its record has them by now. */
export function refreshedPlace(
  opened: PlaceToPay,
  record: MemberSession,
  member: SignedInPerson,
  today: CalendarDay,
): PlaceToPay {
  const { Installment, MonthlySession, WeeklySession, ...shown } = opened.SelectedSession;
  const place = enrolmentRow({ ...shown, ...record }, today);
  const date = place.WeeklySession?.find(({ Key }) => Key === shown.WeeklyKey);
  const now = placeToPay(place, date, [place], member);
  if (!now) return opened;

  const isOwn = (due: PaymentRow) => due.SessionKey === shown.$key && due.MemberKey === shown.key;
  const position = opened.sessionDetails.findIndex(isOwn);
  return {
    ...opened,
    SelectedSession: { ...now.SelectedSession, IsActive: (date ?? record).IsActive },
    sessionDetails: opened.sessionDetails.flatMap((due, index) => {
      if (index === position) return now.sessionDetails;
      return isOwn(due) ? [] : due;
    }),
  };
}
