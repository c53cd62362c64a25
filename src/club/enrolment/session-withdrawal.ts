/*
 * Works out what a withdrawal changes and carries it out, depending on the kind of payment.
 * `withdraw` passes the question, the place as shown, the paths of its copies and a save step to
 * `Withdrawal`. In the save step, a monthly place ends through a request to the platform;
 * otherwise the copies are written directly, for a weekly place with new amounts. The club is
 * emailed after a save that succeeded.
 */
import { inject, Injectable } from '@angular/core';
import { today } from '../../services/calendar/calendar-day.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { NestSession } from '../../services/web/nest/nest-session.ts';
import { SignedInMember } from '../member/signed-in-member.ts';
import { moneyText, sumOf } from '../money/money.ts';
import type { PlaceContacts } from '../place/place-contacts.ts';
import { PlaceCheck } from '../place/place-check.ts';
import { mergesForAllCopies, pathsWithin, type PlaceCopyPaths } from '../place/place-copies.ts';
import { inactive, Withdrawal } from '../place/withdrawal.ts';
import { paymentKind } from '../session/session-record.ts';
import type { OwnedPlace } from './checkout/payment-lists.ts';
import { type EnrolmentToPay, isPayableDate } from './checkout/place-to-pay.ts';
import { enrolmentRow, type EnrolmentRow } from './enrolment-rows.ts';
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
  private readonly places = inject(PlaceCheck);
  private readonly withdrawal = inject(Withdrawal);

  /** For a weekly place, this only removes the tapped date. */
  async withdraw(place: EnrolmentToPay, contacts: PlaceContacts): Promise<void> {
    const member = this.member.person();
    // Without a signed-in member the paths can't be built, so nothing is asked or changed.
    if (!member) return;
    const kind = paymentKind(place);
    // For the tapped date 'second' this is 'WeeklySession/second'. `copies` then points at that
    // date, while `placeCopies` still points at the place, which holds the amounts.
    const date = kind === 'weekly' ? `WeeklySession/${place.WeeklyKey}` : '';
    const placeCopies = sessionPlacePaths(place, member);
    const copies = pathsWithin(placeCopies, date);
    await this.withdrawal.withdraw({
      question: 'Are you sure you want to remove the session?',
      shown: date ? (place.WeeklySession?.find(({ Key }) => Key === place.WeeklyKey) ?? {}) : place,
      copies,
      saveWithdrawal: async () => {
        const hasLeft =
          kind === 'monthly'
            ? await this.endMonthly(place, place.MemberClubKey ?? member.clubKey)
            : await this.deactivate(copies, date ? place : undefined, placeCopies);
        // The email isn't awaited and can't change the result.
        if (hasLeft) this.mails.send(place, contacts);
        return hasLeft;
      },
      successTime: 2500,
    });
  }

  /** Without one of its dates, a weekly place costs less. Another phone may have added dates. */
  private async deactivate(
    copies: PlaceCopyPaths,
    weekly: EnrolmentToPay | undefined,
    placeCopies: PlaceCopyPaths,
  ): Promise<boolean> {
    const merges = mergesForAllCopies(copies, inactive);
    if (!weekly) return this.writer.saveIfOnline(merges);
    // The amounts come from a fresh read, because the page may lack a date that was added since.
    // If the read returns nothing, nothing is written.
    const fresh = await this.places.read(placeCopies);
    if (!fresh) return false;
    const current = enrolmentRow({ ...weekly, ...fresh.member } as OwnedPlace, today());
    const amounts = amountWithoutDate(current, weekly.WeeklyKey);
    // The date and the amounts are saved in one call, so that a date can't go while its price
    // stays.
    return this.writer.saveIfOnline([...merges, ...mergesForAllCopies(placeCopies, amounts)]);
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
      // A status may be a text, and a response without one counts as success: '400' is a refusal,
      // a missing status is taken as 200.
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

/** What is still due for a weekly place without the tapped date. */
function amountWithoutDate({ WeeklySession = [] }: EnrolmentRow, removed: string | undefined) {
  // The record still has the removed date as active, since its change isn't saved yet, so it is
  // left out by key. With 8.00 and 9.00 still due beside it, the amount is 17.00.
  const dates = WeeklySession.filter((date) => date.Key !== removed && isPayableDate(date));
  const AmountDue = moneyText(sumOf(dates.map((date) => date.AmountDue)));
  return { AmountDue, AmountToShow: AmountDue, TotalFeesAmount: AmountDue };
}
