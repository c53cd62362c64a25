import { moneyText } from '../../money/money.ts';
import type { StaffLine } from '../../notification/staff-notifier.ts';
import type { SchoolPlaceToPay } from './school-place-to-pay.ts';

/** "Kofi Osei paid £65.00 for After-school Tennis:Tue:15:30 at Oakfield Primary", for the coach. */
export function schoolStaffLine(place: SchoolPlaceToPay, currencySymbol: string): StaffLine {
  const { MemberName, SessionName, SessionFee, Days, StartTime, SchoolName, CoachKey } = place;
  const paid = `${currencySymbol}${moneyText(SessionFee) ?? ''}`;
  const course = [SessionName, Days, StartTime].join(':');
  const payment = `${MemberName} paid ${paid} for ${course}`;
  return { text: [payment, SchoolName].filter(Boolean).join(' at '), coachKey: CoachKey };
}

/** "After-school Tennis - Tue - 15:30 - Ben Okoro - Oakfield Primary" */
export function schoolReceiptLine(place: SchoolPlaceToPay): string {
  const { SessionName, Days, StartTime, CoachName, SchoolName } = place;
  return [SessionName, Days, StartTime, CoachName, SchoolName].join(' - ');
}
