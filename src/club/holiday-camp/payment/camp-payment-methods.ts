import type { PaymentMethod } from '../../payment/method/payment-choice.ts';
import { schoolAndCampPaymentMethods } from '../../payment/method/school-and-camp-payment-methods.ts';
import type { HolidayCamp } from '../camp-record.ts';

/**
 * The methods for paying these places together. For cash, all camps must accept it. For vouchers,
 * one is enough.
 */
export function campPaymentMethods(
  setups: readonly PaymentMethod[],
  places: readonly Pick<HolidayCamp, 'IsAllowCashPayment' | 'AllowChildCare'>[],
): readonly PaymentMethod[] {
  return schoolAndCampPaymentMethods(setups).filter(({ PaymentGatewayName }) => {
    switch (PaymentGatewayName) {
      case 'Cash':
        return places.every(({ IsAllowCashPayment }) => IsAllowCashPayment === true);
      case 'Childcare':
        return places.some(({ AllowChildCare }) => AllowChildCare !== false);
      default:
        return true;
    }
  });
}
