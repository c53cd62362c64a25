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

/** The mails that the signed-in member writes to coaches. */
@Injectable({ providedIn: 'root' })
export class CoachMails {
  private readonly member = inject(SignedInMember);
  private readonly freshRecords = inject(FreshRecords);

  /**
   * A new mail, in which the member has only to write what it is about. No value when the club gives
   * no answer, which the member has been told.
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

/** What the club's records lack is empty in the mail. */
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
    Message: `Dear ${coachName}${signatureOf(member)}`,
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
