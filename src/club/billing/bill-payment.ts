import { computed, inject, Injectable, signal } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { PresentRecords } from '../../services/cloud/present-records.ts';
import type { Sent } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { EmailService } from '../../services/web/email-service.ts';
import { fullName } from '../member/full-name.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { storedText } from '../money/money.ts';
import type { CardDetails } from '../payment/card/card-details.ts';
import { ChargedPayment } from '../payment/charged-payment.ts';
import { orderNumber } from '../payment/request/order-number.ts';
import { whyPaid } from '../payment/look/payable.ts';
import { paymentMail, type Receipt, receiptAnswered } from '../payment/payment-mail.ts';
import { PaymentParties } from '../payment/payment-parties.ts';
import type { ActivityKeys, GatewayProperties } from '../payment/choice/payment-setup.ts';
import { RecordedPayment } from '../payment/recorded-payment.ts';
import {
  type SingleMode,
  singlePaymentRequest,
  type SinglePaymentRequest,
} from '../payment/request/single-payment-request.ts';
import { billPayable } from './bill-payable.ts';
import {
  billCharge,
  billLine,
  billPaid,
  type BillState,
  billStatePath,
} from './bill-payment-record.ts';
import type { OpenBill } from './bill-record.ts';

/** What a card is charged with, and by which account. */
export interface BillCharging {
  readonly account: GatewayProperties | undefined;
  readonly surcharge: string;
  readonly total: string;
}

/** The bill that a page pays, up to the fresh start page. The page provides it. */
@Injectable()
export class BillPayment {
  private readonly charged = inject(ChargedPayment);
  private readonly emails = inject(EmailService);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly records = inject(PresentRecords);
  private readonly recorded = inject(RecordedPayment);

  private readonly opened = signal<OpenBill | undefined>(undefined);
  readonly bill = this.opened.asReadonly();
  /** Whose ways to pay it takes. */
  readonly activity = computed<ActivityKeys | undefined>(() => {
    const bill = this.opened();
    return bill && { ...bill, ActivityKey: bill.ActivityKey ?? '' };
  });
  private readonly payables = computed(() => {
    const bill = this.opened();
    return bill && this.member ? [billPayable(bill, this.member)] : [];
  });
  /** Earlier payments of the bill beside which the member wants another one. */
  private readonly paidAgain = new Set<string | undefined>();

  /** Nothing is paid for a bill that doesn't say which one it is. */
  open(bill: Partial<OpenBill> | undefined): void {
    if (!bill?.Key || !bill.ParentClubKey || !this.member) return;
    this.opened.set(bill as OpenBill);
    this.parties.show(this.activity()!);
  }

  /**
   * Whether it is still to be paid. If not, the member has been told. The club may have set a bill back
   * to due that the app has seen paid: then the member decides, once for each payment.
   */
  isOpen(): Promise<boolean> {
    return this.overlays.during('Please wait', async () => {
      const bill = this.opened();
      if (!bill || !(await this.recorded.areOpen(this.payables()))) return false;
      const state = await this.records.readOne<BillState>(billStatePath(bill));
      if (state === undefined) return false;
      const payment = state?.PaymentInfo?.PaymentGatewayInfo.OrderNo;
      const reason = whyPaid({ AmountPayStatus: state?.IsPaid });
      if (!reason || this.paidAgain.has(payment)) return true;
      const question = `This bill ${reason}. Do you want to pay it again?`;
      const isMeant = await this.overlays.confirm('Pay again?', question);
      if (isMeant) this.paidAgain.add(payment);
      return isMeant;
    });
  }

  /** For a form: gives what is to be told to the member where the card doesn't pay. */
  async byCard(
    card: CardDetails,
    { account, surcharge, total }: BillCharging,
  ): Promise<Sent<never>> {
    const bill = this.opened();
    if (!bill) return false;
    const payer = bill.IsChild === true ? ` by ${fullName(this.parties.payer() ?? {})}` : '';
    const reference = this.parties.orderNumber();
    return this.charged.pay(card, {
      areOpen: () => this.isOpen(),
      paysFor: this.payables(),
      account,
      amount: total,
      description: `Bill Payment for ${bill.MemberName}${payer}`,
      orderNumber: reference,
      settles: [billPaid(bill, billCharge(bill, reference))],
      tell: () => {
        const receipt = { reference, method: 'Stripe', charges: surcharge, total, copyTo: '' };
        this.mailReceipt('SendPaymentMail', bill, receipt);
      },
    });
  }

  async offline(
    mode: SingleMode,
    success: { readonly text: string; readonly duration: number },
    message?: string,
  ): Promise<void> {
    const bill = this.opened();
    if (!bill) return;
    const request = singlePaymentRequest(mode, bill.TotalAmount, {
      kind: `Billing/${bill.TournamentKey || bill.Key}`,
      key: this.firebase.newKey(),
      OrderNo: orderNumber(bill.ParentClubKey, new Date()),
    });
    const { key: reference, record } = request;
    const withMessage: SinglePaymentRequest = { ...record, Comments: message || undefined };
    await this.recorded.offline({
      areOpen: () => this.isOpen(),
      request: { ...request, record: withMessage },
      settles: [billPaid(bill, record)],
      tell: () => {
        const receipt = { reference, method: mode, charges: '0.00', total: record.TotalAmount };
        this.mailReceipt('SendHolidayCampPaymentMail', bill, receipt);
      },
      success,
    });
  }

  private mailReceipt(
    action: string,
    bill: OpenBill,
    receipt: Omit<Receipt, 'parentClubKey' | 'dues' | 'discount' | 'lines'>,
  ): void {
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      ...receipt,
      parentClubKey: bill.ParentClubKey,
      dues: storedText(bill.TotalAmount),
      discount: '0',
      lines: [billLine(bill)],
    });
    void receiptAnswered(this.emails.send(action, mail));
  }
}
