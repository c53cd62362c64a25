import type { Overlays } from '../../../services/overlays/overlays.ts';

/** For a payment of which no answer came. It stays until the member closes it. */
export function warnMayHavePaid(
  overlays: Overlays,
  text = 'No answer came, but your payment may have gone through. Please look at your home screen before you pay again.',
): void {
  overlays.toast(text, { kind: 'info', duration: Infinity, closeButton: true });
}
