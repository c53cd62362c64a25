import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  combineLatest,
  concat,
  filter,
  map,
  type Observable,
  of,
  switchMap,
  take,
  timeout,
  timer,
} from 'rxjs';
import { PhoneStorage } from '../../../phone/storage.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { joinPath } from '../../../services/cloud/join-path.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { GatewayName } from '../method/payment-setup.ts';
import {
  alreadyPaidReason,
  type NotPayable,
  type NotPayableReason,
  paidReason,
  type PaidRecord,
  type PaymentTarget,
  paymentFieldsOf,
} from './payable.ts';
import { unconfirmedPayment, warnMayHavePaid } from './warn-may-have-paid.ts';

/** Milliseconds after which an unconfirmed payment counts as abandoned. */
const ABANDONED_AFTER = 10 * 60_000;
/** Milliseconds after which every payment shows on the member's statement. */
const STATEMENT_DELAY = 7 * 24 * 60 * 60_000;
/** Milliseconds. Most banks confirm a payment within this time. */
const CONFIRMATION_TIMEOUT = 4000;
/** Milliseconds. The platform can record a payment in several steps. */
const RECORDING_TIME = 1000;
const STORAGE_KEY = 'BegunPayments';

interface UnconfirmedPayment {
  /** Database paths of the records that will show the payment. */
  readonly nodes: readonly string[];
  readonly at: number;
  /** When it counts as abandoned. */
  readonly until: number;
  /** Set if only the app records the payment. The club's records may then never show it. */
  readonly appRecordedMethod?: GatewayName;
}

interface UnconfirmedMessage extends Pick<UnconfirmedPayment, 'nodes'> {
  /** Undefined if the member has paid again. Nobody knows then which payment has arrived. */
  closer?: AbortController;
}

