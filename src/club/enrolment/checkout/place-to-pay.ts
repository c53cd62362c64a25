import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { moneyText, sumOf } from '../../money/money.ts';
import { isPaidOrPending } from '../../payment/amounts/payment-fields.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { DateOfPlace, EnrolmentRow } from '../enrolment-rows.ts';
import type { MailRow, PaymentRow } from './payment-rows.ts';
import { dateRows, mailFields, paymentFields } from './place-rows.ts';

/** The inputs of the pages that open when the member taps a place. */
export interface PlaceToPay {
  readonly SelectedSession: EnrolmentToPay;
  /** Everything that can be paid at once. */
  readonly sessionDetails: readonly PaymentRow[];
  /** The family's unpaid places, for the sibling discount. */
  readonly AllSession?: readonly EnrolmentToPay[];
  /** One for each payment row. */
  readonly SessionDetailsForMailPurpose: readonly MailRow[];
}

export interface EnrolmentToPay extends EnrolmentRow {
  readonly UserName: string;
  /** The key of the signed-in member. Only set for the family's other members. */
  readonly ParentMemberKey?: string;
  /** The key of a weekly place's tapped date. */
  readonly WeeklyKey?: string;
  readonly AmountToShow?: string;
}

/** Which places can be paid together: those at the same venue, or all of the activity. */
type PaymentScope = 'venue' | 'activity';

/**
 * Collects what can be paid after a tap on a place, or on one date of a weekly place. The rows are
 * copies, so that the payment pages can't change the list. Undefined if the app doesn't know the
 * place's payment option.
 */
export function placeToPay(
  tapped: EnrolmentRow,
  date: DateOfPlace | undefined,
  listed: readonly EnrolmentRow[],
  member: SignedInPerson,
  scope: PaymentScope = 'venue',
): PlaceToPay | undefined {
  const place = rowToPay(tapped, member);
  switch (paymentKind(place)) {
    case 'term':
    case 'installments': {
      const others = listed.map((other) => (other === tapped ? place : rowToPay(other, member)));
      return withOthers(place, others, member, scope);
    }
    case 'monthly':
      return monthly(place, member);
    case 'weekly':
      return date && weekly(place, date, member);
    default:
      return undefined;
  }
}

/** Selects the tapped place. The others are only offered. */
export function withTappedChosen(payment: PlaceToPay): PlaceToPay {
  const { $key, key } = payment.SelectedSession;
  const sessionDetails = payment.sessionDetails.map((row) =>
    row.SessionKey === $key && row.MemberKey === key ? { ...row, IsSelected: true } : row,
  );
  return { ...payment, sessionDetails };
}

function rowToPay(place: EnrolmentRow, member: SignedInPerson): EnrolmentToPay {
  const isOwn = place.key === member.memberKey;
  return {
    ...structuredClone(place),
    UserName: isOwn ? member.name : fullName(place),
    ...(!isOwn && ({ ParentMemberKey: member.memberKey } satisfies Partial<EnrolmentToPay>)),
  };
}

/**
 * A term or an installment session can be paid together with the family's others in the activity.
 */
function withOthers(
  place: EnrolmentToPay,
  places: readonly EnrolmentToPay[],
  member: SignedInPerson,
  scope: PaymentScope,
): PlaceToPay {
  const kind = paymentKind(place);
  // With a child's place, places without a payment option count as terms. With the member's own
  // place, the options must be equal.
  const isPaidAlike = (other: EnrolmentToPay) =>
    scope === 'activity' ||
    place.IsChild === true ||
    `${other.PaymentOption}` === `${place.PaymentOption}`;
  const isDue = ({ AmountPayStatus, ShowPaymentButton }: EnrolmentToPay) =>
    kind === 'term' ? AmountPayStatus === 'Due' : ShowPaymentButton === true;
  const duePlaces = places.filter(
    (other) =>
      other.ActivityKey === place.ActivityKey &&
      (scope === 'activity' || other.ClubKey === place.ClubKey) &&
      paymentKind(other) === kind &&
      isDue(other) &&
      isPaidAlike(other),
  );
  const isOpen = (other: EnrolmentToPay) => {
    if (other.ParentMemberKey) return !other.AmountPayStatus || isDue(other);
    return kind === 'term' ? !other.AmountPayStatus : isDue(other);
  };
  return {
    SelectedSession: place,
    sessionDetails: duePlaces.map((other) => paymentRow(other, member)),
    AllSession: places.filter((other) => isOpen(other) && isPaidAlike(other)),
    SessionDetailsForMailPurpose: duePlaces,
  };
}

function paymentRow(place: EnrolmentToPay, member: SignedInPerson): PaymentRow {
  const { FullInstallmentAmount, Installment = [], SessionFee, PayByDate } = place;
  return paymentKind(place) === 'term'
    ? {
        ...paymentFields(place, SessionFee, member),
        PaymentOption: 100,
        PayByDate,
      }
    : { ...paymentFields(place, FullInstallmentAmount, member), PaymentOption: 104, Installment };
}

function monthly(place: EnrolmentToPay, member: SignedInPerson): PlaceToPay {
  const dueMonths = (place.MonthlySession ?? []).filter(
    ({ AmountPayStatus }) => AmountPayStatus === 'Due',
  );
  return {
    SelectedSession: place,
    sessionDetails: dueMonths.map(({ Key, IsActive, AmountDue, PayByDate }) => ({
      ...paymentFields(place, AmountDue, member),
      PaymentOption: 101,
      IsActive,
      MonthlySessionKey: Key,
      PayByDate,
    })),
    SessionDetailsForMailPurpose: dueMonths.map(({ Key, Days }) => ({
      ...mailFields(place),
      StartTime: place.StartTime,
      Days,
      MonthlyKey: Key,
    })),
  };
}

/** A tap on a due date offers all due dates. A tap on a paid date lists all paid dates. */
function weekly(place: EnrolmentToPay, tapped: DateOfPlace, member: SignedInPerson): PlaceToPay {
  const isDue = tapped.AmountPayStatus === 'Due';
  const dates = (place.WeeklySession ?? []).filter((date) =>
    isDue
      ? isPayableDate(date)
      : date.AmountPayStatus === 'Paid' || (isPaidOrPending(date) && date.IsActive === true),
  );
  const total = moneyText(sumOf(dates.map(({ AmountDue }) => AmountDue)));
  const { Key: WeeklyKey, AmountPayStatus, TransactionNo } = tapped;
  const selected: EnrolmentToPay = { ...place, WeeklyKey, AmountPayStatus };
  return {
    SelectedSession: isDue
      ? { ...selected, AmountDue: total, AmountToShow: total }
      : { ...selected, TransactionNo },
    ...dateRows(place, dates, member),
  };
}

export function isPayableDate({ AmountPayStatus, IsPresent, IsActive }: DateOfPlace): boolean {
  return AmountPayStatus === 'Due' && IsPresent && IsActive === true;
}
