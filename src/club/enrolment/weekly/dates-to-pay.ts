/*
 * Shapes chosen dates into the rows and the place record that a payment needs. The rows from
 * `dateRows` are extended once and then returned in two forms: inside `SelectedSession`, and as
 * `sessionDetails` with the payer's status added. `freeWeeklyOrder` builds its booking and its
 * receipt from the same result.
 */
import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { dateRows } from '../checkout/place-rows.ts';
import type { DateChoice } from './date-choice.ts';
import { payerOf } from './weekly-participant.ts';
import { newMemberCopy, newSessionCopy } from './weekly-place.ts';

/** The inputs of the payment selection page for dates that are booked by their payment. */
export function datesToPay(choice: DateChoice, member: SignedInPerson, now: number) {
  const { session, person, dates } = choice;
  // An inactive place counts as none, so `IsPresent` is added just for someone who already takes
  // part.
  const hasPlace = session.Member?.[person.Key]?.IsActive === true;
  const rows = dateRows(
    {
      ...session,
      $key: session.Key,
      key: person.Key,
      FirstName: person.FirstName,
      LastName: person.LastName,
      UserName: fullName(person),
      MemberClubKey: person.ClubKey,
      ParentMemberKey: person.Key === member.memberKey ? undefined : member.memberKey,
    },
    dates.map((date) => ({ ...date, AmountPayStatus: 'Due' })),
    member,
  );
  // These fields come after the spread, so they replace what the row has under the same names.
  const WeeklySession = rows.sessionDetails.map((row) => ({
    ...row,
    Key: row.WeeklySessionKey,
    ParentMemberKey: '',
    PaymentFrom: 'paynow' as const,
    AmountDue: row.Fee,
    IsSelected: true,
  }));
  const newPlace = newSessionCopy(choice);
  return {
    SelectedSession: {
      ...newMemberCopy(choice, now),
      MemberData: hasPlace ? { ...newPlace, IsPresent: true } : newPlace,
      WeeklySession,
    },
    // Only the payment pages need to know who pays which price.
    sessionDetails: WeeklySession.map((row) => ({ ...row, ...payerOf(person) })),
    SessionDetailsForMailPurpose: rows.SessionDetailsForMailPurpose,
  };
}
