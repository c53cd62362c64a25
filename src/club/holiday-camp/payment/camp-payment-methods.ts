import type { PaymentMethod } from '../../payment/method/payment-choice.ts';
import { schoolAndCampPaymentMethods } from '../../payment/method/school-and-camp-payment-methods.ts';
import type { HolidayCamp } from '../camp-record.ts';

/**
 * The methods with which these places can be paid together: in cash when all of their camps take it,
 * by voucher when one does.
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
