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

/** One thing that an item pays for: a place, or one of its months, dates or installments. */
export interface SessionPayable extends Payable {
  readonly item: CheckoutItem;
  readonly installment?: SelectedInstallment;
}

/** Everything that the selected items pay for. */
export function sessionPayables(items: readonly CheckoutItem[]): readonly SessionPayable[] {
  return items.filter(({ IsSelected }) => IsSelected).flatMap(payablesOf);
}

function payablesOf(item: CheckoutItem): readonly SessionPayable[] {
  const { SessionName, MemberName } = item;
  const copies = enrolmentPaths(enrolmentKeysOf(item));
  // School and camp members can book weekly dates too. Their own copies are at another path.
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

/** For a place that is booked by its payment. */
export const alreadyBookedReason: NotPayableReason<MemberSession> = (_, place) =>
  place?.IsActive === true ? 'is already booked' : undefined;

/** Removes what can't be paid. If only some installments remain, they cost their own prices. */
export function itemsWithout(
  items: readonly CheckoutItem[],
  notPayable: readonly SessionPayable[],
): readonly CheckoutItem[] {
  return items.flatMap((item) => {
    const ofItem = notPayable.filter((payable) => payable.item === item);
    if (!ofItem.length) return [item];
    if (item.PaymentOption !== 104) return [];
    const Installment = item.Installment.map((installment) =>
      ofItem.some((payable) => payable.installment === installment)
        ? { ...installment, AmountPayStatus: 'Paid' as const }
        : installment,
    );
    return [withInstallments({ ...item, Installment }, ({ IsSelected }) => IsSelected === true)];
  });
}
