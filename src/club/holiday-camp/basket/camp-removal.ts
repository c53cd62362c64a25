import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { asMoney, moneyText } from '../../money/money.ts';
import { PlaceCheck } from '../../place/place-check.ts';
import {
  mergesForAllCopies,
  type PlaceCopyPaths,
  placeOwnerKeys,
} from '../../place/place-copies.ts';
import { inactive } from '../../place/withdrawal.ts';
import { campSessions } from '../camp-sessions.ts';
import { campPlacePaths, type MemberHolidayCamp } from '../member-camp.ts';
import { dueSessions } from './camp-discounts.ts';
import type { FamilyCampPlace } from './family-camp-place.ts';

/**
 * Removes a place from the basket. Sessions that are already paid stay booked. Provide this service
 * in the page.
 */
@Injectable()
export class CampRemoval {
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);
  private readonly records = inject(FreshRecords);

  /** Afterwards goes back by this number of pages. If the removal fails, the page stays open. */
  readonly remove = oneAtATime(async (place: FamilyCampPlace, pages: number) => {
    const question = 'Do you want to remove the session?';
    if (!(await this.overlays.confirm('Remove Camp', question, { removes: true }))) return;
    if (!(await this.overlays.withLoader('Please wait', () => this.save(place)))) return;
    this.overlays.toast('Camp removed from the basket', { duration: 3000 });
    await this.navigation.pop(pages);
  });

  private async save(place: FamilyCampPlace): Promise<boolean> {
    const member = this.member();
    if (!member) return false;
    const paths = campPlacePaths(place.$key, placeOwnerKeys(place, member));
    if ((await this.places.compare(paths, place)) !== 'unchanged') return false;
    const [current] = (await this.records.read<MemberHolidayCamp>([paths.member])) ?? [];
    return current ? this.writer.saveIfOnline(mergesToRemove(paths, current)) : false;
  }
}

/**
 * If nothing was ever paid, this cancels the whole place. Otherwise it only cancels the unpaid
 * sessions, and the place counts as paid again.
 */
function mergesToRemove(paths: PlaceCopyPaths, place: MemberHolidayCamp): Merge[] {
  if (!isPartlyPaid(place)) return mergesForAllCopies(paths, inactive);
  const isPending = campSessions(place).some(
    ({ AmountPayStatus }) => AmountPayStatus === 'Pending Verification',
  );
  return [
    ...dueSessions(place).flatMap(({ Key }) =>
      mergesForAllCopies(paths, inactive, `Session/${Key}`),
    ),
    ...mergesForAllCopies(paths, {
      AmountDue: '0',
      AmountPayStatus: isPending ? 'Pending Verification' : 'Paid',
      TotalFeesAmount: moneyText(place.AmountPaid) ?? '0.00',
      AmountToShow: '0',
    }),
  ];
}

/**
 * A recorded payment isn't enough. It can belong to an earlier place that the club has cancelled,
 * because a new booking leaves it on the record.
 */
function isPartlyPaid(place: MemberHolidayCamp): boolean {
  const hasPayment = Boolean(place.Transaction || place.TransactionNo);
  const paidSessions = campSessions(place).length - dueSessions(place).length;
  return hasPayment && (paidSessions > 0 || asMoney(place.AmountPaid)?.gt(0) === true);
}
