/*
 * Sends an email and a notification for a booking that has been made. `send` takes both from the
 * same slots and the signed-in member. It starts the email first and goes straight on to the
 * notifier, so a rejected email request is only logged and the notification still goes out.
 */
import { inject, Injectable } from '@angular/core';
import { EmailService } from '../../../services/web/email-service.ts';
import { fullName } from '../../member/full-name.ts';
import type { Person } from '../../member/person-record.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { courtMail, type CourtMailFacts, type MailedSlot } from './court-mail.ts';
import { CourtNotifier } from './court-notifier.ts';

/**
 * Emails a booking confirmation, and notifies the member and the club. Callers don't wait for it.
 */
@Injectable({ providedIn: 'root' })
export class BookingConfirmation {
  private readonly email = inject(EmailService);
  private readonly member = inject(SignedInMember).person;
  private readonly courtNotifier = inject(CourtNotifier);

  /** Without the booker's `record`, the administrators aren't notified. */
  send(
    slots: readonly MailedSlot[],
    record: Pick<Person, 'EmailID' | 'FirstName' | 'LastName'> | undefined,
    facts: Omit<CourtMailFacts, 'booker'>,
  ): void {
    const member = this.member();
    // Without a signed-in member neither the email nor the notification goes out, even if a
    // `record` was passed.
    if (!member) return;
    const booker = record ?? { FirstName: member.name, LastName: '', EmailID: member.email };
    this.email
      .sendCourtMail(courtMail(slots, { ...facts, booker }))
      .catch((error: unknown) => console.error("The confirmation wasn't emailed", error));
    // The name comes from `record` and not from `booker`, so the fallback name above never reaches
    // the administrators. An empty name becomes undefined, at which the notifier stops after the
    // member. Only the first slot's court is named.
    this.courtNotifier.notify({
      booker: member,
      bookerName: fullName(record) || undefined,
      courts: slots[0]?.court.CourtName ?? '',
      purpose: 'Court Booking Confirm',
    });
  }
}
