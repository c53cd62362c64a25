import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import type { CoachMailRequest } from '../../services/web/mail-requests.ts';
import type { Coach } from '../coach/coach-record.ts';
import { fullName } from '../member/full-name.ts';
import { type Person, personPath } from '../member/person-record.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { type ParentClub, parentClubPath } from '../parent-club/parent-club.ts';
import { signatureOf } from './signature.ts';

/** Emails from the signed-in member to coaches. */
@Injectable({ providedIn: 'root' })
export class CoachMails {
  private readonly member = inject(SignedInMember);
  private readonly freshRecords = inject(FreshRecords);

  /**
   * Prepares an email that only lacks its subject and the member's own text. Undefined if the
   * club's records can't be read. The member has then seen an error.
   */
  async begin(coach: Partial<Coach>): Promise<CoachMailRequest | undefined> {
    const keys = this.member.person();
    if (!keys) return undefined;
    const [member, parentClub] =
      (await this.freshRecords.read<object>([
        personPath(keys),
        parentClubPath(keys.parentClubKey),
      ])) ?? [];
    return parentClub === undefined ? undefined : coachMail(coach, member ?? {}, parentClub ?? {});
  }
}

/** Fields that the club's records lack are empty. */
export function coachMail(
  coach: Partial<Coach>,
  member: Partial<Person>,
  parentClub: ParentClub,
): CoachMailRequest {
  const { ParentClubName = '', ParentClubAppIconURL = '' } = parentClub;
  const { EmailID = '', PhoneNumber = '' } = member;
  const [coachName, memberName] = [fullName(coach), fullName(member)];
  return {
    ToEmail: coach.EmailID ?? '',
    ToName: coachName,
    ImagePath: ParentClubAppIconURL,
    FromName: ParentClubName,
    FromEmail: clubSettings.senderAddress,
    Subject: '',
    Message: `Dear ${coachName || 'coach'}${signatureOf(member)}`,
    CoachName: coachName,
    CoachKey: '',
    PhoneNo: PhoneNumber,
    MemberEmailId: EmailID,
    Type: '',
    Date: '',
    ToUserEmail: EmailID,
    ToUserName: memberName,
    CCName: ParentClubName,
    CCEmail: parentClub.ParentClubAdminEmailID ?? '',
  };
}
