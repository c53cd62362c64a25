import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { WriteOutcome } from '../../services/cloud/write-outcome.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { AmendmentMails } from './amendment-mail.ts';
import type { PlaceContacts } from './place-contacts.ts';
import { moneyText } from '../money/money.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import { nobodyToTell, StaffNotices } from '../notice/staff-notices.ts';
import { payableAmount } from './amendment.ts';
import type { BookedPlace } from './booked-place.ts';
import { type CopyPaths, mergesForAllCopies, mergesForCopies } from './place-copies.ts';
import { PresentPlaces } from './present-places.ts';

/** Another amount for a place, as the club is told of it. */
interface Amendment {
  readonly place: BookedPlace;
  /** Where the copies of the place lie. */
  readonly copies: CopyPaths;
  /** "12.50" */
  readonly amount: string;
  readonly reason: string;
}

const switches = {
  administrators: 'NotifyToAdminAmendmentOfSessionAmount',
  coaches: 'NotifyToCoachAfterAmendmentOfSessionAmount',
};

/** Changing what is to be paid for a place, up to the fresh start page. */
@Injectable()
export class FeeAmendment {
  private readonly currency = inject(ClubCurrency).current;
  private readonly mails = inject(AmendmentMails);
  private readonly navigation = inject(Navigation);
  private readonly outcome = inject(WriteOutcome);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PresentPlaces);
  private readonly staffNotices = inject(StaffNotices);
  /** One for all tries, so that the reason can't stand twice. */
  private readonly commentKey = inject(FirebaseService).newKey();

  /** After a refusal, which the member reads, nobody is told of it. */
  async save(amendment: Amendment, contacts: PlaceContacts): Promise<void> {
    const { copies, place } = amendment;
    const isAsShown = await this.overlays.during('Please wait', () =>
      this.places.isAsShown(copies, place),
    );
    // The page of the place shows what has become of it.
    if (isAsShown === false) await this.navigation.pop();
    if (!isAsShown) return;
    const isSaved = await this.overlays.during('Please wait', () =>
      this.outcome.acceptedNow(this.merges(amendment)),
    );
    if (!isSaved) return;
    this.overlays.toast('Session amount amended successfully. Please pay now.', { duration: 2500 });
    this.tellClub(amendment, contacts);
    await this.navigation.reset();
  }

  private merges({ copies, amount, reason }: Amendment): Merge[] {
    const dues = { AmountDue: amount, TotalFeesAmount: amount };
    const member = { ...dues, SessionFee: amount };
    return [
      ...mergesForCopies(copies, { session: dues, coach: dues, member }),
      ...mergesForAllCopies(copies, { Comments: reason }, `CommentsByAdmin/${this.commentKey}`),
    ];
  }

  private tellClub(amendment: Amendment, contacts: PlaceContacts): void {
    const { ParentClubKey, CoachKey } = amendment.place;
    const sendTo = nobodyToTell();
    const line = { text: this.noticeOf(amendment, contacts), coachKey: CoachKey };
    this.staffNotices.collect(sendTo, ParentClubKey, [line], contacts.notices, switches).subscribe({
      complete: () => {
        this.staffNotices.send(sendTo, ParentClubKey, { purpose: 'Amend Session Amount' });
      },
    });
    const before = moneyText(payableAmount(amendment.place));
    this.mails.send({ ...amendment, before }, contacts, this.currency());
  }

  private noticeOf({ place, amount, reason }: Amendment, { member }: PlaceContacts): string {
    const before = `${this.currency()?.CurrencySymbol ?? ''}${moneyText(payableAmount(place)) ?? ''}`;
    return [
      `${place.UserName} has changed the payable amount from ${before} to ${amount}`,
      ` for ${place.SessionName}:${place.Days}:${place.StartTime}`,
      ` with ${place.CoachName} at ${place.ClubName ?? ''}. Reason: ${reason}.`,
      ` Member contact number: ${member?.PhoneNumber ?? ''} and Email ID:${member?.EmailID ?? ''}`,
    ].join('');
  }
}
