import { inject, Injectable } from '@angular/core';
import { FreshRecords, type RecordSource } from '../../services/cloud/fresh-records.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { UnconfirmedPayments } from '../payment/check/unconfirmed-payments.ts';
import type { PlaceCopyPaths } from './place-copies.ts';
import {
  countPaidParts,
  isEnrolled,
  placeSince,
  type PlaceSnapshot,
  type PlaceStatus,
} from './place-snapshot.ts';

export const ALREADY_ENROLLED = 'Already enrolled';

const MAY_HAVE_PAID = `You may already have paid for this. If you haven't, tap Pay, then "I haven't paid".`;

/** The session, camp or tournament in which someone wants a place. */
interface PlaceOffer<Offered> {
  readonly record: RecordSource<Offered>;
  /** Returns why nobody can get a place now, or undefined if there are places. */
  readonly unavailableReason: (offered: Offered | null) => string | undefined;
}

/**
 * Re-reads a place just before writing to it. Another phone, the club or a payment may have changed
 * it since the page was opened. If so, this tells the member, and nothing may be written.
 */
@Injectable({ providedIn: 'root' })
export class PlaceCheck {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly overlays = inject(Overlays);
  private readonly records = inject(FreshRecords);

  /**
   * Call this before someone gets a place. Returns the place as it is now, because the person may
   * have had it before. Returns undefined if they can't get it.
   */
  async checkAvailable<Offered extends { readonly StartDate?: string }>(
    paths: PlaceCopyPaths,
    offer: PlaceOffer<Offered>,
  ): Promise<PlaceSnapshot | undefined> {
    const [records, place] = await Promise.all([
      this.records.read([offer.record]),
      this.read(paths),
    ]);
    if (!records || !place) return undefined;
    const [offered = null] = records;
    const reason = isEnrolled(place.session) ? ALREADY_ENROLLED : offer.unavailableReason(offered);
    if (!reason) return placeSince(offered?.StartDate, place);
    this.showInfo(reason);
    return undefined;
  }

  /**
   * Call this before you cancel a place or change its price. "changed" means that the place has
   * since been cancelled, that more of it is paid than the page shows, or that a card payment may
   * still arrive. "unknown" means that the club can't be reached.
   */
  async compare(
    paths: PlaceCopyPaths,
    shown: object,
  ): Promise<'unchanged' | 'changed' | 'unknown'> {
    const place = await this.read(paths);
    if (!place) return 'unknown';
    const isBooked = place.member?.IsActive === true;
    const isPaidSince = Object.values(place).some(
      (copy) => countPaidParts(copy) > countPaidParts(shown),
    );
    if (!isBooked) this.showInfo('This place has since been cancelled.');
    else if (isPaidSince)
      this.showInfo("This has since been paid, so we haven't changed anything.");
    else if (await this.unconfirmed.mayArriveFor(paths.member, place.member))
      this.showInfo(MAY_HAVE_PAID, 8000);
    else return 'unchanged';
    return 'changed';
  }

  /**
   * Reads all copies of a place. If the club can't be reached, tells the member and returns
   * undefined.
   */
  async read(paths: PlaceCopyPaths): Promise<PlaceSnapshot | undefined> {
    const { session: sessionPath, member: memberPath, coach: coachPath } = paths;
    const copies = await this.records.read<PlaceStatus>([
      sessionPath,
      memberPath,
      ...(coachPath ? [coachPath] : []),
    ]);
    if (!copies) return undefined;
    const [session = null, member = null, coach = null] = copies;
    return { session, coach, member };
  }

  private showInfo(text: string, duration = 4000): void {
    this.overlays.toast(text, { kind: 'info', duration });
  }
}
