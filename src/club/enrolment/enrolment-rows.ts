import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { dateText } from '../../services/calendar/date-text.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { safeFlatMap } from '../../services/lists/safe-flat-map.ts';
import { sortedByField } from '../../services/lists/sorting.ts';
import { isPaidOrPending, type PaymentFields } from '../payment/amounts/payment-fields.ts';
import type { FamilyMemberWithPlaces, PlaceOwner } from '../place/family-places.ts';
import { isAvailableInstallment, isDueInstallment } from '../place/installments.ts';
import type { PlaceLocation } from '../place/places-at-own-venue.ts';
import { placesOf } from '../place/places-of.ts';
import { paymentKind } from '../session/session-record.ts';
import { endTime } from '../session/session-texts.ts';
import type { Venue } from '../venue/venue.ts';
import type { InstallmentToPay } from './checkout/payment-rows.ts';
import type {
  InstallmentEntry,
  MemberSession,
  MonthEntry,
  WeeklyEntry,
} from './enrolment-record.ts';

/** A place in a session as the home screen lists it. Other pages get it as a parameter. */
export interface EnrolmentRow
  extends
    Omit<MemberSession, 'Installment' | 'MonthlySession' | 'WeeklySession'>,
    PlaceOwner,
    PlaceLocation {
  /** "18:05" */
  EndTime?: string;
  /** Undefined if the club no longer uses the venue. */
  ClubName?: string;
  Installment?: InstallmentToPay[];
  /** Whether an installment is due. Undefined if the place isn't paid in installments. */
  ShowPaymentButton?: boolean;
  /** Whether an installment has been paid. */
  ShowPaymentDetailsButton?: boolean;
  MonthlySession?: MonthOfPlace[];
  WeeklySession?: DateOfPlace[];
}

export interface MonthOfPlace extends MonthEntry {
  /** "Mar-2025" */
  readonly Key: string;
}

/** One booked date of a weekly place. */
export interface DateOfPlace extends WeeklyEntry {
  readonly Key: string;
  /** False if the club has cancelled the date. */
  readonly IsPresent: boolean;
  /** Whether the date is still to come or still unpaid. */
  readonly IsShow: boolean;
}

/**
 * The family's current places, and past ones that are unpaid: the member's own, then each child's.
 */
export function enrolmentRows(
  family: readonly FamilyMemberWithPlaces[],
  venues: readonly WithKey<Venue>[],
  today: CalendarDay,
): EnrolmentRow[] {
  return safeFlatMap(placesOf<MemberSession>(family, 'Session'), (place) =>
    isListed(place, today) ? withVenueName(enrolmentRow(place, today), venues) : [],
  );
}

export function withVenueName(
  place: EnrolmentRow,
  venues: readonly WithKey<Venue>[],
): EnrolmentRow {
  return { ...place, ClubName: venues.find(({ $key }) => $key === place.ClubKey)?.ClubName };
}

/** Adds what the home screen and the payment pages need. */
export function enrolmentRow(
  { Installment, MonthlySession, WeeklySession, ...place }: MemberSession & PlaceOwner,
  today: CalendarDay,
): EnrolmentRow {
  return {
    ...place,
    EndTime: endTime(place),
    ...paymentFields({ ...place, Installment, MonthlySession, WeeklySession }, today),
  };
}

function isListed(place: MemberSession, today: CalendarDay): boolean {
  const isActive = place.IsActive === true && (place.IsEnable ?? true) === true;
  const isRunning = daysBetween(today, place.EndDate ?? '') >= 0;
  return isActive && (isRunning || isUnpaid(place)) && !isCancelled(place);
}

/** The record of a monthly place stays "Due", even if all its months have been paid. */
function isUnpaid(place: MemberSession): boolean {
  const isDue = place.AmountPayStatus === 'Due';
  return paymentKind(place) === 'monthly'
    ? isDue && withKeys(place.MonthlySession).some(isDueMonth)
    : isDue || dueInstallments(place).length > 0;
}

