/*
 * Decides whether a payment for weekly dates may go ahead. `areStillPayable` first asks whether
 * the dates themselves can still be paid, then reads the prices again and compares the new total
 * with the one it was given. It stops at the first check that fails, and the caller should take
 * money only if the result is true.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { CLUB_UNREACHABLE } from '../../../services/cloud/fresh-records.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { isSameAmount } from '../../money/money.ts';
import { PlatformRecordedPayment } from '../../payment/platform-recorded-payment.ts';
import type { CheckoutItem } from '../checkout/checkout-items.ts';
import { CheckoutPricing } from '../checkout/checkout-pricing.ts';
import type { SelectedPlace } from '../checkout/selected-place.ts';
import { DISCOUNT_CHANGED } from './enrolment-checkout.ts';
import { payablesWithAvailability } from './payables-with-availability.ts';
import { sessionPayables } from './session-payables.ts';

/** Checks dates of a weekly session just before taking money for them. */
@Injectable()
export class WeeklyPaymentCheck {
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly payment = inject(PlatformRecordedPayment);
  private readonly pricing = inject(CheckoutPricing);

  /**
   * Whether all dates can still be paid at this total. If not, the member sees why, and the start
   * page reloads.
   */
  async areStillPayable(
    place: SelectedPlace,
    dates: readonly CheckoutItem[],
    total: string,
  ): Promise<boolean> {
    // The member is read at each check, and the kind is undefined if there is none.
    const payables = sessionPayables(dates, { memberKind: this.member()?.kind });
    if (!(await this.payment.areStillPayable(payablesWithAvailability(payables)))) return false;
    const current = await this.currentTotal(place, dates);
    // `currentTotal` has already shown an error, so no second message follows and the page stays.
    if (current === undefined) return false;
    if (isSameAmount(current, total)) return true;
    this.overlays.toast(DISCOUNT_CHANGED, { kind: 'info', duration: 8000, closeButton: true });
    // Awaited, so the caller gets its false only after the navigation has finished.
    await this.navigation.reset();
    return false;
  }

  /** Undefined if the platform doesn't respond. In that case, the member has seen an error. */
  private async currentTotal(
    place: SelectedPlace,
    dates: readonly CheckoutItem[],
  ): Promise<string | undefined> {
    // Only failures while pricing become undefined. Errors of the other steps in `areStillPayable`
    // reach its caller.
    try {
      // Takes the first prices that arrive and ignores later updates. If the stream ends without
      // any, the promise rejects and the catch below handles it.
      const prices = await this.overlays.withLoader('Please wait', () =>
        firstValueFrom(this.pricing.of(place, dates, [])),
      );
      return prices.totals(dates).payable;
    } catch (error) {
      console.error("The discounts couldn't be read", error);
      this.overlays.toast(CLUB_UNREACHABLE, { kind: 'error', duration: 4000 });
      return undefined;
    }
  }
}
