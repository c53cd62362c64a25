/** What a coach has written about a member. */
export interface CoachNote {
  MemberKey: string;
  MemberName: string;
  NotesAddedBy: string;
  SessionName: string;
  Notes: string;
  IsActive: boolean;
}

export function notesPath(parentClubKey: string, clubKey: string): string {
  return `Note/${parentClubKey}/${clubKey}`;
}
