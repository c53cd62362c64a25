/** What a coach has written about a member. */
export interface CoachNote {
  MemberKey: string;
  MemberName: string;
  NotesAddedBy: string;
  SessionName: string;
  Notes: string;
  IsActive: boolean;
}

/** Where the notes about the members of a venue lie. */
export function notesPath(parentClubKey: string, clubKey: string): string {
  return `Note/${parentClubKey}/${clubKey}`;
}
