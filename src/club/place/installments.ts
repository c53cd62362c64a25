import {
  asMoney,
  difference,
  type Money,
  moneyText,
  splitInProportion,
  sumOf,
} from '../money/money.ts';
import { isPaidOrPending, type PaymentFields } from '../payment/amounts/payment-fields.ts';

/** One part of the price of a place, as far as all kinds of places need it. */
export interface PlaceInstallment extends PaymentFields {
  readonly Key: string;
  readonly IsActive?: boolean;
  readonly IsAvailable?: boolean;
}

type Status = Omit<PlaceInstallment, 'Key'>;

/** Whether the club has made the installment available. Includes paid ones. */
export function isAvailableInstallment({ IsActive, IsAvailable }: Status): boolean {
  return IsActive === true && IsAvailable === true;
}

/** Whether the member can pay the installment now. */
export function isDueInstallment(installment: Status): boolean {
  return isAvailableInstallment(installment) && installment.AmountPayStatus === 'Due';
}

/**
 * What the paid installments cost before any discount for paying early. Includes payments that the
 * club hasn't verified yet. Some old records only have the amount paid.
 */
export function feesOfPaidInstallments(installments: readonly PlaceInstallment[]): Money {
  return sumOf(
    installments
      .filter(isPaidOrPending)
      .map(({ TotalFeesAmount, AmountPaid }) => asMoney(TotalFeesAmount) ?? AmountPaid),
  );
}

/**
 * Spreads a new price over the unpaid installments. This includes those that the club hasn't made
 * available yet.
 */
export function amendedInstallments(
  installments: readonly PlaceInstallment[],
  price: string,
): { readonly Key: string; readonly AmountDue: string }[] {
  const unpaid = installments.filter((one) => one.IsActive === true && !isPaidOrPending(one));
  const amounts = splitInProportion(
    unpaid.map(({ AmountDue }) => AmountDue),
    difference(price, feesOfPaidInstallments(installments)),
  );
  return unpaid.map(({ Key }, index) => ({ Key, AmountDue: moneyText(amounts[index]!) }));
}
