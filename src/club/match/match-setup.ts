/** What the club offers its players. Each row has its place at the foot of the match pages. */
export interface MatchSetup {
  IsActive?: boolean;
  IsEnable?: boolean;
  /** Its label, and what it leads to: "Match", "Ladder", "Result" or "League". */
  DisplayName?: string;
  /** "Match" stands in the row that says who may create one. */
  Name?: string;
  /** Whether the club's members may, and whether others may. */
  Member?: boolean;
  NonMember?: boolean;
  Code?: number;
  CreateDate?: number;
}

export function matchSetupPath(parentClubKey: string): string {
  return `QVSetup/${parentClubKey}/MatchSetup`;
}

/** For a club that has set up nothing. */
const usualOffer: readonly MatchSetup[] = ['Match', 'Ladder', 'Result'].map((DisplayName) => ({
  IsEnable: true,
  DisplayName,
}));

/** The entries at the foot of the match pages, in their order. */
export function footEntries(rows: readonly MatchSetup[]): MatchSetup[] {
  return (rows.length ? rows : usualOffer).filter(({ IsEnable }) => IsEnable === true);
}

/** Whether a member of the club, or somebody else, may create a match. No value when no row says it. */
export function mayCreateMatch(
  rows: readonly MatchSetup[],
  isClubMember: boolean,
): boolean | undefined {
  const setup = rows.find(({ IsEnable, Name }) => IsEnable === true && Name === 'Match');
  return setup && (isClubMember ? setup.Member : setup.NonMember) === true;
}
