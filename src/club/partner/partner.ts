/** A partner of the club, or a local business. */
export interface Partner {
  DisplayName?: string;
  /** The web page that its name opens. */
  RedirectedURL?: string;
  IsActive?: boolean;
}

export function partnersPath(parentClubKey: string): string {
  return `Partner/Type2/${parentClubKey}/Partners`;
}

export function businessesPath(parentClubKey: string): string {
  return `Business/Type2/${parentClubKey}`;
}

/** Pictures for the pages of partners and businesses. Only the first one shows. */
export function partnerPicturesPath(parentClubKey: string): string {
  return `Partner/Type2/${parentClubKey}/ImageUrl`;
}
