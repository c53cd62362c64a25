/*
 * Turns a stored session request into an invoice. The club, the payer and the totals apply to the
 * whole request, while the items are grouped by place into lines.
 */
import { amountsOf } from '../../../src/club/enrolment/receipt/item-amounts.ts';
import { moneyText, sumOf } from '../../../src/club/money/money.ts';
import type { RecordTree } from '../../database/record-tree.ts';
import { contactOf, memberName } from '../people.ts';
import type { Invoice, InvoiceLine } from './payment-handler.ts';
import type { PaidItem, StoredSessionRequest } from './session-request.ts';

export function sessionInvoice(
  database: RecordTree,
  { record, items }: StoredSessionRequest,
): Invoice {
  // The cast is sound because `getPaymentRequest` doesn't return requests without items. The first
  // item decides the club and payer for all of them.
  const [{ ParentClubKey, MemberKey, ParentMemberKey }] = items as [PaidItem];
  return {
    parentClub: ParentClubKey,
    payer: contactOf(database, ParentClubKey, ParentMemberKey || MemberKey),
    orderNumber: record.OrderNo ?? '',
    lines: linesOf(database, items),
    charge: record.ExtraCharge ?? '0.00',
    total: record.TotalAmount,
  };
}

/** Puts several months of one place on one line. */
function linesOf(database: RecordTree, items: readonly PaidItem[]): InvoiceLine[] {
  const ofPlace = ({ SessionKey, MemberKey }: PaidItem) =>
    items.filter((item) => item.SessionKey === SessionKey && item.MemberKey === MemberKey);
  // Each item is swapped for its whole group, and a group stays only at the position of its first
  // item. With items A1, B1, A2, the groups are [A1, A2], [B1], [A1, A2]; the third goes because
  // it starts with A1, not A2.
  return items
    .map(ofPlace)
    .filter(([first], index) => first === items[index])
    .map((paid) => {
      const { SessionName, ParentClubKey, MemberKey } = paid[0]!;
      const parts = paid.flatMap(partsOf).join(', ');
      return {
        description: parts ? `${SessionName} (${parts})` : SessionName,
        forMember: memberName(database, ParentClubKey, MemberKey),
        amount: moneyText(sumOf(paid.flatMap(amountsOf))),
      };
    });
}

/**
 * A month takes precedence over installments. With neither, the list is empty and the line shows
 * just the session name.
 */
function partsOf({ MonthlySessionKey, Installment = {} }: PaidItem) {
  const installments = Object.values(Installment).map(({ InstallmentName }) => InstallmentName);
  return MonthlySessionKey ?? installments;
}
