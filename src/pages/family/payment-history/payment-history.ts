/*
 * Reads the signed-in member's payments from the Node service and the club's venues from the cloud
 * as two separate live reads. They meet only in whereOf, which looks up a payment's venue by its
 * key, so the payments can show first and gain their venue names later. Without a member neither
 * read starts.
 */
import { Component, computed, inject } from '@angular/core';
import { defer, map } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import { type PastPayment, pastPayments } from '../../../club/payment/amounts/past-payments.ts';
import { shortVenueName, Venues } from '../../../club/venue/venue.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { NodeService } from '../../../services/web/node-service.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Everything that the family has paid for sessions. */
@Component({
  selector: 'club-payment-history',
  imports: [Amount, ListStatus, PageHeader],
  templateUrl: './payment-history.html',
  styleUrl: './payment-history.css',
})
export class PaymentHistory {
  private readonly member = inject(SignedInMember).person;
  private readonly node = inject(NodeService);
  private readonly allVenues = inject(Venues);
  protected readonly currency = inject(ClubCurrency).current;

  protected readonly payments = liveRead(() => {
    const member = this.member();
    if (!member) return undefined;
    const { parentClubKey, memberKey } = member;
    // The request isn't sent until something subscribes, and each subscription sends a new one.
    // pastPayments then turns the answer into single payments, one for each month of a monthly
    // entry.
    return defer(() => this.node.paidSessions(parentClubKey, memberKey)).pipe(map(pastPayments));
  });
  private readonly venues = liveRead(() => {
    const member = this.member();
    return member && this.allVenues.enabled(member.parentClubKey);
  });
  /** By venue key. */
  private readonly venueNames = computed(() =>
    Object.fromEntries((this.venues() ?? []).map((venue) => [venue.$key, shortVenueName(venue)])),
  );

  /** "Ana Ruiz @ RIV" */
  protected whereOf({ coach, clubKey }: PastPayment): string {
    // A part that is absent takes its separator with it: before the venues have loaded this gives
    // "Ana Ruiz", and without a coach "RIV".
    return [coach, this.venueNames()[clubKey]].filter(Boolean).join(' @ ');
  }
}
