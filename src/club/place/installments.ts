import { difference, type Money, moneyText, splitInProportion, sumOf } from '../money/money.ts';
import { isPaidOrPending, type PaymentFields } from '../payment/amounts/payment-fields.ts';

/** One part of the price of a place, as far as all kinds of places need it. */
export interface PlaceInstallment extends PaymentFields {
  readonly Key: string;
  readonly IsActive?: boolean;
  readonly IsAvailable?: boolean;
}

type Status = Omit<PlaceInstallment, 'Key'>;

export function isOpenInstallment({ IsActive, IsAvailable }: Status): boolean {
  return IsActive === true && IsAvailable === true;
}

/** Whether the member can pay the installment now. */
export function isDueInstallment(installment: Status): boolean {
  return isOpenInstallment(installment) && installment.AmountPayStatus === 'Due';
}

/** Includes payments that the club hasn't verified yet. */
export function paidInInstallments(installments: readonly PlaceInstallment[]): Money {
  return sumOf(installments.filter(isPaidOrPending).map(({ AmountPaid }) => AmountPaid));
}

/** Spreads a new price over the installments that are still to be paid. */
export function amendedInstallments(
  installments: readonly PlaceInstallment[],
  price: string,
): { readonly Key: string; readonly AmountDue: string }[] {
  const due = installments.filter(isDueInstallment);
  const unpaid = difference(price, paidInInstallments(installments));
  const amounts = splitInProportion(
    due.map(({ AmountDue }) => AmountDue),
    unpaid,
  );
  return due.map(({ Key }, index) => ({ Key, AmountDue: moneyText(amounts[index]!) }));
}
