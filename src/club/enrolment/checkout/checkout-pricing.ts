import { inject, Injectable } from '@angular/core';
import { defer, forkJoin, map, type Observable, of, take } from 'rxjs';
import type { CalendarDay } from '../../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { asList } from '../../../services/cloud/parse-record.ts';
import { NestSession } from '../../../services/web/nest/nest-session.ts';
import type { WeeklyDiscountEntry } from '../../../services/web/payment-requests.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { difference, inPence, moneyText, zeroOrMore } from '../../money/money.ts';
import type { DiscountEntry } from '../../payment/amounts/discounts.ts';
import { paymentKind } from '../../session/session-record.ts';
import { discountedItems, type FamilyPlace, hasUnpaidSiblingPlace } from './checkout-discounts.ts';
import type { CheckoutItem } from './checkout-items.ts';
import { areAllPriced, type CheckoutTotals, checkoutTotals, totals } from './checkout-totals.ts';
import { initialCheckoutItems } from './initial-checkout-items.ts';
import type { PlaceToPay } from './place-to-pay.ts';
import type { SelectedPlace } from './selected-place.ts';

/** The prices of the items after discounts. */
export interface CheckoutPrices {
  /** The items with the prices to show. */
  priced(items: readonly CheckoutItem[]): readonly CheckoutItem[];
  totals(items: readonly CheckoutItem[]): CheckoutTotals;
  /** Only for a weekly session. The payment service needs them. */
  readonly weeklyDiscounts?: readonly WeeklyDiscountEntry[];
}

@Injectable({ providedIn: 'root' })
export class CheckoutPricing {
  private readonly firebase = inject(FirebaseService);
  private readonly nest = inject(NestSession);
  private readonly records = inject(FreshRecords);
  private readonly member = inject(SignedInMember);

  /** Emits once. Fails if a discount can't be read, so that nobody is overcharged. */
  of(
    place: SelectedPlace,
    items: readonly CheckoutItem[],
    family: readonly FamilyPlace[],
  ): Observable<CheckoutPrices> {
    return paymentKind(place) === 'weekly'
      ? this.weekly(place, items).pipe(map((entries) => weeklyPrices(place, entries)))
      : this.discountsFor(items).pipe(map((discounts) => itemPrices({ ...discounts, family })));
  }

  /**
   * What the payment page asks for when it opens for this place. Undefined if the club hasn't set a
   * price.
   */
  initialTotal(
    { SelectedSession, sessionDetails, AllSession = [] }: PlaceToPay,
    today: CalendarDay,
  ): Observable<string | undefined> {
    const { PaymentOption } = SelectedSession;
    const items = initialCheckoutItems(sessionDetails, { PaymentOption, paysMonths: false, today });
    if (!areAllPriced(items)) return of(undefined);
    return this.of(SelectedSession, items, AllSession).pipe(
      map((prices) => prices.totals(prices.priced(items)).payable),
    );
  }

  /**
   * The items at the prices of this moment. A discount can change or end while a page is open.
   * Undefined if the club can't be reached. In that case, the member has seen an error.
   */
  async refreshed(items: readonly CheckoutItem[]): Promise<readonly CheckoutItem[] | undefined> {
    const { activity, club } = this.discountPaths(items);
    const records = await this.records.read<object>([activity, club]);
    if (!records) return undefined;
    const [ofActivity, ofClub] = records.map((entries) => asList<DiscountEntry>(entries));
    const forSiblings = items.some(({ HasUnpaidSibling }) => HasUnpaidSibling);
    return discountedItems(
      items,
      { activity: ofActivity ?? [], club: ofClub ?? [], forSiblings },
      new Date(),
    );
  }

  /** The session's discounts for paying several months at once. */
  forMonths({ ParentClubKey, ClubKey, CoachKey, $key }: SelectedPlace) {
    const keys = [ParentClubKey, ClubKey, CoachKey, $key];
    if (keys.some((key) => !key)) return of([]);
    return this.entries(`Session/${ParentClubKey}/${ClubKey}/${CoachKey}/Group/${$key}/Discount`);
  }

  private discountsFor(items: readonly CheckoutItem[]) {
    const { activity, club } = this.discountPaths(items);
    return forkJoin({ activity: this.entries(activity), club: this.entries(club) });
  }

  private discountPaths([item]: readonly CheckoutItem[]) {
    const person = this.member.person();
    const parentClub = person?.parentClubKey;
    return {
      activity: `Activity/${parentClub}/${item?.ClubKey}/${item?.ActivityKey}/Discount`,
      club: `Club/Type2/${parentClub}/${person?.clubKey}/Discount`,
    };
  }

  private entries(path: string): Observable<readonly DiscountEntry[]> {
    return this.firebase.getAll<DiscountEntry>(path).pipe(take(1));
  }

  private weekly(place: SelectedPlace, items: readonly CheckoutItem[]) {
    return defer(() =>
      this.nest.weeklyDiscounts({
        ParentClubKey: place.ParentClubKey ?? '',
        ClubKey: place.ClubKey ?? '',
        CoachKey: place.CoachKey ?? '',
        SessionKey: place.sessionkey || (place.$key ?? ''),
        NoOfSessions: `${items.length}`,
        MemberKey: items[0]?.MemberKey ?? '',
        Fee: `${items[0]?.SessionFee ?? ''}`,
      }),
    );
  }
}

function itemPrices(discounts: {
  activity: readonly DiscountEntry[];
  club: readonly DiscountEntry[];
  family: readonly FamilyPlace[];
}): CheckoutPrices {
  const forSiblings = hasUnpaidSiblingPlace(discounts.family);
  return {
    priced: (items) => discountedItems(items, { ...discounts, forSiblings }, new Date()),
    totals: checkoutTotals,
  };
}

/**
 * The platform has calculated the discounts of all dates together. A single entry means that there
 * are none.
 */
export function weeklyPrices(
  { AmountToShow }: SelectedPlace,
  entries: readonly WeeklyDiscountEntry[],
): CheckoutPrices {
  const discounts = entries.length > 1 ? entries : [];
  const inAdvance = discounts.filter(({ IsAdvBookAvailable }) => IsAdvBookAvailable === true);
  const full = inPence(AmountToShow);
  return {
    priced: (items) =>
      items.map((item) => ({
        ...item,
        Fee: inAdvance.reduce(
          (fee, { DiscountAmt }) => moneyText(zeroOrMore(difference(fee, DiscountAmt))),
          item.Fee,
        ),
      })),
    totals: () => totals(full, difference(full, discounts.at(-1)?.FinalDisc)),
    weeklyDiscounts: discounts.slice(0, -1),
  };
}
