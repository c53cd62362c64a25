import { addDays, type CalendarDay } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { KidsAppSubscription } from '../../services/web/nest/nest-qvkids.ts';
import { freeDays } from './subscription-types.ts';

const names: Readonly<Record<string, string>> = { 1: 'Monthly', 2: 'Yearly' };

export function subscriptionName(subscription: Partial<KidsAppSubscription> | null | undefined) {
  return names[`${subscription?.SetupOptions}`] ?? '';
}

/** When a yearly subscription renews, 365 days after its free trial: "15-Mar-2025". */
export function renewalDate(subscription: Partial<KidsAppSubscription> | null | undefined): string {
  const { EnrolledOnLocal, TrialInDays } = subscription ?? {};
  const enrolled = Number(EnrolledOnLocal || NaN);
  if (Number.isNaN(enrolled)) return '';
  return dateText(addDays(enrolled, freeDays(TrialInDays) + 365), 'D-MMM-YYYY') ?? '';
}

/** The first day after a free trial that starts today: "15-Mar-2025". */
export function firstChargeDate(trialInDays: number | undefined, today: CalendarDay): string {
  return dateText(addDays(today, freeDays(trialInDays)), 'D-MMM-YYYY')!;
}
