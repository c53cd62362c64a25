/*
 * Books slots that the member pays for by bank transfer, which the app can't observe, so it relies
 * on the member's word. Submitting checks the slots, asks whether the money has been sent, sends
 * the request and finally emails a confirmation. Meanwhile a background stream keeps renewing the
 * hold on the slots. Both paths go through `areFree`, and they share `takenReason`, which stops
 * them for good, and `isBooking`, which keeps the background check from reacting to the booking
 * being made.
 */
import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { exhaustMap, filter } from 'rxjs';
import {
  type BookingRules,
  type BookingSetup,
  slotMinutes,
} from '../../../club/court/booking-setup.ts';
import { BookingConfirmation } from '../../../club/court/booking/booking-confirmation.ts';
import type { Court } from '../../../club/court/court-record.ts';
import type { BookingAmounts } from '../../../club/court/payment/court-payment-request.ts';
import {
  type SlotsForTransfer,
  slotsPaidByTransfer,
} from '../../../club/court/payment/slots-paid-by-transfer.ts';
import { HoldRenewal } from '../../../club/court/slots/hold-renewal.ts';
import { SlotCheck, type SlotCheckResult } from '../../../club/court/slots/slot-check.ts';
import { ClubCurrency, type Currency } from '../../../club/parent-club/currency.ts';
import { unconfirmedBooking } from '../../../club/payment/check/warn-may-have-paid.ts';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import { injectPaymentMessage } from '../../../club/payment/request/payment-message.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { injectForm, sent, stopped } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { CourtPaymentRequest } from '../../../services/web/nest/court-requests.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { SlotsToPay } from '../../../widgets/court-booking/slots-to-pay.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** The summary, the payment page and this page. */
const PAGES_ABOVE_SLOTS = 3;

/** Shows the club's bank account, and books the court or table once the member has paid. */
@Component({
  selector: 'club-courtpaybybacs',
  imports: [NothingToPay, PageHeader, SlotsToPay, TransferForm],
  providers: [PaymentParties, PlatformRecordedPayment],
  templateUrl: './courtpaybybacs.html',
  styles: '.above > section { flex: 1; }',
})
export class CourtPaybyBacs implements OnInit {
  /** The request, which the page sends unchanged. */
  readonly paymentobj = input<CourtPaymentRequest>();
  readonly bookingInfo = input<SlotsForTransfer>([]);
  readonly totalamout = input<BookingAmounts>();
  readonly bookingConfigInfo = input<BookingRules | BookingSetup>();
  readonly currencyDetails = input<Currency>();
  readonly courtInfo = input<WithKey<Court>>();
  readonly noOfBooking = input(0);
  readonly rootNavCtrl = input<PageStack>();

