import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import type { Merge } from '../../../services/cloud/merge.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { oneAtATime } from '../../../services/taps/one-at-a-time.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { totalText } from '../../money/money.ts';
import { PlaceCheck } from '../../place/place-check.ts';
import { mergesForAllCopies, type PlaceCopyPaths } from '../../place/place-copies.ts';
import { inactive } from '../../place/withdrawal.ts';
import { campSessions } from '../camp-sessions.ts';
import { campPlacePaths, type MemberHolidayCamp } from '../member-camp.ts';
import { dueSessions } from './camp-discounts.ts';
import type { FamilyCampPlace } from './family-camp-place.ts';

/** Taking a place out of the basket. What is paid of it stays. A page provides it. */
@Injectable()
export class CampRemoval {
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly places = inject(PlaceCheck);
  private readonly records = inject(FreshRecords);

  /** Goes back by so many pages afterwards. After a refusal the page stays. */
  readonly remove = oneAtATime(async (place: FamilyCampPlace, pages: number) => {
    const question = 'Do you want to remove the session?';
    if (!(await this.overlays.confirm('Remove Camp', question, { removes: true }))) return;
    if (!(await this.overlays.withLoader('Please wait', () => this.takeOut(place)))) return;
    this.overlays.toast('Camp removed from the basket', { duration: 3000 });
    await this.navigation.pop(pages);
  });

  private async takeOut(place: FamilyCampPlace): Promise<boolean> {
    const member = this.member();
    if (!member) return false;
    const { ParentClubKey = member.parentClubKey, $key: campKey, MemberKey: memberKey } = place;
    const paths = campPlacePaths({ ParentClubKey, campKey, memberKey }, member);
    if (!(await this.places.isUnchanged(paths, place))) return false;
    const present = await this.records.readOne<MemberHolidayCamp>(paths.member);
    return present ? this.writer.saveIfOnline(mergesToRemove(paths, present)) : false;
  }
}

/**
 * A place of which nothing was ever paid goes as a whole. Otherwise only the sessions go that were
 * added since, and the place is again what it was after its payment.
 */
function mergesToRemove(paths: PlaceCopyPaths, place: MemberHolidayCamp): Merge[] {
  if (!isPartlyPaid(place)) return mergesForAllCopies(paths, inactive);
  const isChecked = campSessions(place).some(
    ({ AmountPayStatus }) => AmountPayStatus === 'Pending Verification',
  );
  return [
    ...dueSessions(place).flatMap(({ Key }) =>
      mergesForAllCopies(paths, inactive, `Session/${Key}`),
    ),
    ...mergesForAllCopies(paths, {
      AmountDue: '0',
      AmountPayStatus: isChecked ? 'Pending Verification' : 'Paid',
      TotalFeesAmount: totalText([place.AmountPaid]),
      AmountToShow: '0',
    }),
  ];
}

/**
 * The payments for a place that the club has ended stay on the record, and so on the next place of the
 * same person: alone they say nothing.
 */
function isPartlyPaid(place: MemberHolidayCamp): boolean {
  const hasPayment = Boolean(place.Transaction || place.TransactionNo);
  const paidSessions = campSessions(place).length - dueSessions(place).length;
  return hasPayment && (paidSessions > 0 || Number(place.AmountPaid) > 0);
}
