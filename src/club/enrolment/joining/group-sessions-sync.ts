/*
 * Sends a booked place to the group-sessions service as one request, by term or by month. `add`
 * picks the request from the session's payment kind and returns at once, so its caller can't wait
 * for the result. A failed request is only logged.
 */
import { inject, Injectable } from '@angular/core';
import { GroupSessionsService } from '../../../services/web/group-sessions-service.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { sessionFee } from '../../session/session-fee.ts';
import { firstDayOf, sessionMonths } from '../../session/session-months.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { NewPlace } from './new-place.ts';

/** Reports new places to the group-sessions service. If that fails, the place is still booked. */
@Injectable({ providedIn: 'root' })
export class GroupSessionsSync {
  private readonly service = inject(GroupSessionsService);
  private readonly member = inject(SignedInMember);

  /** Runs in the background. If the place was paid for earlier, the amount due is 0. */
  add(place: NewPlace, wasPaid: boolean): void {
    // Every kind other than monthly goes to `addToTerm`, installments included.
    const isMonthly = paymentKind(place.session) === 'monthly';
    const request = isMonthly ? this.addMonthly(place) : this.addToTerm(place, wasPaid);
    request.catch((error: unknown) =>
      console.error("Couldn't update the group-sessions service", error),
    );
  }

  private addToTerm({ session, person }: NewPlace, wasPaid: boolean): Promise<void> {
    // Without a fee the service gets empty text, but a place already paid for still has '0' due.
    const fee = sessionFee(session, person) ?? '';
    return this.service.enrolInTerm(
      { ...session, sessionKey: session.Key },
      {
        member_id: person.Key,
        amount_due: wasPaid ? '0' : fee,
        total_amount: fee,
        is_active: true,
      },
    );
  }

  private async addMonthly({ session, person, monthly }: NewPlace): Promise<void> {
    const months = sessionMonths(session);
    // A session of a single month gives the same month as first and last.
    const [first, last] = [months.at(0), months.at(-1)];
    // Without months there is no period to send, so this ends quietly and logs nothing.
    if (!first || !last) return;
    const member = {
      member_id: person.Key,
      enrol_start_month: firstDayOf(first),
      enrol_end_month: firstDayOf(last),
      enrolled_days: monthly.days,
      month_amount: monthly.fee ?? '',
      subscription_status: 0,
      enrolled_date: new Date().toISOString(),
      planid: monthly.planId,
      is_active: true,
    } as const;
    // Read before the wait, so that a sign-out during it can't change who is recorded.
    const updatedBy = this.member.person()?.memberKey ?? '';
    // Let the start page send its own requests first.
    await new Promise((resolve) => setTimeout(resolve, 300));
    await this.service.enrolByMonth({ ...session, sessionKey: session.Key }, member, updatedBy);
  }
}
