/*
 * Describes a bill in the form that the payment check works with: the path of its record, a name,
 * a price and a rule for refusal. The shown price is the one the page already holds, while
 * `current` and the rule are functions that take a record, so the same description also fits a
 * newer copy of the bill.
 */
import { withDetail } from '../../services/texts/joined-texts.ts';
import type { PersonKeys } from '../member/person-record.ts';
import {
  closed,
  notDueReason,
  type NotPayableReason,
  type Payable,
} from '../payment/check/payable.ts';
import { type Billing, billsPath, type OpenBill } from './bill-record.ts';

/**
 * Checks the club's own record of the bill. The app records payments elsewhere, see
 * `billPaymentPath`.
 */
export function billPayable(bill: OpenBill, member: PersonKeys): Payable {
  return {
    path: `${billsPath(member)}/${bill.Key}`,
    name: withDetail(bill.SelectedBillType, bill.MemberName),
    price: { shown: bill.TotalAmount, current: (record: Billing) => record.TotalAmount },
    notPayableReason: billNotPayableReason,
  };
}

const billNotPayableReason: NotPayableReason<Billing> = (_part, bill, payable) => {
  const cancelled = closed('no longer needs paying');
  // A missing bill and one without `IsActive` end here too, not only those set to false.
  if (bill?.IsActive !== true) return cancelled;
  // `notDueReason` takes the status as `AmountPayStatus`, but a bill keeps it in `IsPaid`.
  const paymentFields = { AmountPayStatus: bill.IsPaid };
  return (
    notDueReason(paymentFields, bill, payable) ?? (bill.IsPaid === 'Due' ? undefined : cancelled)
  );
};
