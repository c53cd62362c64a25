import type { Amount } from '../money/money.ts';
import type { PlaceStatus } from '../place/place-snapshot.ts';
import type { Activity } from '../venue/activity-record.ts';

/**
 * A course that the club runs in a school. The club's office writes this record. Members only write
 * to its `Member` map. Everyone pays the same fee, whether they're club members or not.
 */
export interface SchoolSession {
  ParentClubKey: string;
  /** The venue whose coach and office are in charge of the session. */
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
  /** In minutes. */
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
  /** False if the club doesn't accept childcare vouchers. */
  AllowChildCare?: boolean;
  Activity?: Record<string, Partial<Activity>>;
  Term?: Record<string, { TermName?: string }>;
  Member?: Record<string, PlaceInSchool>;
}

/** The fields of someone's place that the list and the booking need. */
export interface PlaceInSchool extends PlaceStatus {
  readonly FirstName?: string;
  readonly LastName?: string;
}

/** A session for the school's page and the booking form. */
export interface OfferedSchoolSession extends Omit<SchoolSession, 'Member'> {
  readonly $key: string;
  /** Sorted by `Key`, the member's key. */
  readonly Member?: readonly (PlaceInSchool & { readonly Key: string })[];
  /** The number of places left. Negative if the session is overbooked. */
  readonly placesForBooking: number;
  readonly sessionActivityCategoryName: string;
  /** Empty if the category has no levels. */
  readonly SessionActivitySubcategoryName: string;
}