  private readonly currency = inject(ClubCurrency).current;
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestCourtbooking);
  private readonly confirmation = inject(BookingConfirmation);
  private readonly overlays = inject(Overlays);
  private readonly parties = inject(PaymentParties);
  private readonly payment = inject(PlatformRecordedPayment);
  private readonly slotCheck = inject(SlotCheck);
  private readonly holdRenewal = inject(HoldRenewal);
  private readonly paymentMessage = injectPaymentMessage();

  /**
   * Undefined unless all three keys are present, since the payment parties are looked up by the
   * complete set.
   */
  protected readonly activity = computed(() => {
    const { parentClubKey, clubKey, activityKey } = this.paymentobj() ?? {};
    return parentClubKey && clubKey && activityKey
      ? { ParentClubKey: parentClubKey, ClubKey: clubKey, ActivityKey: activityKey }
      : undefined;
  });
  /**
   * Empty without a request. The names of the courts can come from `bookingInfo`, which is either
   * a list or a map, depending on the page that led here.
   */
  protected readonly slots = computed(() => {
    const request = this.paymentobj();
    return request ? slotsPaidByTransfer(request, this.bookingInfo(), this.courtInfo()) : [];
  });
  /**
   * True only while the booking request is under way. A plain field is enough, because nothing on
   * the screen depends on it.
   */
  private isBooking = false;
  /** Why the slots can't be booked any more. */
  protected readonly takenReason = signal<string | undefined>(undefined);
  /** Whether the member has sent the money, but the platform hasn't confirmed the booking. */
  protected readonly isUnconfirmed = signal(false);
  /**
   * Missing and empty contacts are dropped. With a phone number and an email address the text is
   * "name: phone or email", and with neither it's just the name.
   */
  protected readonly whoToAsk = computed(() => {
    const { parentClub } = this.parties.club();
    const contacts = [parentClub?.ContactPhone, parentClub?.ParentClubAdminEmailID].filter(Boolean);
    const name = parentClub?.ParentClubName || 'the club';
    return contacts.length ? `${name}: ${contacts.join(' or ')}` : name;
  });

  /** The message isn't sent, because bookings have no field for it. */
  protected readonly form = injectForm({
    // The amount is inserted as it stands in the request, so 12.5 reads "£12.5" and not "£12.50".
    initialValues: () => ({
      message: this.paymentMessage('BACS', `${this.paymentobj()?.amount}`),
    }),
    // The order of the steps protects the member's money: the slots are checked before the
    // question, so nobody is asked to pay for slots that are gone. Returning `stopped` keeps the
    // member on the page.
    send: async () => {
      const request = this.paymentobj();
      if (!request || !(await this.areFree(this.slotCheck.check(this.slots())))) return stopped;
      // While the question is open, someone else may get the slots.
      if (!(await haveYouPaid(this.overlays)) || this.takenReason()) return stopped;
      // Set right before the request and not earlier, because `areFree` returns false while it's
      // true and would block the check above.
      this.isBooking = true;
      // The confirmation is handed over as a callback rather than called afterwards, so that a
      // failed booking sends no email and no message to the club.
      const outcome = await this.payment.withoutCard(
        () => this.nest.payByTransfer(request),
        {
          success: 'BACS payment successfully done, Thank you',
          failure: "We couldn't book your slots. Please contact the club.",
          unknown: unconfirmedBooking('Booking History'),
        },
        () => this.sendConfirmation(),
      );
      this.isBooking = false;
      // Here "taken" means that the payment went through, whereas in `areFree` it means that
      // someone else has the slots. Every other outcome counts as unconfirmed, and a later
      // successful try clears the flag.
      this.isUnconfirmed.set(outcome.kind !== 'taken');
      return outcome.kind === 'taken' ? sent : stopped;
    },
  });

  /**
   * The subscription has to start in the constructor, because `takeUntilDestroyed` without an
   * argument needs an injection context. `exhaustMap` ignores a due time that arrives while a
   * renewal is still running, so renewals don't overlap. Once the slots are taken, the filter lets
   * nothing through.
   */
  constructor() {
    this.holdRenewal.dueTimes
      .pipe(
        filter(() => !this.takenReason()),
        exhaustMap(() => this.renewHolds()),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /**
   * Inputs aren't set yet in the constructor, so the parties can't get their activity any earlier.
   */
  ngOnInit(): void {
    const activity = this.activity();
    if (activity) this.parties.setActivity(activity);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  /**
   * Skips the pages in between, since their prices and request belong to slots that can't be
   * booked any more.
   */
  protected chooseOtherSlots(): void {
    void this.navigation.pop(PAGES_ABOVE_SLOTS);
  }

  /** The hold may have expired while the phone was asleep, so someone else can have the slots. */
  private async renewHolds(): Promise<void> {
    // Runs without a loader because it happens in the background, perhaps while the member is
    // typing.
    const check = this.slotCheck.checkWithoutLoader(this.slots());
    // Renewing without this check could put a hold on slots that already belong to someone else.
    if (await this.areFree(check)) await this.holdRenewal.renew(this.slots());
  }

  /**
   * Does more than answer: it records why the slots are taken, or leaves the page if they are
   * already booked for this member. Only "free" returns true, so callers stop on any other result.
   */
  private async areFree(check: Promise<SlotCheckResult>): Promise<boolean> {
    const result = await check;
    // Read after the wait on purpose. A background check that started before the booking may see
    // the new booking, and would otherwise tell the member about it and reset the navigation too
    // early.
    if (this.isBooking) return false;
    if (result.kind === 'taken') this.takenReason.set(result.reason);
    // The response to an earlier try was lost.
    if (result.kind === 'yours') {
      this.overlays.toast(result.reason, { kind: 'info', duration: 5000 });
      await this.navigation.reset();
    }
    return result.kind === 'free';
  }

  /**
   * Runs only after a successful booking. The club's current currency takes precedence over the
   * one passed in by the page before.
   */
  private sendConfirmation(): void {
    this.confirmation.send(this.slots(), this.parties.payer() ?? undefined, {
      copyTo: this.parties.club().emails.CourtBooking,
      minutes: slotMinutes(this.bookingConfigInfo()),
      currencyCode: (this.currency() ?? this.currencyDetails())?.CurrencyCode ?? '',
      floodlight: this.totalamout()?.amountOfFloodLights,
    });
  }
}
