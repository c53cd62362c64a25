import { weeksSpanned } from '../../services/calendar/calendar-day.ts';
import type { Amount } from '../money/money.ts';
import type { PaymentFields } from '../payment/amounts/payment-fields.ts';
import type { PlaceOwner } from './family-places.ts';
import type { PlaceInstallment } from './installments.ts';
import type { PlaceLocation } from './places-at-own-venue.ts';

/** A place in a session at a venue or a school, as the pages about it use it. */
export interface BookedPlace
  extends PlaceOwner, PlaceLocation, Pick<PaymentFields, 'AmountDue' | 'AmountPayStatus'> {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  /** Undefined if the club has removed the venue. */
  readonly ClubName?: string;
  readonly CoachKey: string;
  readonly CoachName: string;
  readonly ActivityKey: string;
  readonly ActivityCategoryKey: string;
  readonly ActivitySubCategoryKey: string;
  readonly SessionName: string;
  readonly SessionType: string;
  readonly StartDate: string;
  readonly EndDate: string;
  readonly NoOfWeeks?: number | string;
  readonly Days: string;
  readonly StartTime: string;
  readonly Duration?: number | string;
  /** Contains "<br>" for line breaks. */
  readonly Comments?: string;
  readonly SessionFee?: Amount;
  readonly FullInstallmentAmount?: Amount;
  /** Only if the place is paid in installments. */
  readonly Installment?: readonly PlaceInstallment[];
  readonly PaymentOption?: number | string;
  readonly IsAllMembertoEditAmendsFees?: boolean;
  /** False once the place has been cancelled. */
  readonly IsActive?: boolean;
  /** The full name of the person whose place it is. */
  readonly UserName: string;
}

/** "12 weeks". Undefined if the place has neither a number of weeks nor both dates. */
export function weeksText({
  NoOfWeeks,
  StartDate = '',
  EndDate = '',
}: Partial<BookedPlace>): string | undefined {
  const weeks = NoOfWeeks ?? weeksSpanned(StartDate, EndDate);
  return Number.isNaN(weeks) ? undefined : `${weeks} weeks`;
}

/** Turns "<br>" into line breaks. Any other mark-up is shown as text. */
export function commentsText(comments: string | undefined): string {
  return (comments ?? '').replace(/<br\s*\/?>/gi, '\n');
}
