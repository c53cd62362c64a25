import type { Overlays } from '../../../services/overlays/overlays.ts';

/** For a booking that got no response. It shows in `place`, such as "home screen". */
export function unconfirmedBooking(place: string): string {
  return `We couldn't confirm your booking, but it may have gone through. Please check your ${place} before you book again.`;
}

/** The same for a payment. It shows in `place`, such as "Family > Membership". */
export function unconfirmedPayment(place = 'your home screen'): string {
  return `We couldn't confirm your payment, but it may have gone through. Please check ${place} before you pay again.`;
}

/** For a payment that got no response. The toast stays until the member or the signal closes it. */
export function warnMayHavePaid(
  overlays: Overlays,
  text = unconfirmedPayment(),
  closeSignal?: AbortSignal,
): void {
  overlays.toast(text, { kind: 'info', duration: Infinity, closeButton: true, closeSignal });
}
