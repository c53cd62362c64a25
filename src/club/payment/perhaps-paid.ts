import type { Overlays } from '../../services/overlays/overlays.ts';

/** For a payment of which no answer came. It stays until the member closes it. */
export function tellPerhapsPaid(overlays: Overlays): void {
  overlays.toast(
    'No answer came, but your payment may have gone through. Please look at your home screen before you pay again.',
    { kind: 'info', duration: Infinity, closeButton: true },
  );
}
