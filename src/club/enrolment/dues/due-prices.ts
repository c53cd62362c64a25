/*
 * Finds the discounts for a selection of dues and returns them as functions that price the dues
 * and add them up. For a weekly session the web service calculates the discounts. For other
 * places, the entries of the activity and the club are read from the database and combined with
 * the family's unpaid places. After that, prices can be worked out repeatedly without another
 * request.
 */
import { inject, Injectable } from '@angular/core';
import { defer, forkJoin, map, type Observable, of, take } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import type { WeeklyDiscountEntry } from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { differenceText, moneyText } from '../../money/money.ts';
import { paymentKind } from '../../session/session-record.ts';
import type { DiscountEntry } from '../../payment/dues/discounts.ts';
import { discountedDues, type FamilyPlace, haveSiblingsToPay } from './due-discounts.ts';
import { type DueTotals, dueTotals, totals } from './due-totals.ts';
import type { SelectedDue } from './selected-dues.ts';
import type { SelectedPlace } from './selected-place.ts';

/** What the discounts make of a selection's dues. */
export interface DuePrices {
  /** The dues at the prices that they show. */
  priced(dues: readonly SelectedDue[]): readonly SelectedDue[];
  /**
   * For a weekly session the argument is not used, because the sum comes from the place. Otherwise
   * only the selected dues count.
   */
  totals(dues: readonly SelectedDue[]): DueTotals;
  /** Of a weekly session, for the service that takes the payment. */
  readonly weeklyDiscounts?: readonly WeeklyDiscountEntry[];
}

@Injectable({ providedIn: 'root' })
export class DuePricing {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestSession);
  private readonly member = inject(SignedInMember);

  /** Emits once. A refusal is an error: nobody pays more because a discount could not be read. */
  of(
    place: SelectedPlace,
    dues: readonly SelectedDue[],
    family: readonly FamilyPlace[],
  ): Observable<DuePrices> {
    // The family plays no part in the weekly branch.
    return paymentKind(place) === 'weekly'
      ? this.weekly(place, dues).pipe(map((entries) => weeklyPrices(place, entries)))
      : this.granted(dues).pipe(map((granted) => duePrices({ ...granted, family })));
  }

  /** What the session takes off several months at once. */
  forMonths({ ParentClubKey, ClubKey, CoachKey, $key }: SelectedPlace) {
    const keys = [ParentClubKey, ClubKey, CoachKey, $key];
    // A missing key would end up in the path as the word "undefined" and address a different node.
    if (keys.some((key) => !key)) return of([]);
    return this.entries(`Session/${ParentClubKey}/${ClubKey}/${CoachKey}/Group/${$key}/Discount`);
  }

  /**
   * Only the first due is looked at: its venue and activity stand for the whole selection.
   */
  private granted([due]: readonly SelectedDue[]) {
    const person = this.member.person();
    const [parentClub, venue, activity] = [person?.parentClubKey, due?.ClubKey, due?.ActivityKey];
    return forkJoin({
      activity: this.entries(`Activity/${parentClub}/${venue}/${activity}/Discount`),
      club: this.entries(`Club/Type2/${parentClub}/${person?.clubKey}/Discount`),
    });
  }

  private entries(path: string): Observable<readonly DiscountEntry[]> {
    // `forkJoin` waits until both its sources complete, so each has to end after its first value.
    return this.firebase.getAll<DiscountEntry>(path).pipe(take(1));
  }

  private weekly(place: SelectedPlace, dues: readonly SelectedDue[]) {
    // Sends the request on subscription, not before. It describes the selection by the number of
    // dues, with the member and the fee of the first.
    return defer(() =>
      this.nest.weeklyDiscounts({
        ParentClubKey: place.ParentClubKey ?? '',
        ClubKey: place.ClubKey ?? '',
        CoachKey: place.CoachKey ?? '',
        SessionKey: place.sessionkey || (place.$key ?? ''),
        NoOfSessions: `${dues.length}`,
        MemberKey: dues[0]?.MemberKey ?? '',
        Fee: `${dues[0]?.SessionFee ?? ''}`,
      }),
    );
  }
}

function duePrices(granted: {
  activity: readonly DiscountEntry[];
  club: readonly DiscountEntry[];
  family: readonly FamilyPlace[];
}): DuePrices {
  const forSiblings = haveSiblingsToPay(granted.family);
  // The date is taken at each pricing, whereas the question about siblings is settled once, above.
  return {
    priced: (dues) => discountedDues(dues, { ...granted, forSiblings }, new Date()),
    totals: dueTotals,
  };
}

/** The platform has reckoned the whole selection. A single entry means that there is no discount. */
export function weeklyPrices(
  { AmountToShow }: SelectedPlace,
  entries: readonly WeeklyDiscountEntry[],
): DuePrices {
  // The last entry carries the final discount of the whole selection. It is used for the totals
  // and cut from `weeklyDiscounts`, so three entries pass on two.
  const discounts = entries.length > 1 ? entries : [];
  // Only these lower the fee of each date: "10.00" with discounts of 1.00 and 0.50 shows "8.50".
  // The others appear in the totals alone.
  const inAdvance = discounts.filter(({ IsAdvBookAvailable }) => IsAdvBookAvailable === true);
  const full = moneyText(AmountToShow) ?? '0.00';
  return {
    priced: (dues) =>
      dues.map((due) => ({
        ...due,
        Fee: inAdvance.reduce((fee, { DiscountAmt }) => differenceText(fee, DiscountAmt), due.Fee),
      })),
    // With 30.00 to show and a final discount of 4.50, the payable amount is "25.50", and `totals`
    // gets the discount back by subtraction.
    totals: () => totals(full, differenceText(full, discounts.at(-1)?.FinalDisc)),
    weeklyDiscounts: discounts.slice(0, -1),
  };
}
