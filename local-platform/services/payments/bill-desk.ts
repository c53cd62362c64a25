import type { BillPaymentRecord } from '../../../src/club/billing/bill-payment-record.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { fieldsOf } from '../fields.ts';

/** Milliseconds after which the desk looks at what the app has noted. A real one has more to do. */
export const DESK_DELAY_MS = 15_000;

/** Plays the club's desk: the bills are its own, and it alone changes them when they are paid. */
export function simulateBillDesk(database: RecordTree): void {
  database.onWrite((changed) => {
    const noted = changed.filter(([root, , , , bill]) => root === 'Bill' && bill);
    for (const path of new Set(noted.map((keys) => keys.slice(0, 5).join('/')))) {
      setTimeout(() => noteOnBill(database, path), DESK_DELAY_MS);
    }
  });
}

function noteOnBill(database: RecordTree, path: string): void {
  const { IsPaid, PaymentInfo } = fieldsOf(database.read(path)) as Partial<BillPaymentRecord>;
  if (!IsPaid || !PaymentInfo) return;
  const bills = `Billing/${PaymentInfo.ParentClubKey}/${PaymentInfo.ClubKey}`;
  for (const [member, issued] of Object.entries(fieldsOf(database.read(bills)))) {
    if (!(PaymentInfo.Key in fieldsOf(issued))) continue;
    database.merge(`${bills}/${member}/${PaymentInfo.Key}`, { IsPaid });
  }
}
