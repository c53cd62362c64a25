import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import { totalText } from '../../money/money.ts';
import { isPaidOrPending } from '../../payment/dues/dues.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { DateOfPlace, EnrolmentRow } from '../enrolment-rows.ts';
import type { MailRow, PaymentRow } from './payment-rows.ts';
import { dateRows, mailFields, paymentFields } from './place-rows.ts';

/** What the pages behind a tapped place take. */
export interface PlaceToPay {
  readonly SelectedSession: EnrolmentToPay;
  /** What can be paid together with it. */
  readonly sessionDetails: readonly PaymentRow[];
  /** For the sibling discount: what the family has still open. */
  readonly AllSession?: readonly EnrolmentToPay[];
  /** One for each payment row. */
  readonly SessionDetailsForMailPurpose: readonly MailRow[];
}

export interface EnrolmentToPay extends EnrolmentRow {
  readonly UserName: string;
  /** The signed-in member, on the places of the others. */
  readonly ParentMemberKey?: string;
  /** The tapped date of a weekly place. */
  readonly WeeklyKey?: string;
  readonly AmountToShow?: string;
}

/** The places of one kind that are paid together: those at a venue, or all of the activity. */
type PaymentReach = 'venue' | 'activity';

/**
 * Gathers the payment of a place that the member has tapped, and of a weekly one's date. It leaves
 * the listed places alone: the payment pages write into the rows that they get. No value for a place
 * whose way of payment the app doesn't know.
 */
export function placeToPay(
  tapped: EnrolmentRow,
  date: DateOfPlace | undefined,
  listed: readonly EnrolmentRow[],
  member: SignedInPerson,
  reach: PaymentReach = 'venue',
): PlaceToPay | undefined {
  const place = rowToPay(tapped, member);
  switch (paymentKind(place)) {
    case 'term':
    case 'installments': {
      const others = listed.map((other) => (other === tapped ? place : rowToPay(other, member)));
      return withOthers(place, others, member, reach);
    }
    case 'monthly':
      return monthly(place, member);
    case 'weekly':
      return date && weekly(place, date, member);
    default:
      return undefined;
  }
}

/** With the tapped place's own due chosen: the others are offered beside it. */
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
    ...(!isOwn && { ParentMemberKey: member.memberKey }),
  };
}

/** A term or installment place is paid together with the family's others of its activity. */
function withOthers(
  place: EnrolmentToPay,
  places: readonly EnrolmentToPay[],
  member: SignedInPerson,
  reach: PaymentReach,
): PlaceToPay {
  const kind = paymentKind(place);
  // A child's place joins all that are paid by term, also those without an option in their record.
  const joins = (other: EnrolmentToPay) =>
    reach === 'activity' ||
    place.IsChild === true ||
    `${other.PaymentOption}` === `${place.PaymentOption}`;
  const isDue = ({ AmountPayStatus, ShowPaymentButton }: EnrolmentToPay) =>
    kind === 'term' ? AmountPayStatus === 'Due' : ShowPaymentButton === true;
  const dues = places.filter(
    (other) =>
      other.ActivityKey === place.ActivityKey &&
      (reach === 'activity' || other.ClubKey === place.ClubKey) &&
      paymentKind(other) === kind &&
      isDue(other) &&
      joins(other),
  );
  const isOpen = (other: EnrolmentToPay) => {
    if (other.ParentMemberKey) return !other.AmountPayStatus || isDue(other);
    return kind === 'term' ? !other.AmountPayStatus : isDue(other);
  };
  return {
    SelectedSession: place,
    sessionDetails: dues.map((due) => wholeRow(due, member)),
    AllSession: places.filter((other) => isOpen(other) && joins(other)),
    SessionDetailsForMailPurpose: dues,
  };
}

function wholeRow(place: EnrolmentToPay, member: SignedInPerson): PaymentRow {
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
  const dues = (place.MonthlySession ?? []).filter(
    ({ AmountPayStatus }) => AmountPayStatus === 'Due',
  );
  return {
    SelectedSession: place,
    sessionDetails: dues.map(({ Key, IsActive, AmountDue, PayByDate }) => ({
      ...paymentFields(place, AmountDue, member),
      PaymentOption: 101,
      IsActive,
      MonthlySessionKey: Key,
      PayByDate,
    })),
    SessionDetailsForMailPurpose: dues.map(({ Key, Days }) => ({
      ...mailFields(place),
      StartTime: place.StartTime,
      Days,
      MonthlyKey: Key,
    })),
  };
}

/** Of a due date all that are due are paid; of a paid one all payments show. */
function weekly(place: EnrolmentToPay, tapped: DateOfPlace, member: SignedInPerson): PlaceToPay {
  const isDue = tapped.AmountPayStatus === 'Due';
  const dates = (place.WeeklySession ?? []).filter((date) =>
    isDue
      ? isPayableDate(date)
      : date.AmountPayStatus === 'Paid' || (isPaidOrPending(date) && date.IsActive === true),
  );
  const total = totalText(dates.map(({ AmountDue }) => AmountDue));
  return {
    SelectedSession: {
      ...place,
      WeeklyKey: tapped.Key,
      AmountPayStatus: tapped.AmountPayStatus,
      ...(isDue
        ? { AmountDue: total, AmountToShow: total }
        : { TransactionNo: tapped.TransactionNo }),
    },
    ...dateRows(place, dates, member),
  };
}

/** Whether a date of a weekly place can be paid. */
export function isPayableDate({ AmountPayStatus, IsPresent, IsActive }: DateOfPlace): boolean {
  return AmountPayStatus === 'Due' && IsPresent && IsActive === true;
}
