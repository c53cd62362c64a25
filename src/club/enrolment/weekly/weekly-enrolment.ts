import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { EnrolmentMails, type EnrolmentMailTexts } from '../../mail/enrolment-mail.ts';
import { fullName } from '../../member/full-name.ts';
import type { SignedInPerson } from '../../member/signed-in-member.ts';
import type { ListedSession } from '../../session/listed-session.ts';
import { unconfirmedBooking } from '../../payment/check/warn-may-have-paid.ts';
import { type Session, sessionPath } from '../../session/session-record.ts';
import type { EnrolmentContacts } from '../joining/session-enrolment.ts';
import { type DateChoice, unpaidDates } from './date-choice.ts';
import { freeWeeklyOrder } from './free-weekly-order.ts';
import { weeklyBookingMerges } from './weekly-booking-merges.ts';
import type { WeeklyParticipant } from './weekly-participant.ts';
import { WeeklyPayment } from './weekly-payment.ts';

/** Books dates of a weekly session, and then reloads the start page. */
@Injectable()
export class WeeklyEnrolment {
  private readonly mails = inject(EnrolmentMails);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly payment = inject(WeeklyPayment);
  private readonly records = inject(FreshRecords);

  /**
   * The current record of the session, with all bookings. Undefined if the database doesn't
   * respond.
   */
  async refresh(session: ListedSession): Promise<ListedSession | undefined> {
    const path = sessionPath({ ...session, sessionKey: session.Key });
    const records = await this.overlays.withLoader('Please wait', () =>
      this.records.read<Session>([path]),
    );
    if (!records) return undefined;
    const [record] = records;
    return { ...session, ...record, Sessions: record?.Sessions, Member: record?.Member };
  }

  /**
   * Books dates that the member will pay for later or has already paid for. If the write fails,
   * nothing changes, and the member sees why.
   */
  async book(choice: DateChoice, contacts: EnrolmentContacts): Promise<void> {
    const { session, person } = choice;
    const merges = weeklyBookingMerges(choice, Date.now());
    const isBooked = await this.overlays.withLoader('Please wait', () =>
      this.writer.saveIfOnline(merges),
    );
    if (!isBooked) return;
    // The booking is valid even if the email can't be sent.
    void this.mail(session, person, contacts, enrolment);
    this.overlays.toast(
      unpaidDates(choice).length ? 'Enrolled successfully.' : "Booked. You've already paid.",
    );
    await this.navigation.reset();
  }

  /**
   * Books the dates that have already been paid for, and returns the choice without them. Undefined
   * if the write fails.
   */
  async bookPaid(choice: DateChoice): Promise<DateChoice | undefined> {
    const dates = unpaidDates(choice);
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

  /** The platform books free dates in the same way as paid ones. */
  async bookFree(choice: DateChoice, member: SignedInPerson): Promise<void> {
    await this.payment.withoutCard(freeWeeklyOrder(choice, member, Date.now()), {
      success: 'Payment is successful',
      failure: 'Something went wrong...',
      unknown: unconfirmedBooking('home screen'),
    });
  }

  /** Emails the club to ask for a place. The club then books it. */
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

/** The log entry of a request has the club's usual text too. */
function requestFor(session: ListedSession, { parentClub }: EnrolmentContacts): EnrolmentMailTexts {
  return {
    subject: () => 'Member wants to enrol in a new session',
    message: `Member wants to enrol in the ${session.SessionName} session`,
    log: { ...log, Message: parentClub?.InboundEmailContent },
  };
}
