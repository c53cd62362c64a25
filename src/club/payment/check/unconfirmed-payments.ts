import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, filter, type Observable, take, timeout } from 'rxjs';
import { PhoneStorage } from '../../../phone/storage.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { joinPath } from '../../../services/cloud/join-path.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { alreadyPaidReason, duesOf, type NotPayableReason, type Payable } from './payable.ts';

/** Milliseconds after which a payment that nobody confirms counts as given up. */
const PATIENCE = 10 * 60_000;
/** Milliseconds that most banks need to answer. */
const A_MOMENT = 4000;
const STORED = 'BegunPayments';

interface UnconfirmedPayment {
  /** The nodes on which it will be noted. */
  readonly nodes: readonly string[];
  readonly at: number;
  /** When it counts as given up. */
  readonly until: number;
}

/**
 * Payments that were begun on this phone and of which nobody knows the outcome: the card page was
 * closed, the phone ended the app behind the bank's, or a service's answer got lost.
 */
@Injectable({ providedIn: 'root' })
export class UnconfirmedPayments {
  private readonly appEnd = inject(DestroyRef);
  private readonly firebase = inject(FirebaseService);
  private readonly overlays = inject(Overlays);
  private readonly storage = inject(PhoneStorage);
  private readonly begun = signal<readonly UnconfirmedPayment[]>([]);
  private nextLook?: ReturnType<typeof setTimeout>;

  /** Ends once those are known that were begun before the phone ended the app. */
  readonly restored = this.storage
    .get<readonly UnconfirmedPayment[]>(STORED)
    .then((earlier) => this.keep([...(earlier ?? []), ...this.begun()]));

  /** When a payment for any of them was begun; none when nothing was paid, as far as is known. */
  startedAt(payables: readonly Payable[]): Date | undefined {
    const payment = this.begun().findLast((one) => paysAny(one, payables));
    return payment && new Date(payment.at);
  }

  /** Whether a payment for what the record holds, or for a part of it, may still be on its way. */
  mayArriveFor(path: string, record: object | null): boolean {
    const place = joinPath(path);
    const parts = this.begun()
      .flatMap(({ nodes }) => nodes)
      .filter((node) => node === place || node.startsWith(`${place}/`))
      .map((node) => node.slice(place.length));
    return parts.some((part) => !alreadyPaidReason(duesOf(record, { part })));
  }

  add(payables: readonly Payable[], patience = PATIENCE): void {
    if (!payables.length) return;
    const at = Date.now();
    this.keep([...this.begun(), { nodes: payables.map(nodeOf), at, until: at + patience }]);
  }

  /**
   * For whoever is about to take money: whether the member wants that although an earlier payment may
   * have gone through.
   */
  async confirmPayingAgain(payables: readonly Payable[]): Promise<boolean> {
    const begun = this.startedAt(payables);
    if (!begun) return true;
    const time = begun.toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' });
    const isMeant = await this.overlays.confirm(
      'Pay again?',
      `Your payment on ${time} may have gone through. Do you want to pay again?`,
    );
    if (isMeant) this.remove(payables);
    return isMeant;
  }

  /** Their outcome is known: the card page has said it, the club's records, or the member. */
  remove(payables: readonly Payable[]): void {
    this.keep(this.begun().filter((one) => !paysAny(one, payables)));
  }

  /** After a card page that says nothing of its end: the club's records show a payment soon. */
  watchForConfirmation(payables: readonly Payable[]): void {
    if (!payables.length) return;
    const text = "No card payment has arrived yet. If you've paid, it'll show here shortly.";
    this.whenConfirmed(payables)
      .pipe(timeout(A_MOMENT), takeUntilDestroyed(this.appEnd))
      .subscribe({
        next: () => this.remove(payables),
        error: () => this.overlays.toast(text, { kind: 'info', duration: 8000, closeButton: true }),
      });
  }

  /** Emits once, when the payment shows in the club's records; never for nothing. */
  whenConfirmed([first]: readonly Payable[]): Observable<unknown> {
    return first ? (first.confirmation ?? this.arrivalInRecords(first)).pipe(take(1)) : EMPTY;
  }

  private arrivalInRecords(payable: Payable): Observable<unknown> {
    const notPayableReason =
      (payable.notPayableReason as NotPayableReason<object> | undefined) ?? alreadyPaidReason;
    return this.firebase
      .live<object>(payable.path)
      .pipe(
        filter(
          (record) =>
            notPayableReason(duesOf(record, payable), record ?? undefined, payable) !== undefined,
        ),
      );
  }

  private keep(payments: readonly UnconfirmedPayment[]): void {
    const young = payments.filter(({ until }) => Date.now() < until);
    this.begun.set(young);
    void this.storage.set(STORED, young);
    clearTimeout(this.nextLook);
    if (young.length) this.nextLook = setTimeout(() => this.keep(this.begun()), PATIENCE);
  }
}

function paysAny({ nodes }: UnconfirmedPayment, payables: readonly Payable[]): boolean {
  return payables.some((payable) => nodes.includes(nodeOf(payable)));
}

function nodeOf({ path, part = '' }: Payable): string {
  return joinPath(path, part);
}
