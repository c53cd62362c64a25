/*
 * Saves a new amount for a booked place and tells the club about it. `save` first compares the
 * stored place with the one on the page, then writes the amounts, the installments and the reason
 * to all copies in one call, and only then notifies the staff, sends the mails and resets the
 * navigation. Each step depends on the one before, so a place that has changed or a failed write
 * ends it early with `stopped`. The old amount in the messages comes from the place that was
 * passed in, not from the records just written.
 */
import { inject, Injectable } from '@angular/core';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import type { Merge } from '../../services/cloud/merge.ts';
import { RecordWriter } from '../../services/cloud/record-writer.ts';
import { sent, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { moneyText } from '../money/money.ts';
import { noRecipients, StaffNotifier } from '../notification/staff-notifier.ts';
import { ClubCurrency } from '../parent-club/currency.ts';
import { AmendmentMails } from './amendment-mail.ts';
import { payableAmount } from './amendment.ts';
import type { BookedPlace } from './booked-place.ts';
import { amendedInstallments } from './installments.ts';
import { PlaceCheck } from './place-check.ts';
import type { PlaceContacts } from './place-contacts.ts';
import { mergesForAllCopies, mergesForCopies, type PlaceCopyPaths } from './place-copies.ts';

/**
 * What the member has entered, with the place as the page showed it. `place` must still have the
 * old amounts, because the messages and the split of the installments are worked out from them.
 */
interface Amendment {
  readonly place: BookedPlace;
  readonly copies: PlaceCopyPaths;
  /** "12.50" */
  readonly amount: string;
  readonly reason: string;
}

/**
 * The `Type` values that are looked up in the club's notification setups, one for each group of
 * staff.
 */
const notificationTypes = {
  administrators: 'NotifyToAdminAmendmentOfSessionAmount',
  coaches: 'NotifyToCoachAfterAmendmentOfSessionAmount',
};

/** Changes the amount due for a place, then reloads the start page. */
@Injectable()
export class FeeAmendment {
  /**
   * A function rather than a value, so it is called only when a message is written and gives the
   * currency known by then.
   */
  private readonly currency = inject(ClubCurrency).current;
  private readonly mails = inject(AmendmentMails);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);
  private readonly staffNotifier = inject(StaffNotifier);
  /** The same key for every attempt, so that a retry doesn't save the reason twice. */
  private readonly commentKey = inject(FirebaseService).newKey();

  /** If this fails, the member sees why, and the club isn't notified. */
  async save(amendment: Amendment, contacts: PlaceContacts): Promise<SubmitResult> {
    const { copies, place } = amendment;
    const comparison = await this.overlays.withLoader('Please wait', () =>
      this.places.compare(copies, place),
    );
    // The place's page shows what has changed.
    if (comparison === 'changed') await this.navigation.pop();
    // Also covers "unknown", when the club can't be reached. The member then stays on the page,
    // and `compare` has already told them why.
    if (comparison !== 'unchanged') return stopped;
    const isSaved = await this.overlays.withLoader('Please wait', () =>
      this.writer.saveIfOnline(this.merges(amendment)),
    );
    if (!isSaved) return stopped;
    this.overlays.toast('Session amount amended successfully. Please pay now.', { duration: 2500 });
    // Isn't awaited, so slow notices don't delay the start page. It must come after the check of
    // `isSaved`, or the club would hear of a change that wasn't saved.
    this.notifyClub(amendment, contacts);
    await this.navigation.reset();
    return sent;
  }

  /**
   * Lists every write of one amendment, so that they can be saved together. With 84 changed to
   * 60.00 and two unpaid installments of 42.00, each copy gets 60.00 as its amount due and 30.00
   * in each installment.
   */
  private merges({ place, copies, amount, reason }: Amendment): Merge[] {
    const { Installment: installments } = place;
    // `FullInstallmentAmount` is added only if the place has a list of installments. Otherwise the
    // spread of undefined adds nothing.
    const amounts = {
      AmountDue: amount,
      TotalFeesAmount: amount,
      ...(installments && ({ FullInstallmentAmount: amount } satisfies Partial<BookedPlace>)),
    };
    const member = { ...amounts, SessionFee: amount };
    return [
      ...mergesForCopies(copies, { session: amounts, coach: amounts, member }),
      ...amendedInstallments(installments ?? [], amount).flatMap(({ Key, AmountDue }) =>
        mergesForAllCopies(copies, { AmountDue, TotalFeesAmount: AmountDue }, `Installment/${Key}`),
      ),
      ...mergesForAllCopies(copies, { Comments: reason }, `CommentsByAdmin/${this.commentKey}`),
    ];
  }

  private notifyClub(amendment: Amendment, contacts: PlaceContacts): void {
    const { ParentClubKey, CoachKey } = amendment.place;
    // `collect` and `send` share this object. `send` runs only once `collect` has completed, so
    // nothing goes out to a half-filled list.
    const sendTo = noRecipients();
    const line = { text: this.notificationText(amendment, contacts), coachKey: CoachKey };
    this.staffNotifier
      .collect(sendTo, ParentClubKey, [line], contacts.notificationSetups, notificationTypes)
      .subscribe({
        complete: () => {
          this.staffNotifier.send(sendTo, ParentClubKey, { purpose: 'Amend Session Amount' });
        },
      });
    // Doesn't wait for the notices above: the mails are sent even while the recipients are still
    // being collected.
    const before = moneyText(payableAmount(amendment.place));
    this.mails.send({ ...amendment, before }, contacts, this.currency());
  }

  private notificationText(
    { place, amount, reason }: Amendment,
    { member }: PlaceContacts,
  ): string {
    // An unknown currency or amount becomes an empty string, so the message never contains
    // "undefined".
    const before = `${this.currency()?.CurrencySymbol ?? ''}${moneyText(payableAmount(place)) ?? ''}`;
    return [
      `${place.UserName} has changed the payable amount from ${before} to ${amount}`,
      ` for ${[place.SessionName, place.Days, place.StartTime].join(':')}`,
      ` with ${place.CoachName ?? ''} at ${place.ClubName ?? ''}. Reason: ${reason}.`,
      ` Member contact number: ${member?.PhoneNumber ?? ''} and Email ID:${member?.EmailID ?? ''}`,
    ].join('');
  }
}
