/*
 * Takes a member out of a session once they have confirmed it. Monthly places are ended by a
 * request to the platform, the others by merging an inactive flag into the stored copies. Both
 * ways report a boolean, and only true leads on to the success message and the navigation reset.
 */
import { inject, Injectable } from '@angular/core';
import type { Merge } from '../../services/cloud/merge.ts';
import { WriteOutcome } from '../../services/cloud/write-outcome.ts';
import { oneAtATime } from '../../services/common/one-at-a-time.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestService } from '../../services/web/nest-service.ts';
import type { PlaceContacts } from '../mail/club-contacts.ts';
import { UnenrolmentMails } from '../mail/unenrolment-mail.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import type { RowToPay } from '../payment/session-dues/place-to-pay.ts';
import { paymentKind } from '../session/session-record.ts';
import { type BookedPlace, enrolmentKeys, schoolPlaceKeys } from './booked-place.ts';
import { mergesForAllCopies, mergesForCopies } from './enrolment-copies.ts';

/**
 * Merged into a copy, so the copy's other fields stay.
 */
const inactive = { IsActive: false };

/**
 * Leaving a session, up to the fresh start page. Nothing is deleted. After a refusal, which the
 * member reads, the page stays and nobody is told.
 */
@Injectable()
export class Withdrawal {
  private readonly mails = inject(UnenrolmentMails);
  private readonly member = inject(SignedInMember);
  private readonly navigation = inject(Navigation);
  private readonly nest = inject(NestService);
  private readonly outcome = inject(WriteOutcome);
  private readonly overlays = inject(Overlays);

  /** Of a weekly place only the tapped date is given up. */
  readonly leaveSession = oneAtATime(async (place: RowToPay, contacts: PlaceContacts) => {
    if (!(await this.isSure('Are you sure you want to remove the session?'))) return;
    const isMonthly = paymentKind(place) === 'monthly';
    const hasLeft = isMonthly ? await this.endMonthly(place) : await this.deactivate(place);
    if (!hasLeft) return;
    // Comes after the check above, so mails go out only for a place that was really given up. The
    // call isn't awaited and doesn't delay the success message.
    this.mails.send(place, contacts);
    await this.finish(2500);
  });

  /** The coach's copy stays as it is, and no mail is sent. */
  readonly leaveSchoolSession = oneAtATime(async (place: BookedPlace) => {
    // Checked before the question, so nobody is asked without a signed-in member.
    const member = this.member.person();
    if (!member || !(await this.isSure('Are you sure, you want to remove session?'))) return;
    const hasLeft = await this.accepted(
      mergesForCopies(schoolPlaceKeys(place, member), { session: inactive, member: inactive }),
    );
    if (hasLeft) await this.finish(5000);
  });

  private isSure(question: string): Promise<boolean> {
    return this.overlays.confirm('Session Remove', question);
  }

  private async deactivate(place: RowToPay): Promise<boolean> {
    const member = this.member.person();
    if (!member) return false;
    // A `WeeklyKey` of 'w1' gives 'WeeklySession/w1', which aims the merge at that date instead of
    // the whole place.
    const date = paymentKind(place) === 'weekly' ? `WeeklySession/${place.WeeklyKey}` : '';
    return this.accepted(mergesForAllCopies(enrolmentKeys(place, member), inactive, date));
  }

  /** The platform ends the subscription together with the place. */
  private async endMonthly(place: RowToPay): Promise<boolean> {
    // A thrown failure and a refusing answer both end at the toast below.
    try {
      const answer = await this.overlays.during('Please wait', () =>
        this.nest.removeFromMonthlySession({
          SessionKey: place.$key,
          ParentClubKey: place.ParentClubKey,
          ClubKey: place.ClubKey,
          CoachKey: place.CoachKey,
          MemberKey: place.key,
          MemberClubKey: this.member.person()?.clubKey ?? '',
        }),
      );
      // An answer without a status counts as success, and so does the text '200'. A status of 400
      // goes on to the error.
      if (Number(answer?.status ?? 200) === 200) return true;
      console.error('The monthly place was not ended', answer);
    } catch (failure) {
      console.error('The monthly place was not ended', failure);
    }
    const text = 'Please try again / contact support team';
    this.overlays.toast(text, { kind: 'error', duration: 2000 });
    return false;
  }

  /**
   * Keeps the wait message up while the merges are written. Unlike `endMonthly`, it shows no error
   * of its own on refusal.
   */
  private accepted(merges: readonly Merge[]): Promise<boolean> {
    return this.overlays.during('Please wait', () => this.outcome.accepted(merges));
  }

  /**
   * Call it only after an accepted change, because it announces success unconditionally.
   * `duration` is how long the toast stays, in milliseconds.
   */
  private async finish(duration: number): Promise<void> {
    this.overlays.toast('Session removed successfully', { duration });
    await this.navigation.reset();
  }
}
