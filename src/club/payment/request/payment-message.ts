/*
 * Builds a function that reads the day and the currency at each call, so a kept function follows
 * later changes.
 */
import { inject } from '@angular/core';
import { today } from '../../../services/calendar/calendar-day.ts';
import { dateText } from '../../../services/calendar/date-text.ts';
import { ClubCurrency } from '../../parent-club/currency.ts';
import type { OfflinePaymentMode } from './payment-request.ts';

/** Writes the suggested message to the club: "BACS Payment made on 5-Mar-2025: £45.00". */
export function injectPaymentMessage(): (mode: OfflinePaymentMode, amount: string) => string {
  // `inject` needs an injection context, which is gone by the time the returned function runs.
  const currency = inject(ClubCurrency).current;
  return (mode, amount) => {
    const symbol = currency()?.CurrencySymbol ?? '£';
    return `${mode} Payment made on ${dateText(today(), 'D-MMM-YYYY')}: ${symbol}${amount}`;
  };
}
