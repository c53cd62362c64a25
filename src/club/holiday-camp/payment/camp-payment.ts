import { computed, inject, Injectable, signal } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { NestHolidaycamp } from '../../../services/web/nest/nest-holidaycamp.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { familyOf } from '../../member/family.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { nobodyToTell } from '../../notice/staff-notices.ts';
import type { Payable } from '../../payment/look/payable.ts';
import type { ChosenMethod } from '../../payment/choice/payment-choice.ts';
import { paymentMail, type Receipt, receiptAnswered } from '../../payment/payment-mail.ts';
import { PaymentParties, type PaymentSwitches } from '../../payment/payment-parties.ts';
import {
  cardHeader,
  type OfflineMode,
  type PaymentHeader,
} from '../../payment/request/payment-request.ts';
import { gatewayCurrency } from '../../payment/choice/payment-setup.ts';
import { RecordedPayment } from '../../payment/recorded-payment.ts';
import type { CheckoutCamp } from '../basket/checkout-camp.ts';
import { campPeople, paysAsMember } from '../booking/camp-person.ts';
import { activityOf } from '../camp-record.ts';
import { campPlacePaths } from '../member-camp.ts';
import { campPaymentRequest, type CampRequest, campSettlement } from './camp-payment-request.ts';
import { campReceiptLine, campStaffLine } from './camp-payment-texts.ts';

const switches: PaymentSwitches = {
  member: 'HolidayCampPayment',
  administrators: 'NotifyToAdminForHolidayCamp',
  coaches: 'NotifyToCoachForHolidayCampPayment',
};

/** What a receipt says of the places together. */
type CampSums = Pick<Receipt, 'dues' | 'discount'>;

/** A payment that the club checks itself. */
interface OfflineCampPayment {
  readonly mode: OfflineMode;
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
  private readonly recorded = inject(RecordedPayment);

  private readonly opened = signal<readonly CheckoutCamp[]>([]);
  /** Whether it is known who pays the member price, and how the club's order numbers begin. */
  readonly isReady = computed(
    () => this.parties.payer() !== undefined && this.parties.club().parentClub !== undefined,
  );
  /** With whether each is at the member price, which a place itself doesn't say. */
  readonly places = computed(() => {
    const { member } = this;
    if (!member) return [];
    const people = campPeople(familyOf(member.memberKey, this.parties.payer() ?? null), member);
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
  private sendTo = nobodyToTell();

  open(places: readonly CheckoutCamp[]): void {
    this.opened.set(places);
    const activity = this.activity();
    if (!activity) return;
    this.parties.show(activity);
    this.sendTo = this.parties.staffToTell(switches, (symbol) =>
      places.map((place) => campStaffLine(place, symbol)),
    );
  }

  /** Whether all of them are still to be paid. If not, the member has been told, and begins anew. */
  areOpen(): Promise<boolean> {
    return this.recorded.areOpen(this.payables());
  }

  /** A method without a page goes on elsewhere. False when the payment request was refused. */
  async online(paid: ChosenMethod, subTotal: string, sums: CampSums): Promise<boolean> {
    const [place, activity] = [this.places()[0], this.activity()];
    if (!place || !activity) return false;
    const { method, total, surcharge } = paid;
    const request = this.request(cardHeader(paid, subTotal, this.parties.orderNumber()));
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
          this.parties.tellStaff(this.sendTo, { date: today() });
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
      areOpen: () => this.areOpen(),
      request,
      settles: campSettlement(request, { today: today(), message }),
      refusal: `${mode} payment failed...`,
      tell: () => {
        if (!sums) return;
        this.parties.tell(switches, this.sendTo, { date: today() });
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

  private request(header: PaymentHeader): CampRequest {
    const places = this.places();
    // A transfer names the activity of the last place, everything else that of the first.
    const named = places.at(header.PaymentMode === 'BACS' ? -1 : 0);
    return campPaymentRequest(header, places, {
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
    return receiptAnswered(this.receipts.mailReceipt({ ...mail, PAYMENT_DATE: today() }));
  }
}

/** What the payment services call the kinds of members. */
const memberTypes = {
  member: 'Member',
  'school member': 'SchoolMember',
  'holiday-camp member': 'HolidayCampMember',
} as const;
