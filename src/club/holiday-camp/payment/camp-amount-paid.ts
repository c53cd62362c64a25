import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, of, timeout } from 'rxjs';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../../services/cloud/fresh-records.ts';
import { asRecords } from '../../../services/cloud/parse-record.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { type Amount, asMoney, moneyText, sumOf } from '../../money/money.ts';
import { isPaidOrPending } from '../../payment/amounts/payment-fields.ts';
import { requestPath } from '../../payment/request/payment-request.ts';
import { type BookedCamp, bookedSessions } from '../booked-camp.ts';
import type { MemberCampSession } from '../member-camp.ts';
import {
  amountAfterDiscounts,
  type CampPaymentItem,
  type CampRequest,
} from './camp-payment-request.ts';

type PaidCamp = Pick<BookedCamp, '$key' | 'MemberKey' | 'AmountPaid' | 'Session' | 'Transaction'>;

/** A payment that a place names. Without a record, the club has recorded it by hand. */
interface CampPayment extends Pick<CampRequest, 'key'> {
  readonly record: CampRequest['record'] | null;
}

/**
 * What the family has paid for a place, after discounts. Includes payments that the club hasn't
 * verified yet. The place's own `AmountPaid` is before discounts, so it's only used if a payment is
 * missing.
 */
export function campAmountPaid(place: PaidCamp, payments: readonly CampPayment[]): Amount {
  const items = paymentsForPlace(place, payments)
    .filter(({ key, record }) => !record || record.IsPaid || isPending(place, key))
    .map(({ record }) => itemFor(place, record));
  return items.length && items.every((item) => item !== undefined)
    ? moneyText(sumOf(items.map(amountAfterDiscounts)))
    : place.AmountPaid;
}

/**
 * Leaves out payments for an earlier place that the club has cancelled, because a new booking keeps
 * them on the record. The sessions name the payments for this place. If those add up to less than
 * its `AmountPaid`, a session doesn't name its payment, and all payments count.
 */
function paymentsForPlace(
  place: PaidCamp,
  payments: readonly CampPayment[],
): readonly CampPayment[] {
  const keys = bookedSessions(place, 'paid').map(({ TransactionNo }) => TransactionNo);
  const named = payments.filter(({ key }) => keys.includes(key));
  const fees = sumOf(named.map(({ record }) => itemFor(place, record)?.CampFee));
  return asMoney(place.AmountPaid)?.lte(fees) ? named : payments;
}

/** Requests for cash, transfers and vouchers stay unpaid. Only the sessions have their status. */
function isPending({ Session }: PaidCamp, paymentKey: string): boolean {
  return Object.values(asRecords<MemberCampSession>(Session)).some(
    (session) => session.TransactionNo === paymentKey && isPaidOrPending(session),
  );
}

/** One payment can be for several camps and children. */
function itemFor(
  { $key, MemberKey }: PaidCamp,
  record: CampPayment['record'],
): CampPaymentItem | undefined {
  return Object.values(asRecords<CampPaymentItem>(record?.CampDetails)).find(
    (item) => item.CampKey === $key && item.MemberKey === MemberKey,
  );
}

@Injectable({ providedIn: 'root' })
export class CampAmountsPaid {
  private readonly firebase = inject(FirebaseService);

  /** Emits the place's own `AmountPaid` if its payments can't be read. */
  live(place: PaidCamp): Observable<Amount> {
    const keys = Object.keys(asRecords(place.Transaction));
    if (!keys.length) return of(place.AmountPaid);
    const payments = keys.map((key) =>
      this.firebase
        .live<CampRequest['record']>(requestPath({ kind: 'HolidayCamp', key }))
        .pipe(map((record) => ({ key, record }))),
    );
    return combineLatest(payments).pipe(
      timeout({ first: DATABASE_TIMEOUT }),
      map((read) => campAmountPaid(place, read)),
      retryOnRevisit(place.AmountPaid),
    );
  }
}
