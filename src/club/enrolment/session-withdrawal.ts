import { inject, Injectable } from '@angular/core';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestSession } from '../../services/web/nest/nest-session.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { mergesForAllCopies } from '../place/place-copies.ts';
import type { PlaceContacts } from '../place/place-contacts.ts';
import { inactive, Withdrawal } from '../place/withdrawal.ts';
import { paymentKind } from '../session/session-record.ts';
import type { RowToPay } from './dues/place-to-pay.ts';
import { pathsOfPlace } from './enrolment-record.ts';
import { UnenrolmentMails } from './unenrolment-mail.ts';

/** Leaving a session of a venue. The club hears of it by mail. */
@Injectable()
export class SessionWithdrawal {
  private readonly mails = inject(UnenrolmentMails);
  private readonly member = inject(SignedInMember);
  private readonly nest = inject(NestSession);
  private readonly overlays = inject(Overlays);
  private readonly withdrawal = inject(Withdrawal);

  /** Of a weekly place only the tapped date is given up. */
  leave(place: RowToPay, contacts: PlaceContacts): Promise<void> {
    const isMonthly = paymentKind(place) === 'monthly';
    return this.withdrawal.leave({
      question: 'Are you sure you want to remove the session?',
      endPlace: async () => {
        const hasLeft = isMonthly ? await this.endMonthly(place) : await this.deactivate(place);
        if (hasLeft) this.mails.send(place, contacts);
        return hasLeft;
      },
      successTime: 2500,
    });
  }

  private async deactivate(place: RowToPay): Promise<boolean> {
    const member = this.member.person();
    if (!member) return false;
    const date = paymentKind(place) === 'weekly' ? `WeeklySession/${place.WeeklyKey}` : '';
    return this.withdrawal.write(mergesForAllCopies(pathsOfPlace(place, member), inactive, date));
  }

  /** The platform ends the subscription together with the place. */
  private async endMonthly(place: RowToPay): Promise<boolean> {
    try {
      const answer = await this.overlays.during('Please wait', () =>
        this.nest.removeFromMonthly({
          SessionKey: place.$key,
          ParentClubKey: place.ParentClubKey,
          ClubKey: place.ClubKey,
          CoachKey: place.CoachKey,
          MemberKey: place.key,
          MemberClubKey: this.member.person()?.clubKey ?? '',
        }),
      );
      if (Number(answer?.status ?? 200) === 200) return true;
      console.error('The monthly place was not ended', answer);
    } catch (failure) {
      console.error('The monthly place was not ended', failure);
    }
    const text = 'Please try again / contact support team';
    this.overlays.toast(text, { kind: 'error', duration: 2000 });
    return false;
  }
}
