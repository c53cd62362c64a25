/** A partner of the club or a business near it, as it presents them to its members. */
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

/** The pictures above both; the first one counts. */
export function partnerPicturesPath(parentClubKey: string): string {
  return `Partner/Type2/${parentClubKey}/ImageUrl`;
}
