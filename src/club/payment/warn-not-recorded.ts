import type { Overlays } from '../../services/overlays/overlays.ts';

/** Members report transfers and vouchers after sending them, so the club may get the money. */
export function warnNotRecorded(overlays: Overlays): void {
  overlays.toast(
    "We haven't recorded your payment. If you've already sent the money, please tell the club.",
    { kind: 'error', duration: 60_000, closeButton: true }, // a later success hides it
  );
}
