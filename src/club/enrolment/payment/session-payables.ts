import { notDueReason, type NotPayableReason, type Payable } from '../../payment/check/payable.ts';
import { paidBySubscriptionReason } from '../../session/paid-by-subscription.ts';
import {
  type CheckoutItem,
  chosenInstallments,
  type SelectedInstallment,
  withInstallments,
} from '../checkout/checkout-items.ts';
import { enrolmentPaths, type MemberSession } from '../enrolment-record.ts';
import { enrolmentKeysOf } from './session-payment-request.ts';

/** What a due pays: a place, or one month, date or installment of it. */
export interface SessionPayable extends Payable {
  readonly item: CheckoutItem;
  readonly installment?: SelectedInstallment;
}

/** Everything that a payment of the chosen dues pays. */
export function sessionPayables(items: readonly CheckoutItem[]): readonly SessionPayable[] {
  return items.filter(({ IsSelected }) => IsSelected).flatMap(payablesOf);
}

function payablesOf(item: CheckoutItem): readonly SessionPayable[] {
  const { SessionName, MemberName } = item;
  const copies = enrolmentPaths(enrolmentKeysOf(item));
  // Members of schools and camps can book weekly dates, too. Their own copies lie elsewhere.
  const path = item.PaymentOption === 102 ? copies.session : copies.member;
  const payable = (what?: string, part?: string, installment?: SelectedInstallment) => {
    const course = [SessionName, what].filter(Boolean).join(', ');
    return {
      item,
      installment,
      path,
      part,
      name: MemberName ? `${course} (${MemberName})` : course,
    };
  };
  switch (item.PaymentOption) {
    case 101:
      return [
        {
          ...payable(item.MonthlySessionKey, `MonthlySession/${item.MonthlySessionKey}`),
          notPayableReason: monthNotPayableReason,
        },
      ];
    case 102:
      return [payable(item.IndividualSession, `WeeklySession/${item.WeeklySessionKey}`)];
    case 104:
      return chosenInstallments(item).map((installment) =>
        payable(installment.InstallmentName, `Installment/${installment.Key}`, installment),
      );
    default:
      return [payable()];
  }
}

const monthNotPayableReason: NotPayableReason<MemberSession> = (month, place, payable) =>
  paidBySubscriptionReason(place) ?? notDueReason(month, place, payable);

/** For a place that is given together with the payment. */
export const alreadyBookedReason: NotPayableReason<MemberSession> = (_, place) =>
  place?.IsActive === true ? 'is already booked' : undefined;

/** The dues without what is closed. What is left costs what it costs by itself. */
export function itemsWithout(
  items: readonly CheckoutItem[],
  closed: readonly SessionPayable[],
): readonly CheckoutItem[] {
  return items.flatMap((item) => {
    const ofDue = closed.filter((payable) => payable.item === item);
    if (!ofDue.length) return [item];
    if (item.PaymentOption !== 104) return [];
    const Installment = item.Installment.map((installment) =>
      ofDue.some((payable) => payable.installment === installment)
        ? { ...installment, AmountPayStatus: 'Paid' as const }
        : installment,
    );
    return [withInstallments({ ...item, Installment }, ({ IsSelected }) => IsSelected === true)];
  });
}
