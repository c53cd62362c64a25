import { computed, inject, Injectable, signal } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { NestHolidaycamp } from '../../../services/web/nest/nest-holidaycamp.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { familyOf } from '../../member/family.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { noRecipients } from '../../notification/staff-notifier.ts';
import { AppRecordedPayment } from '../../payment/app-recorded-payment.ts';
import type { Payable } from '../../payment/check/payable.ts';
import type { ChosenMethod } from '../../payment/method/payment-choice.ts';
import { gatewayCurrency } from '../../payment/method/payment-setup.ts';
import { paymentMail, type Receipt, waitForReceiptMail } from '../../payment/payment-mail.ts';
import { type PaymentNotificationTypes, PaymentParties } from '../../payment/payment-parties.ts';
import {
  cardRequestFields,
  type OfflinePaymentMode,
  type PaymentRequestFields,
} from '../../payment/request/payment-request.ts';
import type { CheckoutCamp } from '../basket/checkout-camp.ts';
import { campParticipants, paysAsMember } from '../booking/camp-participant.ts';
import { activityOf } from '../camp-record.ts';
import { campPlacePaths } from '../member-camp.ts';
import { campPaidMerges, campPaymentRequest, type CampRequest } from './camp-payment-request.ts';
import { campReceiptLine, campStaffLine } from './camp-payment-texts.ts';

const types: PaymentNotificationTypes = {
  member: 'HolidayCampPayment',
  administrators: 'NotifyToAdminForHolidayCamp',
  coaches: 'NotifyToCoachForHolidayCampPayment',
};

/** What a receipt says of the places together. */
type CampSums = Pick<Receipt, 'dues' | 'discount'>;

/** A payment that the club checks itself. */
interface OfflineCampPayment {
  readonly mode: OfflinePaymentMode;
  readonly total: string;
  /** Stands with each place. */
  readonly message: string;
  /** None for a payment of which nobody is told and that gets no receipt. */
  readonly sums?: CampSums;
  readonly success: { readonly text: string; readonly duration: number };
}

/** The places in camps that a page pays, up to the fresh start page. The page provides it. */
@Injectable()
export class CampPayment {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();
  private readonly nest = inject(NestHolidaycamp);
  private readonly parties = inject(PaymentParties);
  private readonly receipts = inject(NestSession);
  private readonly recorded = inject(AppRecordedPayment);

  private readonly opened = signal<readonly CheckoutCamp[]>([]);
  /** Whether it is known who pays the member price, and how the club's order numbers begin. */
  readonly isReady = computed(
    () => this.parties.payer() !== undefined && this.parties.club().parentClub !== undefined,
  );
  /** With whether each is at the member price, which a place itself doesn't say. */
  readonly places = computed(() => {
    const { member } = this;
    if (!member) return [];
    const people = campParticipants(
      familyOf(member.memberKey, this.parties.payer() ?? null),
      member,
    );
    return this.opened().map((place) => {
      const person = people.find(({ Key }) => Key === place.MemberKey);
      const isAtMemberPrice = person ? paysAsMember(person) : place.IsEnable;
      return { ...place, IsEnable: member.kind === 'member' && isAtMemberPrice === true };
    });
  });
  readonly payables = computed<readonly Payable[]>(() =>
    this.places().map((place) => ({
      path: campPlacePaths(
        {
          ParentClubKey: place.ParentClubKey ?? '',
          campKey: place.$key,
          memberKey: place.MemberKey,
        },
        this.member!,
      ).member,
      name: `${place.CampName} (${place.UserName})`,
      owed: place.AmountDue,
    })),
  );
  /** The club and the activity of the first place stand for all of them. */
  readonly activity = computed(() => {
    const [first] = this.opened();
    return (
      first && {
        ParentClubKey: first.ParentClubKey ?? '',
        ClubKey: first.ClubKey ?? '',
        ActivityKey: activityOf(first),
      }
    );
  });
  /** The staff that will hear of it. It fills while the member chooses how to pay. */
  private sendTo = noRecipients();

