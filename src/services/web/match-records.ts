/** One of the server's numeric codes. For their meanings, see `match-codes.ts` in `src/club`. */
type Code = number;

/** Epoch milliseconds, sometimes as text. */
type Moment = number | string;

/** A match. It contains only the fields that the query asked for. */
export interface MatchRecord {
  Id: string;
  IsActive?: boolean | null;
  IsEnable?: boolean | null;
  CreatedAt?: Moment | null;
  /** A member's key. */
  CreatedBy?: string | null;
  Activity?: { ActivityName?: string | null } | null;
  /** Null until it is published. */
  Result?: MatchResult | null;
  MatchVisibility?: Code | null;
  GameType?: Code | null;
  MatchType?: Code | null;
  PaymentType?: Code | null;
  ResultStatus?: Code | null;
  MatchStatus?: Code | null;
  VenueName?: string | null;
  Details?: string | null;
  /** "2027-03-05 18:30", in the club's time zone. */
  MatchStartDate?: string | null;
  Capacity?: number | null;
  MatchTitle?: string | null;
  Hosts?: MatchHost[] | null;
  Teams?: MatchTeam[] | null;
}

interface MatchHost {
  Name?: string | null;
  /** The member's key. The server spells it like this, and only `MATCHES` asks for it. */
  firebaseKey?: string | null;
}

export interface MatchResult {
  CreatedAt?: Moment | null;
  ResultStatus?: Code | null;
  /** Free text, with each line break as a backslash and an "n". */
  resultDescription?: string | null;
  /** "[6,4,7]:[3,6,5]" */
  ResultDetails?: string | null;
  /** The winning team. */
  Winner?: { Id?: string | null } | null;
}

export interface MatchTeam {
  Id: string;
  TeamName?: string | null;
  TeamPoint?: number | null;
  ResultStatus?: Code | null;
  /** In the order of their positions in the team. */
  Participants?: TeamParticipant[] | null;
}

interface TeamParticipant {
  User?: MatchPlayer | null;
  PaymentStatus?: Code | null;
  InviteStatus?: Code | null;
  InviteType?: Code | null;
  ParticipationStatus?: Code | null;
}

export interface MatchPlayer {
  FirstName?: string | null;
  LastName?: string | null;
  /** The member's key. Empty for a position that nobody has yet. */
  FirebaseKey?: string | null;
}

/** An invitation to a match, or a member's request to join it. */
export interface InvitedParticipant {
  Id: string;
  User?: (MatchPlayer & { Gender?: string | null; DOB?: string | null }) | null;
  ParticipationStatus?: Code | null;
  InviteStatus?: Code | null;
  InviteType?: Code | null;
  TotalPoints?: number | null;
}

export interface InvitableMember extends MatchPlayer {
  FirebaseKey: string;
  /** Starts with year and month: "2015-03". */
  DOB?: string | null;
}

/** An age group with a ladder of its own. */
export interface AgeCategory {
  Id: string;
  CategoryName: string;
  AgeFrom: number;
  AgeTo: number;
  Description?: string | null;
}

export interface LadderRow {
  FirstName?: string | null;
  LastName?: string | null;
  rank?: number | null;
  Points?: number | null;
}

export interface HeadToHeadRow extends LadderRow {
  /** Formatted like `MatchStartDate`. */
  LastMatchPlayed?: string | null;
  TotalMatches?: number | null;
}

export interface ClubVenue {
  ClubName: string;
  ClubKey: string;
}

/** What the member enters for a new match. */
export interface NewMatch {
  readonly ActivityKey: string;
  readonly MatchType: Code;
  readonly MatchVenueName: string;
  readonly MatchVenueKey: string;
  readonly GameType: Code;
  readonly MatchTitle: string;
  /** "2027-03-05 18:30" */
  readonly MatchStartDate: string;
  readonly MatchVisibility: Code;
  readonly MatchDetails: string;
}

/** The result that a player publishes. */
export interface NewResult {
  readonly MatchId: string;
  /** Id of the winning team. */
  readonly WinnerId: string;
  readonly ResultDetails: string;
  readonly resultDescription: string;
}
