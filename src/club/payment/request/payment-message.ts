import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import type { OfflinePaymentMode } from './payment-request.ts';

/**
 * The suggested message to the club: "BACS Payment made on 5-Mar-2025: £45.00". It has the pound
 * sign in every currency.
 */
export function paymentMessage(mode: OfflinePaymentMode, amount: string, on: CalendarDay): string {
  return `${mode} Payment made on ${dateText(on, 'D-MMM-YYYY')}: £${amount}`;
}
