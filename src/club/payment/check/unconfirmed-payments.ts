import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, filter, type Observable, take, timeout } from 'rxjs';
import { PhoneStorage } from '../../../phone/storage.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { joinPath } from '../../../services/cloud/join-path.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import {
  alreadyPaidReason,
  type NotPayableReason,
  type PaymentTarget,
  paymentFieldsOf,
} from './payable.ts';

/** Milliseconds after which an unconfirmed payment counts as abandoned. */
const ABANDONED_AFTER = 10 * 60_000;
/** Milliseconds. Most banks confirm a payment within this time. */
const CONFIRMATION_TIMEOUT = 4000;
const STORAGE_KEY = 'BegunPayments';

interface UnconfirmedPayment {
  /** Database paths of the records that will show the payment. */
  readonly nodes: readonly string[];
  readonly at: number;
  /** When it counts as abandoned. */
  readonly until: number;
}

/**
 * Payments started on this phone whose outcome is unknown. The member closed the card page, the
 * phone ended the app, or the response was lost.
 */
@Injectable({ providedIn: 'root' })
export class UnconfirmedPayments {
  private readonly appEnd = inject(DestroyRef);
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);
  private readonly storage = inject(PhoneStorage);
  private readonly payments = signal<readonly UnconfirmedPayment[]>([]);
  private cleanUpTimer?: ReturnType<typeof setTimeout>;

  /** Resolves once earlier payments have been read from the phone's storage. */
  readonly restored = this.storage
    .get<readonly UnconfirmedPayment[]>(STORAGE_KEY)
    .then((earlier) => this.store([...(earlier ?? []), ...this.payments()]));

  /** When the latest unconfirmed payment for any of them was started. */
  startedAt(payables: readonly PaymentTarget[]): Date | undefined {
    const payment = this.payments().findLast((one) => isForAny(one, payables));
    return payment && new Date(payment.at);
  }

  /** Whether a payment for this record, or for a part of it, may still arrive. */
  mayArriveFor(path: string, record: object | null): boolean {
    const root = joinPath(path);
    const parts = this.payments()
      .flatMap(({ nodes }) => nodes)
      .filter((node) => node === root || node.startsWith(`${root}/`))
      .map((node) => node.slice(root.length));
    return parts.some((part) => !alreadyPaidReason(paymentFieldsOf(record, { part })));
  }

  add(payables: readonly PaymentTarget[], abandonedAfter = ABANDONED_AFTER): void {
    if (!payables.length) return;
    const at = Date.now();
    this.store([
      ...this.payments(),
      { nodes: payables.map(nodeOf), at, until: at + abandonedAfter },
    ]);
  }

  /**
   * Call this before taking money. If an earlier payment may have gone through, it asks the member
   * whether to pay again.
   */
  async confirmPayingAgain(payables: readonly PaymentTarget[]): Promise<boolean> {
    const startedAt = this.startedAt(payables);
    if (!startedAt) return true;
    const time = startedAt.toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' });
    const isSure = await this.overlays.confirm(
      'Pay again?',
      `Your payment on ${time} may have gone through. Do you want to pay again?`,
    );
    if (isSure) this.remove(payables);
    return isSure;
  }

  /**
   * Call this once the outcome is known, whether from the card page, the club's records or the
   * member.
   */
  remove(payables: readonly PaymentTarget[]): void {
    this.store(this.payments().filter((one) => !isForAny(one, payables)));
  }

  /**
   * For card pages that don't report the outcome. A payment normally shows in the club's records
   * within seconds. Tells the member whether it does.
   */
  watchForConfirmation(payables: readonly PaymentTarget[]): void {
    if (!payables.length) return;
    const text = "No card payment has arrived yet. If you've paid, it'll show here shortly.";
    this.whenConfirmed(payables)
      .pipe(timeout(CONFIRMATION_TIMEOUT), takeUntilDestroyed(this.appEnd))
      .subscribe({
        next: () => {
          this.remove(payables);
          this.overlays.toast('Your payment has arrived.', { duration: 5000 });
        },
        error: () => this.overlays.toast(text, { kind: 'info', duration: 8000, closeButton: true }),
      });
  }

  /** Emits once the first of them is confirmed. Never emits for an empty list. */
  whenConfirmed([first]: readonly PaymentTarget[]): Observable<unknown> {
    return first ? (first.confirmation ?? this.confirmationInRecords(first)).pipe(take(1)) : EMPTY;
  }

  private confirmationInRecords(payable: PaymentTarget): Observable<unknown> {
    const notPayableReason =
      (payable.notPayableReason as NotPayableReason<object> | undefined) ?? alreadyPaidReason;
    return this.firebase
      .live<object>(payable.path)
      .pipe(
        filter(
          (record) =>
            notPayableReason(paymentFieldsOf(record, payable), record ?? undefined, payable) !==
            undefined,
        ),
      );
  }

  private store(payments: readonly UnconfirmedPayment[]): void {
    const recent = payments.filter(({ until }) => Date.now() < until);
    this.payments.set(recent);
    void this.storage.set(STORAGE_KEY, recent);
    clearTimeout(this.cleanUpTimer);
    if (recent.length)
      this.cleanUpTimer = setTimeout(() => this.store(this.payments()), ABANDONED_AFTER);
  }
}

function isForAny({ nodes }: UnconfirmedPayment, payables: readonly PaymentTarget[]): boolean {
  return payables.some((payable) => nodes.includes(nodeOf(payable)));
}

function nodeOf({ path, part = '' }: PaymentTarget): string {
  return joinPath(path, part);
}
