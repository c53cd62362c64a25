import { inject, Injectable } from '@angular/core';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestSession } from '../../services/web/nest/nest-session.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { totalText } from '../money/money.ts';
import type { PlaceContacts } from '../place/place-contacts.ts';
import { mergesForAllCopies, pathsWithin } from '../place/place-copies.ts';
import { inactive, Withdrawal } from '../place/withdrawal.ts';
import { paymentKind } from '../session/session-record.ts';
import { type EnrolmentToPay, isPayableDate } from './checkout/place-to-pay.ts';
import { sessionPlacePaths } from './enrolment-record.ts';
import { UnenrolmentMails } from './unenrolment-mail.ts';

/** Takes a member out of a session at a venue, and notifies the club by email. */
@Injectable()
export class SessionWithdrawal {
  private readonly mails = inject(UnenrolmentMails);
  private readonly member = inject(SignedInMember);
  private readonly nest = inject(NestSession);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly withdrawal = inject(Withdrawal);

  /** For a weekly place, only the tapped date is given up. */
  async withdraw(place: EnrolmentToPay, contacts: PlaceContacts): Promise<void> {
    const member = this.member.person();
    if (!member) return;
    const kind = paymentKind(place);
    const date = kind === 'weekly' ? `WeeklySession/${place.WeeklyKey}` : '';
    const placeCopies = sessionPlacePaths(place, member);
    const copies = pathsWithin(placeCopies, date);
    const merges = [
      ...mergesForAllCopies(copies, inactive),
      ...(date ? mergesForAllCopies(placeCopies, amountWithoutDate(place)) : []),
    ];
    await this.withdrawal.withdraw({
      question: 'Are you sure you want to remove the session?',
      shown: date ? (place.WeeklySession?.find(({ Key }) => Key === place.WeeklyKey) ?? {}) : place,
      copies,
      saveWithdrawal: async () => {
        const hasLeft =
          kind === 'monthly'
            ? await this.endMonthly(place, place.MemberClubKey ?? member.clubKey)
            : await this.writer.saveIfOnline(merges);
        if (hasLeft) this.mails.send(place, contacts);
        return hasLeft;
      },
      successTime: 2500,
    });
  }

  /** The platform ends the subscription together with the place. */
  private async endMonthly(place: EnrolmentToPay, MemberClubKey: string): Promise<boolean> {
    try {
      const response = await this.nest.removeFromMonthly({
        SessionKey: place.$key,
        ParentClubKey: place.ParentClubKey,
        ClubKey: place.ClubKey,
        CoachKey: place.CoachKey,
        MemberKey: place.key,
        MemberClubKey,
      });
      if (Number(response?.status ?? 200) === 200) return true;
      console.error("Couldn't end the monthly place", response);
    } catch (error) {
      console.error("Couldn't end the monthly place", error);
    }
    const text = 'Please try again / contact support team';
    this.overlays.toast(text, { kind: 'error', duration: 2000 });
    return false;
  }
}

/** What is still due for a weekly place once the tapped date has been given up. */
function amountWithoutDate({ WeeklySession = [], WeeklyKey }: EnrolmentToPay) {
  const dates = WeeklySession.filter((date) => date.Key !== WeeklyKey && isPayableDate(date));
  const AmountDue = totalText(dates.map((date) => date.AmountDue));
  return { AmountDue, AmountToShow: AmountDue, TotalFeesAmount: AmountDue };
}
