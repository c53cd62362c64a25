import type { Amount } from '../money/money.ts';
import type { PlaceStatus } from '../place/place-snapshot.ts';
import type { Activity } from '../venue/activity-record.ts';

/**
 * A course that the club runs in a school. The club's office writes it; members write only inside
 * its `Member` map. It has one fee, also for those who are no club members.
 */
export interface SchoolSession {
  ParentClubKey: string;
  /** The venue whose coach and office look after it. */
  ClubKey: string;
  SchoolKey: string;
  SchoolName: string;
  CoachKey: string;
  CoachName: string;
  ActivityKey: string;
  ActivityCategoryKey: string;
  ActivitySubCategoryKey: string;
  IsExistActivityCategory: boolean;
  IsExistActivitySubCategory: boolean;
  FinancialYearKey: string;
  TermKey: string;
  SessionName: string;
  SessionType: string;
  /** "YYYY-MM-DD", like `EndDate`. */
  StartDate: string;
  EndDate: string;
  NumberOfWeeks: number | string;
  Days: string;
  StartTime: string;
  /** Minutes. */
  Duration: number | string;
  GroupSize: number | string;
  SessionFee: Amount;
  PayByDate: string;
  PaymentType: string;
  BookingButtonText: string;
  ReserveButtonText: string;
  AutoEnrolment: boolean;
  Comments: string;
  IsActive: boolean;
  /** False where the club takes no childcare vouchers. */
  AllowChildCare?: boolean;
  Activity?: Record<string, Partial<Activity>>;
  Term?: Record<string, { TermName?: string }>;
  Member?: Record<string, PlaceInSchool>;
}

/** What the list and the booking ask of a place that somebody holds. */
export interface PlaceInSchool extends PlaceStatus {
  readonly FirstName?: string;
  readonly LastName?: string;
}

/** A session as its school's page shows it and hands it to the booking. */
export interface OfferedSchoolSession extends Omit<SchoolSession, 'Member'> {
  readonly $key: string;
  /** In the order of their holders' keys, which each has as `Key`. */
  readonly Member?: readonly (PlaceInSchool & { readonly Key: string })[];
  /** What the active places leave: below zero where the club has given away more than there are. */
  readonly placesForBooking: number;
  readonly sessionActivityCategoryName: string;
  /** Empty where the category has no levels. */
  readonly SessionActivitySubcategoryName: string;
}
