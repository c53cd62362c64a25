import type { PersonKeys } from '../member/person-record.ts';
import { notDueReason, type NotPayableReason, type Payable } from '../payment/check/payable.ts';
import { type Billing, billsPath, type OpenBill } from './bill-record.ts';

/** The club's own record of the bill. Its payment by the app is noted elsewhere. */
export function billPayable(bill: OpenBill, member: PersonKeys): Payable {
  return {
    path: `${billsPath(member)}/${bill.Key}`,
    name: `${bill.SelectedBillType} (${bill.MemberName})`,
    owed: bill.TotalAmount,
    notPayableReason: billNotPayableReason,
  };
}

const billNotPayableReason: NotPayableReason<Billing> = (_part, bill, payable) => {
  const withdrawn = 'no longer needs paying';
  if (bill?.IsActive !== true) return withdrawn;
  const dues = { AmountPayStatus: bill.IsPaid, AmountDue: bill.TotalAmount };
  return notDueReason(dues, bill, payable) ?? (bill.IsPaid === 'Due' ? undefined : withdrawn);
};
