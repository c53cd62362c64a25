import type { Overlays } from '../../../services/overlays/overlays.ts';

/** For a payment that got no response. The toast stays until the member closes it. */
export function warnMayHavePaid(
  overlays: Overlays,
  text = "We couldn't confirm your payment, but it may have gone through. Please check your home screen before you pay again.",
): void {
  overlays.toast(text, { kind: 'info', duration: Infinity, closeButton: true });
}
