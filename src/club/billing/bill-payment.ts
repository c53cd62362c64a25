import { computed, inject, Injectable, signal } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { EmailService } from '../../services/web/email-service.ts';
import { fullName } from '../member/full-name.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { normalisedAmount } from '../money/money.ts';
import { AppRecordedPayment } from '../payment/app-recorded-payment.ts';
import type { CardDetails } from '../payment/card/card-details.ts';
import { alreadyPaidReason } from '../payment/check/payable.ts';
import { DirectCardPayment } from '../payment/direct-card-payment.ts';
import type { ActivityKeys, GatewayProperties } from '../payment/method/payment-setup.ts';
import { paymentMail, type Receipt, waitForReceiptMail } from '../payment/payment-mail.ts';
import { PaymentParties } from '../payment/payment-parties.ts';
import { freeRequestFields } from '../payment/request/payment-request.ts';
import { orderNumber } from '../payment/request/order-number.ts';
import {
  type CashOrTransfer,
  singlePaymentRequest,
  type SinglePaymentRequest,
} from '../payment/request/single-payment-request.ts';
import { billPayable } from './bill-payable.ts';
import {
  billCharge,
  billLine,
  billPaidMerge,
  billPaymentPath,
  type BillPaymentRecord,
  billRequestKind,
} from './bill-payment-record.ts';
import type { OpenBill } from './bill-record.ts';

/** The amounts of a card payment, and the account that charges the card. */
export interface BillCardCharge {
  readonly account: GatewayProperties | undefined;
  readonly surcharge: string;
  readonly total: string;
}

/** Pays a bill, then reloads the start page. Provide this service in the page. */
@Injectable()
export class BillPayment {
  private readonly cardPayment = inject(DirectCardPayment);
  private readonly emails = inject(EmailService);
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly records = inject(FreshRecords);
  private readonly recorded = inject(AppRecordedPayment);

  private readonly initialBill = signal<OpenBill | undefined>(undefined);
  readonly bill = this.initialBill.asReadonly();
  /** The activity whose payment methods apply. */
  readonly activity = computed<ActivityKeys | undefined>(() => {
    const bill = this.initialBill();
    return bill && { ...bill, ActivityKey: bill.ActivityKey ?? '' };
  });
  private readonly payables = computed(() => {
    const bill = this.initialBill();
    return bill && this.member ? [billPayable(bill, this.member)] : [];
  });
  /** Order numbers of earlier payments. The member has confirmed that they want to pay again. */
  readonly confirmedRepeats = new Set<string | undefined>();
  /** The order number of the payment that was in the records at the last check. */
  private earlierOrder?: string;

  /**
   * Ignores a bill without its keys. The page then shows that there's nothing to pay. Pass what the
   * member has confirmed on the previous page, so that this one doesn't ask again.
   */
  setBill(
    bill: Partial<OpenBill> | undefined,
    confirmedRepeats: Iterable<string | undefined> = [],
  ): void {
    if (!bill?.Key || !bill.ParentClubKey || !this.member) return;
    this.initialBill.set(bill as OpenBill);
    for (const order of confirmedRepeats) this.confirmedRepeats.add(order);
    this.parties.setActivity(this.activity()!);
  }

  /**
   * Checks that the bill can still be paid, and otherwise tells the member. The club can set a bill
   * back to due although the app has recorded a payment. The member then decides whether to pay
   * again, once for each payment.
   */
  isStillPayable(): Promise<boolean> {
    return this.overlays.withLoader('Please wait', async () => {
      const bill = this.initialBill();
      if (!bill || !(await this.recorded.areStillPayable(this.payables()))) return false;
      const records = await this.records.read<BillPaymentRecord>([billPaymentPath(bill)]);
      if (!records) return false;
      const [recorded] = records;
      const earlierOrder = recorded?.PaymentInfo?.PaymentGatewayInfo.OrderNo;
      this.earlierOrder = earlierOrder;
      const reason = alreadyPaidReason({ AmountPayStatus: recorded?.IsPaid });
      if (!reason || this.confirmedRepeats.has(earlierOrder)) return true;
      const question = `This bill ${reason.text}. Do you want to pay it again?`;
      const isSure = await this.overlays.confirm('Pay again?', question);
      if (isSure) this.confirmedRepeats.add(earlierOrder);
      return isSure;
    });
  }

