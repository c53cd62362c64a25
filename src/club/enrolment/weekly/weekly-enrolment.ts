import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { EnrolmentMails, type EnrolmentMailTexts } from '../../mail/enrolment-mail.ts';
import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { type Session, sessionPath } from '../../session/session-record.ts';
import type { EnrolmentContacts } from '../joining/session-enrolment.ts';
import { type DateChoice, owedDates } from './date-choice.ts';
import { freeWeeklyOrder } from './free-weekly-order.ts';
import { weeklyBookingMerges } from './weekly-booking-merges.ts';
import type { WeeklyParticipant } from './weekly-participant.ts';
import { WeeklyPayment } from './weekly-payment.ts';

/** Taking part in dates of a weekly session, up to the fresh start page. */
@Injectable()
export class WeeklyEnrolment {
  private readonly mails = inject(EnrolmentMails);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly payment = inject(WeeklyPayment);
  private readonly records = inject(FreshRecords);

  /** The session as it stands now, with everybody's bookings. No value when the club doesn't answer. */
  async refresh(session: ListedSession): Promise<ListedSession | undefined> {
    const path = sessionPath({ ...session, sessionKey: session.Key });
    const record = await this.overlays.withLoader('Please wait', () =>
      this.records.readOne<Session>(path),
    );
    if (record === undefined) return undefined;
    return { ...session, ...record, Sessions: record?.Sessions, Member: record?.Member };
  }

  /**
   * Books what is paid later, or was paid before. After a refusal, which the member reads, all is as
   * before.
   */
  async book(choice: DateChoice, contacts: EnrolmentContacts): Promise<void> {
    const { session, person } = choice;
    const merges = weeklyBookingMerges(choice, Date.now());
    const isBooked = await this.overlays.withLoader('Please wait', () =>
      this.writer.saveIfOnline(merges),
    );
    if (!isBooked) return;
    // The booking stands whatever becomes of the mail.
    void this.mail(session, person, contacts, enrolment);
    this.overlays.toast(
      owedDates(choice).length ? 'Enrolled successfully.' : "Booked. You've already paid.",
    );
    await this.navigation.reset();
  }

  /**
   * Books those of the dates that were paid before, and gives the choice of the others, which are left
   * to pay. No value after a refusal.
   */
  async bookPaid(choice: DateChoice): Promise<DateChoice | undefined> {
    const dates = owedDates(choice);
    const paid = choice.dates.filter((date) => !dates.includes(date));
    if (!paid.length) return choice;
    const merges = weeklyBookingMerges({ ...choice, dates: paid }, Date.now());
    const isBooked = await this.overlays.withLoader('Please wait', () =>
      this.writer.saveIfOnline(merges),
    );
    if (!isBooked) return undefined;
    const names = paid.map(({ SessionName }) => SessionName).join(', ');
    this.overlays.toast(`Booked, as you've already paid: ${names}`);
    return { ...choice, dates };
  }

  /** Books what costs nothing: the platform does it, as if it were paid. */
  async bookFree(choice: DateChoice, member: SignedInPerson): Promise<void> {
    await this.payment.withoutCard(freeWeeklyOrder(choice, member, Date.now()), {
      success: 'Payment is successful',
      failure: 'Something went wrong...',
    });
  }

  /** Asks the club for a place, which it gives itself. */
  async askForPlace(
    session: ListedSession,
    person: WeeklyParticipant,
    contacts: EnrolmentContacts,
  ): Promise<void> {
    const texts = requestFor(session, contacts);
    const isSent = await this.overlays.withLoader('Please wait', () =>
      this.mail(session, person, contacts, texts),
    );
    if (isSent) return this.navigation.reset();
    this.overlays.toast("We couldn't send the email. Please try again.", { kind: 'error' });
  }

  private async mail(
    session: ListedSession,
    person: WeeklyParticipant,
    contacts: EnrolmentContacts,
    texts: EnrolmentMailTexts,
  ): Promise<boolean> {
    const place = {
      ...contacts,
      session,
      memberName: fullName(person),
      phoneNumber: person.PhoneNumber,
    };
    const isSent = await this.mails.sendAndWait(place, texts);
    if (isSent) this.overlays.toast('Mail sent successfully.');
    return isSent;
  }
}

const log = { Subject: 'Session Enrolment', Type: 'Session Enrolment' };

const enrolment: EnrolmentMailTexts = {
  subject: (coachName) => `Weekly Session Enrolment: ${coachName}`,
  log,
};

/** The log has the club's usual text also for a request. */
function requestFor(session: ListedSession, { parentClub }: EnrolmentContacts): EnrolmentMailTexts {
  return {
    subject: () => 'Member wants to enroll into a new session',
    message: `Member wants to enroll into ${session.SessionName} session`,
    log: { ...log, Message: parentClub?.InboundEmailContent },
  };
}
