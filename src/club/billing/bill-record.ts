import { dateText } from '../../services/calendar/date-text.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import type { PersonKeys } from '../member/person-record.ts';
import type { Amount } from '../money/money.ts';
import type { PayStatus } from '../payment/amounts/payment-fields.ts';
import { type PaymentState, paymentState } from '../payment/amounts/payment-state.ts';

/** A bill for something that reception has sold to a member. */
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
  /** The parent, who gets the bills of their children. */
  ParentKey?: string;
  /** The activity whose payment methods apply. */
  ActivityKey?: string;
  /**
   * Its payment requests are stored under this key, or under the bill's own key if this is missing.
   */
  TournamentKey?: string;
}

/** A bill for the home screen and the billing pages. */
export interface OpenBill extends Billing {
  readonly Key: string;
  /** "05 Mar" */
  readonly Date: string;
  readonly ClubKey: string;
  readonly ParentClubKey: string;
}

/** As with places, a payment that the club hasn't verified yet counts as paid. */
export function billState({ IsPaid, TotalAmount }: Billing): PaymentState | undefined {
  return paymentState({ AmountPayStatus: IsPaid, AmountDue: TotalAmount });
}

export function billsPath({ parentClubKey, clubKey, memberKey }: PersonKeys): string {
  return `Billing/${parentClubKey}/${clubKey}/${memberKey}`;
}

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
