/*
 * Builds the flat list of session payments for a family, reading the database without changing it.
 * The stored places of each person go through paidParts, which gives either one entry with the
 * paid months or separate entries for installments, dates or the whole place. Whatever isn't paid
 * is dropped there, and payment turns the stored amounts and date into text. The person's name is
 * joined to each entry last.
 */
import type { MemberSession } from '../../src/club/enrolment/enrolment-record.ts';
import { moneyText, sumOf } from '../../src/club/money/money.ts';
import type { PaymentFields } from '../../src/club/payment/amounts/payment-fields.ts';
import { calendarDay } from '../../src/services/calendar/calendar-day.ts';
import type { PaidMonth, PaidSession } from '../../src/services/web/node-service.ts';
import type { RecordTree } from '../database/record-tree.ts';
import { fieldsOf, textOf } from './fields.ts';
import { familyRecordsOf } from './people.ts';

/** What the member and their children have paid for sessions. */
export function paidSessions(
  database: RecordTree,
  parentClub: string,
  member: string,
): PaidSession[] {
  return familyRecordsOf(database, parentClub, member).flatMap((person) =>
    Object.values(person.Session ?? {}).flatMap((place) =>
      paidParts(place as MemberSession).map((paid) => ({
        FirstName: textOf(person.FirstName),
        LastName: textOf(person.LastName),
        ...paid,
      })),
    ),
  );
}

/**
 * A monthly session is one entry with all its months. Each installment or date has its own entry.
 */
function paidParts(place: MemberSession): PaidSession[] {
  const { ClubKey, SessionName, CoachName, Days, StartTime } = place;
  const session = { ClubKey, SessionName, CoachName };
  const times = { Days, StartTime };
  // A place with monthly records returns from this branch even when none of them is paid, so its
  // own status isn't looked at.
  if (place.MonthlySession) {
    // The month's own Days come after the spread of times and so replace those of the place.
    const MonthsPaidFor = Object.values(place.MonthlySession)
      .filter(isPaid)
      .map((month) => ({
        ...payment(month),
        ...times,
        Days: month.Days,
        MonthPaidFor: month.Month,
        MonthNeedtoPay: month.Month,
      }));
    return MonthsPaidFor.length ? [{ ...session, isMonthlySes: true, MonthsPaidFor }] : [];
  }
  const parts: { readonly dues: PaymentFields; readonly Term: string }[] = [
    ...Object.values(place.Installment ?? {}).map((dues) => ({
      dues,
      Term: dues.InstallmentName ?? '',
    })),
    ...Object.values(place.WeeklySession ?? {}).map((dues) => ({ dues, Term: dues.SessionDate })),
  ];
  // Without installments and dates, the place itself holds the payment fields and counts as one
  // part called Term.
  return (parts.length ? parts : [{ dues: place, Term: 'Term' }])
    .filter(({ dues }) => isPaid(dues))
    .map(({ dues, Term }) => ({ ...session, ...times, ...payment(dues), Term }));
}

function isPaid({ AmountPayStatus }: PaymentFields): boolean {
  return AmountPayStatus === 'Paid';
}

function payment(dues: PaymentFields): PaidMonth {
  const { AmountPaid, PaidBy, TransactionDate } = dues;
  const discount = textOf(fieldsOf(dues)['DiscountAmount']);
  // The full fee is what was paid plus the discount: 18.00 paid with a discount of 2.00 gives
  // 20.00.
  return {
    TransactionDate: calendarDay(TransactionDate ?? ''),
    PaidBy,
    AmountPaid: moneyText(AmountPaid) ?? '0.00',
    TotalFeesAmount: moneyText(sumOf([AmountPaid, discount])),
  };
}
