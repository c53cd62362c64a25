/*
 * Pays for a basket of camp places by card, offline or at no cost. `setPlaces` has to come first,
 * since the activity, the targets and the recipients all follow from the places, and prices and
 * order number are settled only once `isReady` is true. Each way to pay writes the current places
 * into one new request and gives it to `AppRecordedPayment`, with callbacks for the steps that are
 * special to camps. Free and offline payments pass along a check of the basket and the finished
 * merges, while a card payment passes its targets and a checkout.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { combineLatest, filter, map } from 'rxjs';
import { today } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import type { SubmitResult } from '../../../services/forms/form.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestHolidaycamp } from '../../../services/web/nest/nest-holidaycamp.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import { familyOf } from '../../member/family.ts';
import type { PersonKeys } from '../../member/person-record.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { noRecipients } from '../../notification/staff-notifier.ts';
import {
  AppRecordedPayment,
  type OnlinePaymentResult,
} from '../../payment/app-recorded-payment.ts';
import type { ChosenMethod } from '../../payment/method/payment-choice.ts';
import { gatewayCurrency } from '../../payment/method/payment-setup.ts';
import { paymentMail, type Receipt, waitForReceiptMail } from '../../payment/payment-mail.ts';
import { type PaymentNotificationTypes, PaymentParties } from '../../payment/payment-parties.ts';
import {
  cardRequestFields,
  freeRequestFields,
  type OfflinePaymentMode,
  type PaymentRequestFields,
} from '../../payment/request/payment-request.ts';
import {
  type CheckoutCamp,
  type DiscountedCamp,
  payableTogether,
} from '../basket/checkout-camp.ts';
import { FamilyCamps } from '../basket/family-camps.ts';
import { campParticipants, paysAsMember } from '../booking/camp-participant.ts';
import { activityOf } from '../camp-record.ts';
import { Camps } from '../camps.ts';
import { campPayables, campPaymentTargets } from './camp-payables.ts';
import { campPaidMerges, campPaymentRequest, type CampRequest } from './camp-payment-request.ts';
import { campReceiptLine, campStaffLine } from './camp-payment-texts.ts';

const types: PaymentNotificationTypes = {
  member: 'HolidayCampPayment',
  administrators: 'NotifyToAdminForHolidayCamp',
  coaches: 'NotifyToCoachForHolidayCampPayment',
};

/** The totals for the receipt. */
type CampSums = Pick<Receipt, 'subtotal' | 'discount'>;

/** The club verifies this payment itself. */
interface OfflineCampPayment {
  readonly mode: OfflinePaymentMode;
  /**
   * Goes into the request as both total and subtotal, and the receipt shows charges of 0.00.
   */
  readonly total: string;
  /** Saved with each place. */
  readonly message: string;
  /** Without these, nobody is notified and there is no receipt. */
  readonly sums?: CampSums;
  readonly success: { readonly text: string; readonly duration: number };
}

/** Pays for places in camps, then reloads the start page. Provide this service in the page. */
@Injectable()
export class CampPayment {
  private readonly camps = inject(Camps);
  private readonly familyCamps = inject(FamilyCamps);
  private readonly firebase = inject(FirebaseService);
  private readonly freshRecords = inject(FreshRecords);
  /**
   * Read once, when the service is created. Without a member, `places` is empty, which is why
   * `this.member!` holds wherever a place is handled.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly nest = inject(NestHolidaycamp);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly receipts = inject(NestSession);
  private readonly recorded = inject(AppRecordedPayment);

  /**
   * The places as the page gave them. `activity` reads these, so it doesn't depend on the payer.
   * Requests and targets go through `places`, which corrects `IsEnable`.
   */
  private readonly initialPlaces = signal<readonly CheckoutCamp[]>([]);
  /**
   * Whether the payer and the parent club have loaded. They decide the prices and the order number.
   */
  readonly isReady = computed(
    () => this.parties.payer() !== undefined && this.parties.club().parentClub !== undefined,
  );
  /** `IsEnable` says here whether a place is at the member price, which its record doesn't. */
  readonly places = computed(() => {
    const { member } = this;
    if (!member) return [];
    const people = campParticipants(
      familyOf(member.memberKey, this.parties.payer() ?? null),
      member,
    );
    return this.initialPlaces().map((place) => {
      const person = people.find(({ Key }) => Key === place.MemberKey);
      // A child who isn't among the participants keeps the place's own value. Whatever this gives,
      // a payer of another kind, such as a school member, never gets the member price. In the
      // request, the result decides the price of each session, but not `CampFee`, which is the
      // place's `AmountDue`.
      const isAtMemberPrice = person ? paysAsMember(person) : place.IsEnable;
      return { ...place, IsEnable: member.kind === 'member' && isAtMemberPrice === true };
    });
  });
  readonly targets = computed(() =>
    this.places().flatMap((place) => campPaymentTargets(place, this.member!)),
  );
  /** The first place decides the club and the activity for all of them. */
  readonly activity = computed(() => {
    const [first] = this.initialPlaces();
    return (
      first && {
        ParentClubKey: first.ParentClubKey ?? '',
        ClubKey: first.ClubKey ?? '',
        ActivityKey: activityOf(first),
      }
    );
  });
  /** The staff to notify. This fills while the member chooses how to pay. */
  private sendTo = noRecipients();

