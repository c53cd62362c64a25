import { dateText } from '../../services/calendar/date-text.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { PayStatus } from '../payment/dues/dues.ts';
import { type PaymentState, paymentState } from '../payment/dues/payment-state.ts';

/** What the club's desk has sold to a member. */
export interface Billing {
  MemberName: string;
  SelectedBillType: string;
  BillDate: string;
  BillAmount: Amount;
  Quantity?: number | string;
  TotalAmount: Amount;
  IsPaid: PayStatus;
  IsActive?: boolean;
  IsChild?: boolean;
  /** The parent, who has the bills of the children. */
  ParentKey?: string;
  /** Whose ways to pay it takes. */
  ActivityKey?: string;
  /** Under which its payment requests lie. */
  TournamentKey?: string;
}

/** A bill as the home screen lists it and the bill pages take it. */
export interface OpenBill extends Billing {
  readonly Key: string;
  /** "05 Mar" */
  readonly Date: string;
  readonly ClubKey: string;
  readonly ParentClubKey: string;
}

/** How the bill stands; like a place, one whose payment the club has still to check counts as paid. */
export function billState({ IsPaid, TotalAmount }: Billing): PaymentState | undefined {
  return paymentState({ AmountPayStatus: IsPaid, AmountDue: TotalAmount });
}

export function billsPath({ parentClubKey, clubKey, memberKey }: PersonKeys): string {
  return `Billing/${parentClubKey}/${clubKey}/${memberKey}`;
}

/** The bill as it travels from the home screen to its payment. */
export function toOpenBill({ $key, ...bill }: WithKey<Billing>, member: PersonKeys): OpenBill {
  return {
    ...bill,
    MemberName: asText(bill.MemberName),
    SelectedBillType: asText(bill.SelectedBillType),
    Key: $key,
    Date: dateText(bill.BillDate, 'DD MMM') ?? '',
    ClubKey: member.clubKey,
    ParentClubKey: member.parentClubKey,
  };
}
