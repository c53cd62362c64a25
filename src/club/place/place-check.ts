import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../services/cloud/fresh-records.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { UnconfirmedPayments } from '../payment/check/unconfirmed-payments.ts';
import type { PlaceCopyPaths } from './place-copies.ts';
import {
  countPaidParts,
  isEnrolled,
  type PlaceSnapshot,
  type PlaceStatus,
} from './place-snapshot.ts';

/** For the member, about somebody who has the place. */
export const ALREADY_ENROLLED = 'Already enrolled';

const PERHAPS_PAID =
  'Your card payment for this may still be on its way. If you haven\'t paid, tap Pay, then "I have not paid".';

/** The record of what somebody takes part in, and why it has no place for anybody, if so. */
interface PlaceOffer<Offered> {
  readonly path: string;
  readonly unavailableReason: (offered: Offered | null) => string | undefined;
}

/**
 * The look at somebody's place just before it is written to. Another phone, the club or a payment
 * may have changed it since the page was opened; then the member is told, and nothing may be written.
 */
@Injectable({ providedIn: 'root' })
export class PlaceCheck {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly overlays = inject(Overlays);
  private readonly records = inject(FreshRecords);

  /**
   * For whoever takes a place: how it stands, since the person may have had it before. No value when
   * it can't be taken.
   */
  async checkAvailable<Offered>(
    paths: PlaceCopyPaths,
    offer: PlaceOffer<Offered>,
  ): Promise<PlaceSnapshot | undefined> {
    const [offered, place] = await Promise.all([
      this.records.readOne<Offered>(offer.path),
      this.read(paths),
    ]);
    if (offered === undefined || !place) return undefined;
    const reason = isEnrolled(place.session) ? ALREADY_ENROLLED : offer.unavailableReason(offered);
    if (!reason) return place;
    this.tell(reason);
    return undefined;
  }

  /**
   * For whoever gives a place up or changes its price: whether it is still there, and no more of it
   * is paid than the page shows, or may be by a card payment on its way. No value when the club
   * doesn't answer.
   */
  async isUnchanged(paths: PlaceCopyPaths, shown: object): Promise<boolean | undefined> {
    const place = await this.read(paths);
    if (!place) return undefined;
    const isThere = place.member?.IsActive === true;
    const paidSince = Object.values(place).some(
      (copy) => countPaidParts(copy) > countPaidParts(shown),
    );
    if (!isThere) this.tell('This place has since been cancelled.');
    else if (paidSince) this.tell("This has since been paid, so we haven't changed anything.");
    else if (this.unconfirmed.mayArriveFor(paths.member, place.member))
      this.tell(PERHAPS_PAID, 8000);
    else return true;
    return false;
  }

  /** How a place stands. No value when the club doesn't answer, which the member has been told. */
  async read(paths: PlaceCopyPaths): Promise<PlaceSnapshot | undefined> {
    const { session: first, member: own, coach: under } = paths;
    const copies = await this.records.read<PlaceStatus>([first, own, ...(under ? [under] : [])]);
    if (!copies) return undefined;
    const [session = null, member = null, coach = null] = copies;
    return { session, coach, member };
  }

  private tell(text: string, duration = 4000): void {
    this.overlays.toast(text, { kind: 'info', duration });
  }
}
