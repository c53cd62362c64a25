import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { moneyText } from '../money/money.ts';
import { noRecipients, StaffNotifier } from '../notification/staff-notifier.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import { AmendmentMails } from './amendment-mail.ts';
import { payableAmount } from './amendment.ts';
import type { BookedPlace } from './booked-place.ts';
import { PlaceCheck } from './place-check.ts';
import type { PlaceContacts } from './place-contacts.ts';
import { mergesForAllCopies, mergesForCopies, type PlaceCopyPaths } from './place-copies.ts';

/** Another amount for a place, as the club is told of it. */
interface Amendment {
  readonly place: BookedPlace;
  /** Where the copies of the place lie. */
  readonly copies: PlaceCopyPaths;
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
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);
  private readonly staffNotifier = inject(StaffNotifier);
  /** One for all tries, so that the reason can't stand twice. */
  private readonly commentKey = inject(FirebaseService).newKey();

  /** After a refusal, which the member reads, nobody is told of it. */
  async save(amendment: Amendment, contacts: PlaceContacts): Promise<void> {
    const { copies, place } = amendment;
    const isAsShown = await this.overlays.withLoader('Please wait', () =>
      this.places.isUnchanged(copies, place),
    );
    // The page of the place shows what has become of it.
    if (isAsShown === false) await this.navigation.pop();
    if (!isAsShown) return;
    const isSaved = await this.overlays.withLoader('Please wait', () =>
      this.writer.saveIfOnline(this.merges(amendment)),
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
    const sendTo = noRecipients();
    const line = { text: this.noticeOf(amendment, contacts), coachKey: CoachKey };
    this.staffNotifier
      .collect(sendTo, ParentClubKey, [line], contacts.notices, switches)
      .subscribe({
        complete: () => {
          this.staffNotifier.send(sendTo, ParentClubKey, { purpose: 'Amend Session Amount' });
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
