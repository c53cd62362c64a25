/*
 * Picks a picture from the club's settings: by name for badminton, by name and surface for tennis,
 * and by activity key for squash.
 */
import { clubSettings } from 'club-settings';
import type { Court } from './court-record.ts';

const { badminton, squash, tennis, other } = clubSettings.courtPictures;
const bySurface = new Map(Object.entries(tennis));

/** The URL of a picture for this kind of court. */
export function courtPicture(
  court: Pick<Court, 'ActivityName' | 'ActivityKey' | 'Surface'>,
): string {
  if (court.ActivityName === 'Badminton') return badminton;
  // A missing or unlisted surface, such as 'Carpet', gets `tennis.other`.
  if (court.ActivityName === 'Tennis') return bySurface.get(court.Surface ?? '') ?? tennis.other;
  return court.ActivityKey === clubSettings.squashActivityKey ? squash : other;
}