/** How a payment ended, as far as the club's records show it. */
type RecordedOutcome =
  | { readonly kind: 'paid' }
  /** Someone else has it now, or it has been cancelled. The member may still have paid. */
  | { readonly kind: 'closed'; readonly reason: string };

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
  /** The stored list as it was last read. */
  private readonly payments = signal<readonly UnconfirmedPayment[]>([]);
  /** They close once the payment has arrived. */
  private readonly messages: UnconfirmedMessage[] = [];
  private lastChange: Promise<void> = Promise.resolve();
  private cleanUpTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    void this.refresh();
  }

  /** Reads what other browser tabs have stored. */
  refresh(): Promise<void> {
    return this.change((payments) => payments);
  }

  /**
   * When the latest unconfirmed payment for any of them was started. For screens only: another
   * browser tab may have started one since the last read.
   */
  startedAt(payables: readonly PaidRecord[]): Date | undefined {
    const payment = this.latest(payables);
    return payment && new Date(payment.at);
  }

  /** The same, for a check before a payment. */
  async readStartedAt(payables: readonly PaidRecord[]): Promise<Date | undefined> {
    await this.refresh();
    return this.startedAt(payables);
  }

  /** The method of the payment that `startedAt` returns, if only the app records it. */
  appRecordedMethod(payables: readonly PaidRecord[]): GatewayName | undefined {
    return this.latest(payables)?.appRecordedMethod;
  }

  /** Whether a payment for this record, or for a part of it, may still arrive. */
  async mayArriveFor(path: string, record: object | null): Promise<boolean> {
    await this.refresh();
    const root = joinPath(path);
    const parts = this.payments()
      .flatMap(({ nodes }) => nodes)
      .filter((node) => node === root || node.startsWith(`${root}/`))
      .map((node) => node.slice(root.length));
    return parts.some((part) => !alreadyPaidReason(paymentFieldsOf(record, { part })));
  }

  /**
   * Wait for this before taking money, so that other browser tabs know about it. If only the app
   * records the payment, pass the method, and call `remove` once it's recorded.
   */
  async add(payables: readonly PaidRecord[], appRecordedMethod?: GatewayName): Promise<void> {
    if (!payables.length) return;
    for (const message of this.messagesAbout(payables)) message.closer = undefined;
    const at = Date.now();
    const until = at + (appRecordedMethod ? STATEMENT_DELAY : ABANDONED_AFTER);
    const payment = { nodes: payables.map(nodeOf), at, until, appRecordedMethod };
    await this.change((payments) => [...payments, payment]);
  }

  /**
   * For a payment that got no response. The message stays until the payment has arrived or the member
   * closes it. A second payment doesn't close it, because the first one may have gone through too.
   */
  warn(payables: readonly PaymentTarget[], text = unconfirmedPayment(payables[0]?.shownIn)): void {
    const hasPaidAgain = this.messagesAbout(payables).some(({ closer }) => !closer);
    warnMayHavePaid(this.overlays, text, hasPaidAgain ? undefined : this.arrivalSignal(payables));
  }

  /**
   * Call this before taking money. If an earlier payment may have gone through, it asks the member
   * whether to pay again.
   */
  async confirmPayingAgain(payables: readonly PaidRecord[]): Promise<boolean> {
    const startedAt = await this.readStartedAt(payables);
    if (!startedAt) return true;
    const time = startedAt.toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' });
    const isSure = await this.overlays.confirm(
      'Pay again?',
      `Your payment on ${time} may have gone through. Do you want to pay again?`,
    );
    if (isSure) await this.remove(payables);
    return isSure;
  }

  /**
   * Call this once the outcome is known, whether from the card page, the club's records or the
   * member.
   */
  remove(payables: readonly PaidRecord[]): Promise<void> {
    return this.change((payments) => payments.filter((one) => !isForAny(one, payables)));
  }

  /**
   * For card pages that don't report the outcome. A payment normally shows in the club's records
   * within seconds. Tells the member whether it does.
   */
  watchForConfirmation(payables: readonly PaymentTarget[]): void {
    const [first] = payables;
    if (!first) return;
    const place = first.shownIn ? `in ${first.shownIn}` : 'here';
    const text = `No card payment has arrived yet. If you've paid, it'll show ${place} shortly.`;
    this.recordedOutcome(payables)
      .pipe(timeout(CONFIRMATION_TIMEOUT), takeUntilDestroyed(this.appEnd))
      .subscribe({
        next: (outcome) => this.showOutcome(payables, outcome),
        error: () => {
          const closeSignal = this.arrivalSignal(payables);
          const options = { kind: 'info', duration: 8000, closeButton: true, closeSignal } as const;
          this.overlays.toast(text, options);
        },
      });
  }

  /**
   * Emits once the records show that all of them are paid, or that one of them can't be paid any
   * more. Never emits for an empty list.
   */
  recordedOutcome(payables: readonly PaymentTarget[]): Observable<RecordedOutcome> {
    return combineLatest(payables.map((payable) => this.notPayable(payable))).pipe(
      map((reasons) => outcomeOf(payables, reasons)),
      switchMap((outcome) =>
        outcome?.kind === 'closed' ? timer(RECORDING_TIME).pipe(map(() => outcome)) : of(outcome),
      ),
      filter((outcome) => outcome !== undefined),
      take(1),
    );
  }

  /** After "closed", the app still asks before another payment, because the first one may arrive. */
  showOutcome(payables: readonly PaymentTarget[], outcome: RecordedOutcome): void {
    if (outcome.kind === 'closed') {
      const text = `${outcome.reason} If you've paid, please contact the club.`;
      this.overlays.toast(text, { kind: 'info', duration: Infinity, closeButton: true });
      return;
    }
    void this.remove(payables);
    for (const { closer } of this.messagesAbout(payables)) closer?.abort();
    const text = payables[0]?.arrivedText ?? 'Your payment has arrived.';
    this.overlays.toast(text, { duration: 5000 });
  }

  /** For a message about these payments. Closes it once they have arrived. */
  private arrivalSignal(payables: readonly PaidRecord[]): AbortSignal {
    const closer = new AbortController();
    this.messages.push({ nodes: payables.map(nodeOf), closer });
    return closer.signal;
  }

  private messagesAbout(payables: readonly PaidRecord[]): readonly UnconfirmedMessage[] {
    return this.messages.filter((message) => isForAny(message, payables));
  }

  private latest(payables: readonly PaidRecord[]): UnconfirmedPayment | undefined {
    return this.payments().findLast((one) => isForAny(one, payables));
  }

  /** Emits undefined as long as it can still be paid, and before it has loaded. */
  private notPayable(payable: PaymentTarget): Observable<NotPayable | undefined> {
    if ('confirmation' in payable) {
      return concat(of(undefined), payable.confirmation.pipe(map(() => paidReason(undefined))));
    }
    const findReason = payable.notPayableReason as NotPayableReason<object>;
    const reason = this.firebase
      .live<object>(payable.path, payable.children)
      .pipe(
        map((record) => findReason(paymentFieldsOf(record, payable), record ?? undefined, payable)),
      );
    return concat(of(undefined), reason);
  }

  /** Applies a change to the list as it is stored now, because browser tabs share it. */
  private change(
    update: (payments: readonly UnconfirmedPayment[]) => readonly UnconfirmedPayment[],
  ): Promise<void> {
    const apply = async () => {
      const stored = (await this.storage.get<readonly UnconfirmedPayment[]>(STORAGE_KEY)) ?? [];
      const recent = update(stored).filter(({ until }) => Date.now() < until);
      this.payments.set(recent);
      clearTimeout(this.cleanUpTimer);
      if (recent.length) this.cleanUpTimer = setTimeout(() => void this.refresh(), ABANDONED_AFTER);
      const isChanged = JSON.stringify(recent) !== JSON.stringify(stored);
      if (isChanged) await this.storage.set(STORAGE_KEY, recent);
    };
    this.lastChange = this.lastChange.then(apply, apply);
    return this.lastChange;
  }
}

/** Undefined while it's open. */
function outcomeOf(
  payables: readonly PaymentTarget[],
  reasons: readonly (NotPayable | undefined)[],
): RecordedOutcome | undefined {
  const closed = payables.flatMap((payable, index) => {
    const reason = reasons[index];
    return reason?.kind === 'closed' ? `${payable.name} ${reason.text}.` : [];
  });
  if (closed.length) return { kind: 'closed', reason: [...new Set(closed)].join(' ') };
  return reasons.every((reason) => reason?.kind === 'paid') ? { kind: 'paid' } : undefined;
}

function isForAny(
  { nodes }: Pick<UnconfirmedPayment, 'nodes'>,
  payables: readonly PaidRecord[],
): boolean {
  return payables.some((payable) => nodes.includes(nodeOf(payable)));
}

function nodeOf({ path, part = '' }: PaidRecord): string {
  return joinPath(path, part);
}
