import type { Overlays } from '../../services/overlays/overlays.ts';
import type { GatewayName } from './method/payment-setup.ts';

/**
 * Cash and the wallet have no payment page, so the app asks before it submits them. Returns true
 * for all other methods.
 */
export async function confirmCashOrWallet(
  overlays: Overlays,
  method: GatewayName,
): Promise<boolean> {
  switch (method) {
    case 'Cash':
      return overlays.confirm('Cash Pay', 'Are you sure you want to submit?');
    case 'CashTopup':
      return overlays.confirm('Wallet Payment', 'Are you sure you want to pay?');
    default:
      return true;
  }
}
