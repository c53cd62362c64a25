import type { Overlays } from '../../../services/overlays/overlays.ts';

/** For a booking that got no response. It shows in `place`, such as "home screen". */
export function unconfirmedBooking(place: string): string {
  return `We couldn't confirm your booking, but it may have gone through. Please check your ${place} before you book again.`;
}

/** For a payment that got no response. The toast stays until the member closes it. */
export function warnMayHavePaid(
  overlays: Overlays,
  text = "We couldn't confirm your payment, but it may have gone through. Please check your home screen before you pay again.",
): void {
  overlays.toast(text, { kind: 'info', duration: Infinity, closeButton: true });
}
