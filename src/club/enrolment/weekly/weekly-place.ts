/*
 * Builds the records for a new weekly place and its dates, and leaves the writing to the caller.
 * One `DateChoice` yields both the copy for session and coach and the copy for the person. Both
 * take their payment fields from the same function, so the amount due and the status agree between
 * them.
 */
import { type Money, moneyText } from '../../money/money.ts';
import { dayFee } from '../../session/session-fee.ts';
import { endTime } from '../../session/session-texts.ts';
import type { PricedDate } from '../../session/weekly/date-prices.ts';
import { type DateChoice, earlierPayStatus, totalOf, unpaidDates } from './date-choice.ts';
import { payerOf } from './weekly-participant.ts';

/** A new place, as it is stored with the session and with the coach. */
export function newSessionCopy(choice: DateChoice) {
  // The person's fields come first, so `Session` and the payment fields win over fields of the
  // same name. Each chosen date gets an entry, also one that was paid for earlier: that one keeps
  // its earlier status, and a date without one starts as 'Due'.
  return {
    ...choice.person,
    Session: Object.fromEntries(
      choice.dates.map(({ Key, SessionName }) => [
        Key,
        { SessionName, IsActive: true, AmountPayStatus: earlierPayStatus(choice, Key) ?? 'Due' },
      ]),
    ),
    ...paymentFields(choice),
  };
}

/** A new place, as it is stored with the person. */
export function newMemberCopy(choice: DateChoice, now: number) {
  const { session, person } = choice;
  // The session's details are copied as they are now. Only `AgeGroup` and `IsAllowFeeAmendment`
  // get a fallback here; other details that the session lacks stay undefined. `SessionFee` is the
  // fee for this payer, while the prices for members and non-members are both kept beside it.
  return {
    ...paymentFields(choice),
    sessionkey: session.Key,
    key: person.Key,
    PayByDate: session.PayByDate,
    AgeGroup: session.AgeLevel ?? '',
    SessionName: session.SessionName,
    CoachName: session.CoachName,
    SessionType: session.SessionType,
    ClubKey: session.ClubKey,
    ClubName: session.ClubName,
    CreationDate: now,
    Description: session.Description,
    Days: session.Days,
    Duration: session.Duration,
    SessionFee: dayFee(session, payerOf(person)),
    EndDate: session.EndDate,
    FullAmountForMember: session.FullInstallmentAmountForMember,
    FullAmountForNonMember: session.FullInstallmentAmountForNonMember,
    ImageUrl: session.ImageUrl,
    IsActive: session.IsActive,
    IsExistActivityCategory: session.IsExistActivityCategory,
    ActivityCategoryKey: session.ActivityCategoryKey,
    IsExistActivitySubCategory: session.IsExistActivitySubCategory,
    ActivitySubCategoryKey: session.ActivitySubCategoryKey,
    MemberAllowmentText: session.MemberSessionListingText,
    ParentClubKey: session.ParentClubKey,
    PerDayAmountForMember: session.FeesPerDayForMember,
    PerDayAmountForNonMember: session.FeesPerDayForNonMember,
    ActivityKey: session.ActivityKey,
    PaymentOption: session.PaymentOption,
    SquadSize: session.Capacity,
    StartDate: session.StartDate,
    StartTime: session.StartTime,
    EndTime: endTime(session),
    NoOfSessions: session.NoOfSessions,
    UpdatedDate: now,
    IsDiscountAvailable: session.IsDiscountAvailable,
    IsAdvBookAvailable: session.IsAdvBookAvailable,
    IsAllowBACSPayment: session.IsAllowBACSPayment,
    IsAllowCashPayment: session.IsAllowCashPayment,
    IsAllowFeeAmendment: session.IsAllowFeeAmendment ?? false,
    IsAllowPaylater: session.IsAllowPaylater,
    Activity: session.Activity,
    CoachKey: session.CoachKey,
    FirstName: person.FirstName,
    LastName: person.LastName,
  };
}

/** A booked date. All copies of the place store the same fields. */
export function bookedDate(date: PricedDate, now: number) {
  // `IsPaid` is the text 'false', which counts as true in a plain condition, so compare it as
  // text.
  return {
    AmountForMember: date.AmountForMember,
    AmountForNonMember: date.AmountForNonMember,
    Duration: date.Duration,
    EndTime: date.EndTime,
    StartTime: date.StartTime,
    IsActive: true,
    SessionName: date.SessionName,
    Day: date.Day,
    SessionDate: date.SessionDate,
    UpdatedDate: now,
    CreatedDate: now,
    AmountPayStatus: 'Due',
    TransactionDate: '',
    TransactionNo: '',
    IsPaid: 'false',
    AmountDue: date.AmountDue,
    AmountPaid: '0.00',
  };
}

/** The payment fields of a new place. Dates that were paid for earlier cost nothing. */
function paymentFields(choice: DateChoice) {
  const unpaid = unpaidDates(choice);
  // One unpaid date is enough to make the whole place 'Due', but only the unpaid dates are added
  // up.
  if (unpaid.length) return amountDueFields(totalOf(unpaid));
  // From here on, no date is left to pay. A single date that awaits verification decides for the
  // place: 'Paid' and 'Pending Verification' together give 'Pending Verification'.
  const states = choice.dates.map(({ Key }) => earlierPayStatus(choice, Key));
  return {
    AmountToShow: '0.00',
    AmountDue: '0.00',
    TotalFeesAmount: '0.00',
    AmountPayStatus: states.find((state) => state === 'Pending Verification') ?? 'Paid',
  };
}

/** The payment fields of a place with a new amount due. */
export function amountDueFields(total: Money) {
  const amount = moneyText(total);
  // A total of 16 gives '16.00' in all three amounts. `AmountPaid` starts again at '0.00', so
  // spreading these fields over an existing place replaces what it had there.
  return {
    AmountToShow: amount,
    AmountDue: amount,
    TotalFeesAmount: amount,
    AmountPaid: '0.00',
    AmountPayStatus: 'Due',
  };
}
