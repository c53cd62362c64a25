/*
 * Builds the payment part of a session record for four ways of charging, told apart by
 * `PaymentOption`: 100 for a term fee, 101 for monthly fees, 102 for single dates and 104 for
 * installments. Each function turns prices, given as a member and a non-member amount, into the
 * fields of its plan. The term and installment plans share the fields that tie a session to its
 * term. `satisfies` checks the field names against the session type and still leaves callers the
 * exact type of each plan.
 */
import { moneyText, sumOf } from '../../../src/club/money/money.ts';
import type { Session } from '../../../src/club/session/session-record.ts';
import type { WeeklyDiscount } from '../../services/sessions/weekly-discounts.ts';
import { daysFrom, isoDate } from '../days.ts';
import { listOf, type Stored } from '../records.ts';
import type { Dates, Price } from './demo-session.ts';

/**
 * Can stand in for plain dates too, so one object can give a session both its dates and its term.
 */
export interface Term extends Dates {
  readonly key: string;
  readonly name: string;
  readonly payBy: Date;
}

type SessionPlan = Stored<Partial<Session>>;

/** One fee for the whole term. */
export function byTerm(term: Term, [member, nonMember]: Price) {
  return {
    PaymentOption: 100,
    ...inTerm(term),
    PayByDate: isoDate(term.payBy),
    SessionFee: member,
    SessionFeeForNonMember: nonMember,
  } satisfies SessionPlan;
}

/** A monthly fee that depends on the number of days a week. The first price is for one day. */
export function byMonth(dueDay: number, prices: readonly Price[]) {
  // The position in the list decides the field names: the second price fills
  // `AmountForTwoDayPerWeekForMember` and its non-member twin. There are names for three prices at
  // most.
  const fields = prices.map(([member, nonMember], index) => {
    const days = ['One', 'Two', 'Three'][index];
    return {
      [`AmountFor${days}DayPerWeekForMember`]: member,
      [`AmountFor${days}DayPerWeekForNonMember`]: nonMember,
      [`Stripe_${days}DayMemberPlanId`]: `plan_member_${index + 1}`,
      [`Stripe_${days}DayNonMemberPlanId`]: `plan_nonmember_${index + 1}`,
    };
  });
  // `PayByDate` is a day number here, while a term plan stores a full date in the same field.
  return {
    PaymentOption: 101,
    IsTerm: false,
    PayByDate: dueDay,
    ...(Object.assign({}, ...fields) as Record<string, string>),
    Stripe_ProductId: 'product_monthly',
    FreeSesionIntermsOfMonth: 0,
    NoOfMonthMustPay: 1,
    // For paying at least 3, 6 and 12 months at once.
    Discount: listOf('Discount', [
      { DiscountCode: '100', AbsoluteValue: '5.00', PercentageValue: '5' },
      { DiscountCode: '101', AbsoluteValue: '20.00', PercentageValue: '10' },
      { DiscountCode: '102', AbsoluteValue: '60.00', PercentageValue: '15' },
    ]),
  } satisfies SessionPlan;
}

/** A fee for each date, which members book one by one. */
export function byWeek([member, nonMember]: Price, places: number) {
  // The fee is per date, so there is no total and no `PayByDate`. `Capacity` is stored as text.
  return {
    PaymentOption: 102,
    IsTerm: false,
    FeesPerDayForMember: member,
    FeesPerDayForNonMember: nonMember,
    IsPaid: true,
    AdvSessionsBooking: 'No Limit',
    AdvanceVisibleSes: 'All',
    ApplyCapacityRestriction: true,
    Capacity: String(places),
    MinSesToBook: '1',
    isApproveFirstBook: false,
    IsAllowPaylater: true,
    PaymentTerms: 'Cancel at least a day before and you pay nothing.',
    IsDiscountAvailable: true,
    IsAdvBookAvailable: true,
    // Taken off each date if the member pays for at least `NoOfSessions` dates at once.
    Discount: listOf('Discount', [
      {
        DiscountName: 'Advance booking',
        NoOfSessions: '2',
        AbsoluteValue: '0.50',
        IsActive: true,
      } satisfies WeeklyDiscount,
    ]),
    IsAllowBACSPayment: true,
    IsAllowCashPayment: true,
    IsAllowFeeAmendment: false,
  } satisfies SessionPlan;
}

/** The fee for a term in equal parts, each with its own due date. */
export function byInstallments(term: Term, count: number, [member, nonMember]: Price) {
  const parts = Array.from({ length: count }, (_, index) => {
    // Parts fall due 28 days apart, starting on the term's own pay-by date. Three parts are due 0,
    // 28 and 56 days after it, and each early payment date is 7 days before its part is due.
    const due = daysFrom(term.payBy, index * 28);
    return {
      InstallmentName: `Installment ${index + 1}`,
      InstallmentDate: isoDate(due),
      EarlyPaymentDate: isoDate(daysFrom(due, -7)),
      InstallmentAmountForMember: member,
      InstallmentAmountForNonMember: nonMember,
      IsActive: true,
      Comments: '',
    };
  });
  // Adds the amount once for each part, so three parts of 60.00 make 180.00. The full fee
  // therefore follows from `count` and can't drift from the parts.
  const whole = (amount: string) => moneyText(sumOf(parts.map(() => amount)));
  return {
    PaymentOption: 104,
    ...inTerm(term),
    Installment: listOf('Installment', parts),
    InstallmentAmountForMember: member,
    InstallmentAmountForNonMember: nonMember,
    FullInstallmentAmountForMember: whole(member),
    FullInstallmentAmountForNonMember: whole(nonMember),
    SessionFee: whole(member),
    SessionFeeForNonMember: whole(nonMember),
  } satisfies SessionPlan;
}

/**
 * The same key is stored in `TermKey` and used for the entry in `Term`, so the name can be found
 * from the key.
 */
function inTerm({ key, name }: Term) {
  return { IsTerm: true, TermKey: key, Term: { [key]: { TermName: name } } };
}