  /** "sent" means that the card was charged. */
  async byCard(
    card: CardDetails,
    { account, surcharge, total }: BillCardCharge,
  ): Promise<SubmitResult> {
    const bill = this.initialBill();
    if (!bill) return stopped;
    const payer = bill.IsChild === true ? ` by ${fullName(this.parties.payer() ?? {})}` : '';
    const reference = this.parties.orderNumber();
    return this.cardPayment.pay(card, {
      areStillPayable: () => this.isStillPayable(),
      paysFor: this.payables(),
      account,
      amount: total,
      description: `Bill Payment for ${bill.MemberName}${payer}`,
      orderNumber: reference,
      notRecordedReason: () => this.paidTwiceText(bill, reference),
      paidMerges: [billPaidMerge(bill, billCharge(bill, reference))],
      sendReceipt: () => {
        const receipt = { reference, method: 'Stripe', charges: surcharge, total, copyTo: '' };
        this.mailReceipt('SendPaymentMail', bill, receipt);
      },
    });
  }

  /**
   * Another phone can pay by card during the charge, or while this one is offline after it. The club
   * needs the record of that payment, so this one must not replace it.
   */
  private async paidTwiceText(bill: OpenBill, reference: string): Promise<string | undefined> {
    const records = await this.records.readWhenOnline<BillPaymentRecord>([billPaymentPath(bill)]);
    const payment = records?.[0]?.PaymentInfo?.PaymentGatewayInfo;
    return payment?.PaymentMode === 'Stripe' && payment.OrderNo !== this.earlierOrder
      ? `This bill was paid twice. Please ask the club for your money back. Order number: ${reference}`
      : undefined;
  }

  /** For a bill that costs nothing. */
  async free(): Promise<void> {
    const bill = this.initialBill();
    if (!bill) return;
    const key = this.firebase.newKey();
    const fields = freeRequestFields(this.parties.orderNumber());
    const record = { ...fields, IsPaid: true, TransactionNo: key };
    await this.recorded.free({
      areStillPayable: () => this.isStillPayable(),
      request: { kind: billRequestKind(bill), key, record },
      paidMerges: [billPaidMerge(bill, record)],
      success: { text: 'Your bill is paid. There was nothing to pay.', duration: 3000 },
    });
  }

  async offline(
    mode: CashOrTransfer,
    success: { readonly text: string; readonly duration: number },
    message?: string,
  ): Promise<SubmitResult> {
    const bill = this.initialBill();
    if (!bill) return stopped;
    const request = singlePaymentRequest(mode, bill.TotalAmount, {
      kind: billRequestKind(bill),
      key: this.firebase.newKey(),
      OrderNo: orderNumber(bill.ParentClubKey, new Date()),
    });
    const { key: reference, record } = request;
    const withMessage: SinglePaymentRequest = { ...record, Comments: message || undefined };
    return this.recorded.offline({
      areStillPayable: () => this.isStillPayable(),
      request: { ...request, record: withMessage },
      paidMerges: [billPaidMerge(bill, record)],
      notify: () => {
        const receipt = { reference, method: mode, charges: '0.00', total: record.TotalAmount };
        this.mailReceipt('SendHolidayCampPaymentMail', bill, receipt);
      },
      success,
    });
  }

  private mailReceipt(
    action: string,
    bill: OpenBill,
    receipt: Omit<Receipt, 'parentClubKey' | 'subtotal' | 'discount' | 'lines'>,
  ): void {
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      ...receipt,
      parentClubKey: bill.ParentClubKey,
      subtotal: normalisedAmount(bill.TotalAmount),
      discount: '0',
      lines: [billLine(bill)],
    });
    void waitForReceiptMail(this.emails.send(action, mail));
  }
}
