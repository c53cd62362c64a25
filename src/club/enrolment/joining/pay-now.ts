import { fullName } from '../../member/full-name.ts';
import { asMoney } from '../../money/money.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { sessionFee } from '../../session/session-fee.ts';
import type { MailRow, TermPaymentRow } from '../checkout/payment-rows.ts';
import type { SessionParticipant } from './session-participant.ts';

/**
 * The inputs of the payment pages if a person pays while enrolling. The platform enrols them when
 * it records the payment. An installment session is paid in one sum here. Undefined if the session
 * has no price for the person.
 */
export function payNowRows(
  session: ListedSession,
  person: SessionParticipant,
): { payment: TermPaymentRow; mail: MailRow } | undefined {
  const { SessionName, CoachName, ClubName, Days, StartTime } = session;
  const fee = sessionFee(session, person);
  if (!asMoney(fee)) return undefined;
  const name = fullName(person);
  return {
    payment: {
      SessionKey: session.Key,
      ActivityKey: session.ActivityKey,
      CoachKey: session.CoachKey,
      ClubKey: session.ClubKey,
      CoachName,
      FinancialYearKey: session.FinancialYearKey,
      ParentClubKey: session.ParentClubKey,
      SessionName,
      SessionFee: fee,
      MemberKey: person.Key,
      ParentMemberKey: person.ParentKey,
      PayByDate: session.PayByDate,
      Fee: fee,
      SessionType: session.SessionType,
      MemberClubKey: person.ClubKey,
      PaymentOption: 100,
      MemberName: name,
      IsEnable: person.IsEnable,
      StartDate: session.StartDate,
    },
    mail: { $key: session.Key, UserName: name, SessionName, Days, StartTime, ClubName, CoachName },
  };
}
