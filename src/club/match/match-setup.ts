/** One of the club's settings for matches. Each is an entry in the foot menu of the match pages. */
export interface MatchSetup {
  IsActive?: boolean;
  IsEnable?: boolean;
  /** The label, which also decides what it opens: "Match", "Ladder", "Result" or "League". */
  DisplayName?: string;
  /** "Match" for the entry that says who may create matches. */
  Name?: string;
  /** Whether members of the club, and others, may create matches. */
  Member?: boolean;
  NonMember?: boolean;
  Code?: number;
  CreateDate?: number;
}

export function matchSetupPath(parentClubKey: string): string {
  return `QVSetup/${parentClubKey}/MatchSetup`;
}

/** For clubs without settings of their own. */
const defaultSetups: readonly MatchSetup[] = ['Match', 'Ladder', 'Result'].map((DisplayName) => ({
  IsEnable: true,
  DisplayName,
}));

/** The entries in the foot menu of the match pages. */
export function footEntries(rows: readonly MatchSetup[]): MatchSetup[] {
  return (rows.length ? rows : defaultSetups).filter(({ IsEnable }) => IsEnable === true);
}

/** Undefined if the club has no setting for this. */
export function mayCreateMatch(
  rows: readonly MatchSetup[],
  isClubMember: boolean,
): boolean | undefined {
  const setup = rows.find(({ IsEnable, Name }) => IsEnable === true && Name === 'Match');
  return setup && (isClubMember ? setup.Member : setup.NonMember) === true;
}
