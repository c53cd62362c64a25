/** One of the server's number codes; `match-codes.ts` of the club says what each means. */
type Code = number;

/** Epoch milliseconds, possibly as a text. */
type Moment = number | string;

/** A match, with the fields that the question for it has named. */
export interface MatchRecord {
  Id: string;
  IsActive?: boolean | null;
  IsEnable?: boolean | null;
  CreatedAt?: Moment | null;
  /** Key of the member. */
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
  /** "2027-03-05 18:30", by the clock of the club. */
  MatchStartDate?: string | null;
  Capacity?: number | null;
  MatchTitle?: string | null;
  Hosts?: MatchHost[] | null;
  Teams?: MatchTeam[] | null;
}

interface MatchHost {
  Name?: string | null;
  /** Key of the member. It is spelled so here, and only the match list asks for it. */
  firebaseKey?: string | null;
}

export interface MatchResult {
  CreatedAt?: Moment | null;
  ResultStatus?: Code | null;
  /** The publisher's words, each line break as a backslash and an "n". */
  resultDescription?: string | null;
  /** "[6,4,7]:[3,6,5]" */
  ResultDetails?: string | null;
  /** The team that has won. */
  Winner?: { Id?: string | null } | null;
}

export interface MatchTeam {
  Id: string;
  TeamName?: string | null;
  TeamPoint?: number | null;
  ResultStatus?: Code | null;
  /** In the order of their places. */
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
  /** Key of the member; empty for a place that is open. */
  FirebaseKey?: string | null;
}

/** An invitation to a match, or somebody's wish to join it. */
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
  /** Begins with "2015-03". */
  DOB?: string | null;
}

/** Who plays for the same places of the ladder. */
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
  /** Like the start of a match. */
  LastMatchPlayed?: string | null;
  TotalMatches?: number | null;
}

export interface ClubVenue {
  ClubName: string;
  ClubKey: string;
}

/** What the member chooses of a new match. */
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

/** What a player reports of a match. */
export interface NewResult {
  readonly MatchId: string;
  /** The team's. */
  readonly WinnerId: string;
  readonly ResultDetails: string;
  readonly resultDescription: string;
}
