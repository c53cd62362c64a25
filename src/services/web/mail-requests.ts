// Every request here is sent as a form, with its fields in this order.

export interface MailRecipient {
  /** One address, or several joined by commas. */
  readonly address: string;
  readonly name: string;
  readonly parentClubKey: string;
}

/** An email about a member's account. */
export interface AccountMailRequest {
  readonly CUSTOMER_EMAIL: string;
  readonly CUSTOMER_NAME: string;
  readonly NEW_PASSWORD?: string;
  readonly CLUB_OR_PARENT_CLUB_ID: string;
  readonly TYPE_OF_ENTITY: 0;
}

/** The email about a new place in a session. */
export interface EnrolmentMailRequest {
  /** Address of the club's logo. */
  readonly ImagePath?: string;
  readonly FromEmail: string;
  readonly FromName?: string;
  readonly ToEmail?: string;
  readonly ToName: string;
  readonly CCName: string;
  readonly CCEmail?: string;
  readonly CCName2?: string;
  readonly CCEmail2?: string;
  readonly Subject: string;
  readonly Message?: string;
  readonly MemberName: string;
  readonly PhoneNo?: string;
  readonly SessionName: string;
  readonly Day: string;
  readonly Time: string;
  readonly ClubName?: string;
  readonly ClubShortName?: string;
  readonly CoachName: string;
}

/** The email about a changed fee. */
export interface AmendmentMailRequest extends Omit<EnrolmentMailRequest, 'ClubShortName'> {
  readonly OriginalAmount?: string;
  readonly NewAmount: string;
  readonly Reason: string;
  readonly MemberMailID?: string;
  readonly CurrencyCode?: string;
}

/** The email about a new place in a camp. */
export interface CampEnrolmentMailRequest {
  readonly ImagePath?: string;
  readonly FromEmail: string;
  readonly FromName?: string;
  readonly ToEmail?: string;
  readonly ToName: string;
  readonly CCName?: string;
  readonly CCEmail?: string;
  readonly Subject: string;
  readonly Message?: string;
  readonly MemberName: string;
  readonly PhoneNo?: string;
  readonly CampName: string;
  /** The same as `SessionDetails`. */
  readonly Day: string;
  readonly VenueName: string;
  readonly NumberOfSession: string;
  readonly SessionDetails: string;
}

/** A slot in the email about a booking. The service expects these misspelt names. */
export interface CourtMailRow {
  /** "Fri 5 - Mar" */
  readonly BookingDate: string;
  readonly CourtName: string;
  readonly VanueName: string;
  readonly VanueKey: string;
  readonly ActivityName: string;
  readonly ActivityKey: string;
  readonly ParentClubkey: string;
  readonly Duration: string;
  /** "9:00-10:00" */
  readonly Time: string;
  /** "GBP 12.50" */
  readonly Price: string;
}

/** The email about a booked court or table. */
export interface CourtMailRequest {
  /** The member's address and the club's, separated by a comma. */
  readonly CUSTOMER_EMAIL: string;
  readonly CUSTOMER_NAME: string;
  readonly ACTIVITY_NAME: string;
  readonly ACTIVITY_ID: string;
  readonly CLUB_OR_PARENT_CLUB_ID: string;
  readonly VENUE_ID: string;
  readonly VENUE_NAME: string;
  /** 1 is a confirmation. */
  readonly COURT_BOOKING_TEMPLATE_TYPE: '1';
  readonly COURT_BOOKING_TEMPLATE_HEADER_NAME: '';
  readonly TYPE_OF_ENTITY: 0;
  readonly COURT_DETAILS_FROM_ClIENT_SIDE: readonly CourtMailRow[];
}

/** The email about a new entry in a tournament. It uses the form for a booked court. */
export interface TournamentMailRequest extends Omit<
  CourtMailRequest,
  'COURT_DETAILS_FROM_ClIENT_SIDE'
> {
  readonly COURT_DETAILS_FROM_ClIENT_SIDE: readonly [
    Pick<CourtMailRow, 'BookingDate' | 'CourtName' | 'Time' | 'Duration' | 'Price'>,
  ];
}

/** Any other email about a tournament. */
export interface TournamentMessageRequest {
  readonly ToEmail?: string;
  readonly ToName?: string;
  readonly ToUserEmail?: string;
  readonly ToUserName?: string;
  readonly ParentClubKey: string;
  readonly FromName?: string;
  readonly ImagePath?: string;
  readonly FromEmail: string;
  readonly Subject: string;
  readonly Message: string;
  readonly IsSendCopyToMember: false;
  readonly CoachName: '';
  readonly CoachKey: '';
  readonly ClubShortCode: '';
  readonly ActivitySubCategoryKey: '';
  readonly SchoolName: '';
  readonly SchoolKey: '';
  readonly ClubName?: string;
  readonly ClubKey: string;
  readonly SessionName: string;
  readonly SessionFee?: number | string | null;
  readonly SessionKey: string;
  readonly Days: string;
  readonly Time?: string;
  readonly PhoneNo?: string;
  readonly MemberEmailId?: string;
  readonly MemberName: string;
  readonly ActivityCategoryKey?: string;
  readonly ActivityKey: string;
  readonly IsSessionQuery: true;
  readonly Type: string;
  readonly Date: string;
  readonly CCName: string;
  readonly CCEmail?: string | readonly string[];
}

/** An email from a member to a coach. */
export interface CoachMailRequest {
  /** The coach's address. */
  readonly ToEmail: string;
  readonly ToName: string;
  readonly ImagePath: string;
  readonly FromName: string;
  readonly FromEmail: string;
  readonly Subject: string;
  readonly Message: string;
  readonly CoachName: string;
  readonly CoachKey: '';
  readonly PhoneNo: string;
  readonly MemberEmailId: string;
  readonly Type: '';
  readonly Date: '';
  /** The member's address. */
  readonly ToUserEmail: string;
  readonly ToUserName: string;
  readonly CCName: string;
  readonly CCEmail: string;
}
