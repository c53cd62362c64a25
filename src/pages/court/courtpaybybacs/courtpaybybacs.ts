import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import {
  type BookingRules,
  type BookingSetup,
  slotMinutes,
} from '../../../club/court/booking-setup.ts';
import { BookingConfirmation } from '../../../club/court/booking/booking-confirmation.ts';
import type { MailedSlot } from '../../../club/court/booking/court-mail.ts';
import type { Court } from '../../../club/court/court-record.ts';
import type { BookingAmounts } from '../../../club/court/payment/court-payment-request.ts';
import {
  type SlotsForTransfer,
  slotsPaidByTransfer,
} from '../../../club/court/payment/slots-paid-by-transfer.ts';
import { bookedPayables } from '../../../club/court/payment/slots-to-pay.ts';
import { ClubCurrency, type Currency } from '../../../club/parent-club/currency.ts';
import { haveYouPaid } from '../../../club/payment/have-you-paid.ts';
import { PaymentParties } from '../../../club/payment/payment-parties.ts';
import { PlatformRecordedPayment } from '../../../club/payment/platform-recorded-payment.ts';
import { paymentMessage } from '../../../club/payment/request/payment-message.ts';
import { today } from '../../../services/calendar/calendar-day.ts';
import type { WithKey } from '../../../services/cloud/database.ts';
import { injectForm } from '../../../services/forms/form.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import type { PageStack } from '../../../services/navigation/page-stack.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { CourtPaymentRequest } from '../../../services/web/nest/court-requests.ts';
import { NestCourtbooking } from '../../../services/web/nest/nest-courtbooking.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { NothingToPay } from '../../../widgets/payment/nothing-to-pay.ts';
import { TransferForm } from '../../../widgets/payment/transfer-form.ts';

/** Shows the club's bank account, and books the court or table once the member has paid. */
@Component({
  selector: 'club-courtpaybybacs',
  imports: [NothingToPay, PageHeader, TransferForm],
  providers: [PaymentParties, PlatformRecordedPayment],
  templateUrl: './courtpaybybacs.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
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

  protected readonly activity = computed(() => {
    const { parentClubKey, clubKey, activityKey } = this.paymentobj() ?? {};
    return parentClubKey && clubKey && activityKey
      ? { ParentClubKey: parentClubKey, ClubKey: clubKey, ActivityKey: activityKey }
      : undefined;
  });
  /**
   * If the response was lost, the slots may have been booked. Another try has to check that first.
   */
  private hasFailed = false;
  /** The message isn't sent, because bookings have no field for it. */
  protected readonly form = injectForm({
    initialValues: () => ({
      message: paymentMessage('BACS', `${this.paymentobj()?.amount}`, today()),
    }),
    send: async () => {
      const request = this.paymentobj();
      if (!request || !(await haveYouPaid(this.overlays))) return false;
      const slots = slotsPaidByTransfer(request, this.bookingInfo(), this.courtInfo());
      const paysFor = slots.flatMap((slot) => bookedPayables({ ...slot, slot }));
      if (this.hasFailed && !(await this.payment.areStillPayable(paysFor))) return false;
      this.hasFailed = !(await this.payment.withoutCard(
        () => this.nest.payByTransfer(request),
        {
          success: 'BACS payment successfully done, Thank you',
          failure: "We couldn't book your slots. Please contact the club.",
          unknown:
            "We couldn't confirm your booking, but it may have gone through. Please check your booking history before you book again.",
        },
        () => this.sendConfirmation(slots),
      ));
      return this.hasFailed ? false : undefined;
    },
  });

  ngOnInit(): void {
    const activity = this.activity();
    if (activity) this.parties.setActivity(activity);
  }

  protected cancel(): void {
    void this.navigation.pop();
  }

  private sendConfirmation(slots: readonly MailedSlot[]): void {
    this.confirmation.send(slots, this.parties.payer() ?? undefined, {
      copyTo: this.parties.club().emails.CourtBooking,
      minutes: slotMinutes(this.bookingConfigInfo()),
      currencyCode: (this.currency() ?? this.currencyDetails())?.CurrencyCode ?? '',
      floodlight: this.totalamout()?.amountOfFloodLights,
    });
  }
}
