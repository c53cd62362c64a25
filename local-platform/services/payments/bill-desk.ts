import type { BillPaymentRecord } from '../../../src/club/billing/bill-payment-record.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf } from '../fields.ts';

/** Milliseconds until the club's office checks a payment. A real office takes longer. */
export const DESK_DELAY_MS = 15_000;

/** Simulates the club's office, which updates the bills. The app only records payments. */
export function simulateBillDesk(database: RecordTree): void {
  database.onWrite((changed) => {
    const recorded = changed.filter(([root, , , , bill]) => root === 'Bill' && bill);
    for (const path of new Set(recorded.map((keys) => keys.slice(0, 5).join('/')))) {
      setTimeout(() => updateBill(database, path), DESK_DELAY_MS);
    }
  });
}

function updateBill(database: RecordTree, path: string): void {
  const { IsPaid, PaymentInfo } = database.read<Partial<BillPaymentRecord>>(path) ?? {};
  if (!IsPaid || !PaymentInfo) return;
  const bills = `Billing/${PaymentInfo.ParentClubKey}/${PaymentInfo.ClubKey}`;
  for (const [member, issued] of Object.entries(fieldsOf(database.read(bills)))) {
    if (!(PaymentInfo.Key in fieldsOf(issued))) continue;
    database.merge(`${bills}/${member}/${PaymentInfo.Key}`, { IsPaid });
  }
}
