import { inject, Injectable, type Signal } from '@angular/core';
import { clubSettings } from 'club-settings';
import { combineLatest, filter, map, type Observable, of } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';
import type { NotificationEmailRequest } from '../../services/web/nest/nest-mail.ts';
import type { CoachContact } from '../coach/coach-record.ts';
import { Coaches } from '../coach/coaches.ts';
import type { FamilyMember } from '../member/family.ts';
import { fullName } from '../member/full-name.ts';
import { type ParentClub, parentClubPath } from '../parent-club/parent-club.ts';

/** The fields that a question about a camp needs, whether it's booked or not. */
interface EnquiredCamp {
  readonly CampName?: string;
  readonly ParentClubKey?: string;
  readonly Coach?: Readonly<Record<string, { readonly CoachKey?: string }>>;
}

/** Who gets a question about a camp. */
export interface CampContacts {
  readonly parentClub: ParentClub;
  /** The camp's first coach with an email address. */
  readonly coach?: CoachContact;
}

/**
 * Prepares a question about a camp for `HolidayCampQuery`. It goes to the coach, or to the club's
 * administrator if there is none. The administrator always gets a copy. Undefined if there is no
 * email address.
 */
export function campEnquiry(
  { CampName }: EnquiredCamp,
  { coach, parentClub }: CampContacts,
  askers: readonly FamilyMember[],
  Message = '',
): NotificationEmailRequest | undefined {
  const { ParentClubName, ParentClubAdminEmailID, ParentClubAppIconURL } = parentClub;
  const address = coach?.EmailID || ParentClubAdminEmailID;
  if (!address) return undefined;
  return {
    Members: askers.map(({ key, record }) => ({
      MemberKey: key,
      MemberName: fullName(record),
      MemberEmail: record.EmailID,
    })),
    ImagePath: ParentClubAppIconURL,
    FromEmail: clubSettings.senderAddress,
    FromName: ParentClubName,
    ToEmail: address,
    ToName: coach ? fullName(coach) : ParentClubName,
    CCName: ParentClubName,
    CCEmail: ParentClubAdminEmailID,
    Subject: `Holidaycamp Query : ${asText(CampName)}`,
    Message,
    ReplyTo: address,
    IsSendCopyToMember: false,
  };
}

@Injectable({ providedIn: 'root' })
class ContactsOfCamps {
  private readonly coaches = inject(Coaches);
  private readonly firebase = inject(FirebaseService);

  of({ ParentClubKey = '', Coach }: EnquiredCamp): Observable<CampContacts> | undefined {
    if (!ParentClubKey) return undefined;
    const parentClub = this.firebase.live<ParentClub>(parentClubPath(ParentClubKey));
    const coaches = Object.values(asRecords<{ CoachKey?: string }>(Coach)).map(({ CoachKey }) =>
      CoachKey ? this.coaches.contact(ParentClubKey, CoachKey) : of(undefined),
    );
    return combineLatest({
      parentClub: parentClub.pipe(filter((record) => record !== null)),
      coach: (coaches.length ? combineLatest(coaches) : of([])).pipe(
        map((known) => known.find((coach) => coach?.EmailID)),
        retryOnRevisit<CoachContact | undefined>(undefined),
      ),
    });
  }
}

/** Undefined until the contacts have loaded. */
export function injectCampContacts(
  camp: () => EnquiredCamp | undefined,
): Signal<CampContacts | undefined> {
  const contacts = inject(ContactsOfCamps);
  return liveRead(() => {
    const known = camp();
    return known && contacts.of(known);
  });
}
