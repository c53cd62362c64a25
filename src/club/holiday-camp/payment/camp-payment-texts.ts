/*
 * Words a paid place for two readers: a line on the receipt, and a line for staff together with
 * the keys of the camp's coaches.
 */
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { moneyText } from '../../money/money.ts';
import type { StaffLine } from '../../notification/staff-notifier.ts';
import type { CheckoutCamp } from '../basket/checkout-camp.ts';
import { campDates } from '../camp-record.ts';

/** "Mia Hartley: Summer Camp - Mon,Tue - 5-Aug-2019 To 6-Aug-2019 - Ben Okoro - Riverside" */
export function campReceiptLine(place: CheckoutCamp): string {
  const { UserName, CampName, Days, VenueName } = place;
  const coaches = coachesOf(place).map(({ CoachName }) => CoachName);
  const about = [CampName, Days, campDates(place), coaches.join(', '), VenueName];
  // A missing part becomes an empty text but keeps its separators, so there are four of them even
  // without days or a venue.
  return `${UserName}: ${about.map((text) => text ?? '').join(' - ')}`;
}

/** "Mia Hartley paid £45.00 for Summer Camp:Mon,Tue:09:30 at Riverside", for the camp's coaches. */
export function campStaffLine(place: CheckoutCamp, currencySymbol: string): StaffLine {
  const { UserName, CampName, Days, VenueName, DiscountDetails, AmountDue } = place;
  // Only the first session gives the start time. Without one, the camp's text ends in a colon, as
  // in "Summer Camp:Mon,Tue:".
  const [session] = Object.values(asRecords<{ StartTime?: string }>(place.Session));
  // The last discount's `Fee`, or `AmountDue` if the place has no discounts.
  const paid = moneyText(DiscountDetails.at(-1)?.Fee ?? AmountDue) ?? '';
  const camp = [CampName, Days, session?.StartTime].map((text) => text ?? '').join(':');
  return {
    text: `${UserName} paid ${currencySymbol}${paid} for ${camp} at ${VenueName ?? ''}`,
    coachKey: coachesOf(place).map(({ CoachKey }) => CoachKey),
  };
}

function coachesOf({ Coach }: CheckoutCamp): { CoachKey: string; CoachName: string }[] {
  return Object.values(asRecords(Coach));
}