  open(places: readonly CheckoutCamp[]): void {
    this.opened.set(places);
    const activity = this.activity();
    if (!activity) return;
    this.parties.setActivity(activity);
    this.sendTo = this.parties.staffRecipients(types, (symbol) =>
      places.map((place) => campStaffLine(place, symbol)),
    );
  }

  /** Whether all of them are still to be paid. If not, the member has been told, and begins anew. */
  areStillPayable(): Promise<boolean> {
    return this.recorded.areStillPayable(this.payables());
  }

  /** A method without a page goes on elsewhere. False when the payment request was refused. */
  async online(paid: ChosenMethod, subTotal: string, sums: CampSums): Promise<boolean> {
    const [place, activity] = [this.places()[0], this.activity()];
    if (!place || !activity) return false;
    const { method, total, surcharge } = paid;
    const request = this.request(cardRequestFields(paid, subTotal, this.parties.orderNumber()));
    return this.recorded.online({
      request,
      paysFor: this.payables(),
      method: method.PaymentGatewayName,
      checkout: () =>
        this.nest.checkout({
          amount: total,
          description: `HolidayCamp@${place.CampName},${this.parties.payer()?.FirstName ?? ''}`,
          currency: gatewayCurrency(method) ?? '',
          source: 'test',
          parentclubKey: activity.ParentClubKey,
          clubKey: activity.ClubKey,
          activityKey: activity.ActivityKey,
          setupKey: method.$key,
          paymentGatewayKey: request.key,
          memberType: memberTypes[this.member?.kind ?? 'member'],
        }),
      acquirer: {
        start: 'api/makeHolidayCampPaymentUrl',
        response: 'hcresponse.jsp',
        whenPaid: () => {
          this.parties.notifyStaff(this.sendTo, { date: today() });
          const reference = request.record.OrderNo ?? '';
          return this.mailReceipt({
            ...sums,
            reference,
            method: 'RealEx',
            charges: surcharge,
            total,
          });
        },
      },
    });
  }

  offline({ mode, total, message, sums, success }: OfflineCampPayment): Promise<void> {
    const request = this.request({
      TotalAmount: total,
      SubTotalAmount: total,
      PaymentMode: mode,
      OrderNo: this.parties.orderNumber(),
    });
    return this.recorded.offline({
      areStillPayable: () => this.areStillPayable(),
      request,
      settles: campPaidMerges(request, { today: today(), message }),
      refusal: `${mode} payment failed...`,
      tell: () => {
        if (!sums) return;
        this.parties.notify(types, this.sendTo, { date: today() });
        void this.mailReceipt({
          ...sums,
          reference: request.key,
          method: mode,
          charges: '0.00',
          total,
        });
      },
      success,
    });
  }

  private request(fields: PaymentRequestFields): CampRequest {
    const places = this.places();
    // A transfer names the activity of the last place, everything else that of the first.
    const named = places.at(fields.PaymentMode === 'BACS' ? -1 : 0);
    return campPaymentRequest(fields, places, {
      member: this.member!,
      activityKey: named ? activityOf(named) : '',
      today: today(),
      newKey: () => this.firebase.newKey(),
    });
  }

  private mailReceipt(receipt: Omit<Receipt, 'parentClubKey' | 'lines' | 'copyTo'>): Promise<void> {
    const mail = paymentMail(this.parties.payer() ?? undefined, {
      ...receipt,
      parentClubKey: this.activity()?.ParentClubKey ?? '',
      lines: this.places().map(campReceiptLine),
      copyTo: this.parties.club().emails.HolidaycampBookingPayment ?? '',
    });
    return waitForReceiptMail(this.receipts.mailReceipt({ ...mail, PAYMENT_DATE: today() }));
  }
}

/** What the payment services call the kinds of members. */
const memberTypes = {
  member: 'Member',
  'school member': 'SchoolMember',
  'holiday-camp member': 'HolidayCampMember',
} as const;
