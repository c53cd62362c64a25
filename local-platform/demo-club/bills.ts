import { tennis } from './activities.ts';
import { daysFrom, dayText } from './days.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

const { parentClub, riverside, sam, mia } = demoKeys;

/** What the desk has sold to the main parent: one bill to pay, one being checked and one paid. */
export function bills(today: Date): DemoRecords {
  const bill = (name: string, what: string, amount: string, isPaid: string, daysAgo: number) => ({
    MemberName: name,
    SelectedBillType: what,
    BillAmount: amount,
    Quantity: '1',
    TotalAmount: amount,
    BillDate: dayText(daysFrom(today, -daysAgo)),
    IsPaid: isPaid,
    IsActive: true,
    IsChild: false,
    ActivityKey: tennis.key,
  });
  return {
    [`Billing/${parentClub}/${riverside}/${sam}`]: listOf('Bill', [
      {
        ...bill('Mia Hartley', 'Racket restringing', '18.00', 'Due', 2),
        IsChild: true,
        MemberKey: mia,
        ParentKey: sam,
      },
      bill('Sam Hartley', 'Tennis balls', '9.50', 'Pending Verification', 6),
      bill('Sam Hartley', 'Club shirt', '24.00', 'Paid', 40),
    ]),
  };
}