/** Whether the subscription of a monthly place was cancelled. */
export function isCancelled(place: MemberSession): boolean {
  return paymentKind(place) === 'monthly' && ![0, 1].includes(Number(place.IsSubScribed ?? 0));
}

/** The fields that depend on how the place is paid. */
function paymentFields(place: MemberSession, today: CalendarDay): Partial<EnrolmentRow> {
  switch (paymentKind(place)) {
    case 'installments':
      return installmentFields(place);
    case 'monthly':
      return monthlyFields(place);
    case 'weekly':
      return { WeeklySession: datesOf(place, today) };
    default:
      return {};
  }
}

function installmentFields(place: MemberSession): Partial<EnrolmentRow> {
  const Installment = withKeys(place.Installment).map((part) => ({
    ...part,
    IsSelected: isDueInstallment(part),
  }));
  return {
    Installment,
    ShowPaymentButton: Installment.some(({ IsSelected }) => IsSelected),
    ShowPaymentDetailsButton: Installment.some(
      (part) => isAvailableInstallment(part) && isPaidOrPending(part),
    ),
  };
}

/** An installment, a month or a date of a place. */
interface PlacePart extends PaymentFields {
  readonly name: string;
}

/** The installments, months or dates of a place. Empty if it is paid in another way. */
export function paymentParts(
  place: Pick<MemberSession, 'PaymentOption' | 'Installment' | 'MonthlySession' | 'WeeklySession'>,
): PlacePart[] {
  switch (paymentKind(place)) {
    case 'installments':
      return withKeys(place.Installment)
        .filter(({ IsActive }) => IsActive === true)
        .map((part) => ({ ...part, name: part.InstallmentName ?? '' }));
    case 'monthly':
      return sortedByField(withKeys(place.MonthlySession), 'PayByDate')
        .filter(({ IsActive }) => IsActive === true)
        .map((month) => ({ ...month, name: month.Key }));
    case 'weekly':
      return withKeys(place.WeeklySession).map((date) => ({
        ...date,
        name: date.SessionName ?? '',
      }));
    default:
      return [];
  }
}

/** The installments that the member can pay now. */
export function dueInstallments(place: MemberSession): InstallmentEntry[] {
  const isPaidInParts = paymentKind(place) === 'installments';
  return isPaidInParts ? withKeys(place.Installment).filter(isDueInstallment) : [];
}

/** Shows one amount for a monthly place: the price of its first unpaid month. */
function monthlyFields(place: MemberSession): Partial<EnrolmentRow> {
  const MonthlySession = withKeys(place.MonthlySession);
  if (isPaidOrPending(place)) {
    const on = place.TransactionDate && dateText(place.TransactionDate, 'DD-MMM');
    return { MonthlySession, AmountPayStatus: 'Paid', TransactionDate: on };
  }
  const due = MonthlySession.find(isDueMonth);
  return { MonthlySession, AmountPayStatus: 'Due', AmountDue: due ? due.AmountDue : '0.00' };
}

/** Whether a month is unpaid. The member or a card subscription can pay it. */
export function isDueMonth({ TransactionDate, IsActive }: MonthEntry): boolean {
  return !TransactionDate && IsActive === true;
}

function datesOf(place: MemberSession, today: CalendarDay): DateOfPlace[] {
  const cancelled = withKeys(place.Attendance).map((entry) => entry.WeeklySessionKey);
  return withKeys(place.WeeklySession).map((date) => ({
    ...date,
    IsPresent: !cancelled.includes(date.Key),
    IsShow:
      date.IsActive === true &&
      (!isPaidOrPending(date) || daysBetween(today, date.SessionDate ?? '') >= 0),
  }));
}

function withKeys<T extends object>(children: Readonly<Record<string, T>> | undefined) {
  return Object.entries(asRecords<T>(children)).map(([Key, child]) => ({ ...child, Key }));
}