  /**
   * An empty list clears the places but changes neither the activity that `parties` has nor
   * `sendTo`.
   */
  setPlaces(places: readonly CheckoutCamp[]): void {
    this.initialPlaces.set(places);
    // Computed from the places just stored, so it must come after `set`.
    const activity = this.activity();
    if (!activity) return;
    this.parties.setActivity(activity);
    this.sendTo = this.parties.staffRecipients(types, (symbol) =>
      places.map((place) => campStaffLine(place, symbol)),
    );
  }

  /** If one of them can't be paid any more, this tells the member and reloads the start page. */
  areStillPayable(): Promise<boolean> {
    // Also false without a signed-in member or a readable basket, because the price can't be
    // compared without the current discounts.
    return this.overlays.withLoader('Please wait', async () => {
      const { member } = this;
      const basket = member && (await this.currentBasket(member));
      if (!basket) return false;
      const payables = this.places().flatMap((place) => {
        // Both keys are needed, because siblings can be in the same camp and one child in several.
        const current = basket.find(
          ({ $key, MemberKey }) => $key === place.$key && MemberKey === place.MemberKey,
        );
        // A place that has left the basket gets an empty list, so its current price is worked out
        // without discounts. `campPayables` sets that beside the price that the member saw.
        return campPayables(place, member, current?.Discounts ?? []);
      });
      return this.recorded.areStillPayable(payables);
    });
  }

  /**
   * The unpaid places with the discounts that apply now. A discount can end overnight, or depend on
   * what the family has paid since. Undefined if the club can't be reached.
   */
  private async currentBasket(member: PersonKeys): Promise<readonly DiscountedCamp[] | undefined> {
    // Waits past the states before `loaded`, so an unfinished read isn't taken for a family
    // without unpaid places.
    const places = this.familyCamps.live(member).pipe(
      filter(({ state }) => state === 'loaded'),
      map((read) => read.places),
    );
    const basket = combineLatest([places, this.camps.listed(member.parentClubKey)]).pipe(
      map(([family, camps]) => payableTogether(this.places()[0]!, family, camps, today())),
    );
    const records = await this.freshRecords.read([basket]);
    return records?.[0] ?? undefined;
  }

  async online(
    chosen: ChosenMethod,
    subTotal: string,
    sums: CampSums,
  ): Promise<OnlinePaymentResult> {
    // Also stops here without a signed-in member, since `places` is then empty. No request has
    // been built yet.
    const [place, activity] = [this.places()[0], this.activity()];
    if (!place || !activity) return 'not started';
    const { method, total, surcharge } = chosen;
    // Built once, before the checkout, because `paymentGatewayKey` must be the key of the same
    // request that `AppRecordedPayment` gets.
    const request = this.request(cardRequestFields(chosen, subTotal, this.parties.orderNumber()));
    return this.recorded.online({
      request,
      paysFor: this.targets(),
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
        // The receipt carries the order number here, while offline receipts carry the request key.
        // The mail's promise is returned so that the caller can wait for it.
        onPaid: () => {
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

  /** For places that cost nothing. */
  free(): Promise<SubmitResult> {
    const request = this.request(freeRequestFields(this.parties.orderNumber()));
    return this.recorded.free({
      // Compares the unpaid sessions as they are now with those of the places here, so one added
      // meanwhile counts as a change. The merges rely on this: without `currentPlace`, they set
      // the `AmountDue` of the whole place to 0.
      areStillPayable: () => this.areStillPayable(),
      request,
      paidMerges: campPaidMerges(request, { today: today() }),
      success: { text: 'Your booking is confirmed.', duration: 3000 },
    });
  }

  offline({ mode, total, message, sums, success }: OfflineCampPayment): Promise<SubmitResult> {
    const request = this.request({
      TotalAmount: total,
      SubTotalAmount: total,
      PaymentMode: mode,
      OrderNo: this.parties.orderNumber(),
    });
    // A mode other than `Online` makes `campPaidMerges` write `Pending Verification`.
    // `campAmountPaid` counts such a payment although its request has `IsPaid: false`.
    return this.recorded.offline({
      areStillPayable: () => this.areStillPayable(),
      request,
      paidMerges: campPaidMerges(request, { today: today(), message }),
      failureText: `${mode} payment failed...`,
      notify: () => {
        if (!sums) return;
        this.parties.notify(types, this.sendTo, { date: today() });
        // Not awaited, so a slow mail doesn't hold up the end of `notify`.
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

  /**
   * Each call takes the places as they are now and makes new keys, so a second attempt is a
   * separate request. All items get the one activity chosen here, even if their own camps have
   * others.
   */
  private request(fields: PaymentRequestFields): CampRequest {
    const places = this.places();
    // Bank transfers use the activity of the last place, all other payments that of the first.
    const place = places.at(fields.PaymentMode === 'BACS' ? -1 : 0);
    return campPaymentRequest(fields, places, {
      member: this.member!,
      activityKey: place ? activityOf(place) : '',
      today: today(),
      newKey: () => this.firebase.newKey(),
    });
  }

  /**
   * Fills in what is the same for all ways to pay: one line per place, the parent club and the
   * club's address for copies, which is empty if it has none.
   */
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

/** The payment services' names for the kinds of members. */
const memberTypes = {
  member: 'Member',
  'school member': 'SchoolMember',
  'holiday-camp member': 'HolidayCampMember',
} as const;
