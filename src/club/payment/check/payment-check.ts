import { inject, Injectable } from '@angular/core';
import { FreshRecords, type RecordSource } from '../../../services/cloud/fresh-records.ts';
import type { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { type NotPayableReason, type Payable, paymentFieldsOf, priceReason } from './payable.ts';
import { UnconfirmedPayments } from './unconfirmed-payments.ts';

/** Something that can't be paid any more. */
type ClosedPayable<P extends Payable> = P & {
  /** Whether only its price has changed. Then the page shows an old total. */
  readonly hasNewPrice: boolean;
};

/**
 * Only take a payment if this is "payable".
 * - "closed": some of them can't be paid any more. The member has seen why.
 * - "stopped": the club can't be reached, or the member has decided not to risk paying twice.
 */
type PaymentCheckResult<P extends Payable> =
  | { readonly kind: 'payable' }
  | { readonly kind: 'closed'; readonly payables: readonly ClosedPayable<P>[] }
  | { readonly kind: 'stopped' };

/**
 * Re-reads the records just before taking money. The page may be hours old, and someone may have
 * paid on another phone.
 */
@Injectable({ providedIn: 'root' })
export class PaymentCheck {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly overlays = inject(Overlays);
  private readonly records = inject(FreshRecords);

  /**
   * Returns true if all of them can still be paid. If one can't, it tells the member and reloads
   * the start page, because the price of the others can depend on it.
   */
  async areStillPayable(
    payables: readonly Payable[],
    navigation: Pick<Navigation, 'reset'>,
  ): Promise<boolean> {
    const { kind } = await this.check(payables);
    if (kind === 'closed') await navigation.reset();
    return kind === 'payable';
  }

  /** For pages that go on with what can still be paid. */
  async check<P extends Payable>(payables: readonly P[]): Promise<PaymentCheckResult<P>> {
    const sources = payables.map(({ path, record }) => (record ?? path) as RecordSource<object>);
    const records = await this.overlays.withLoader('Please wait', () => this.records.read(sources));
    if (!records) return { kind: 'stopped' };
    const checked = payables.map((payable, index) => {
      const record = records[index] ?? undefined;
      const findReason = payable.notPayableReason as NotPayableReason<object>;
      const part = paymentFieldsOf(record ?? null, payable);
      const reason = findReason(part, record, payable);
      return {
        payable: { ...payable, hasNewPrice: reason === undefined },
        reason: reason ?? priceReason(payable, part, record),
      };
    });
    const closed = checked.flatMap(({ payable, reason }) => (reason ? { payable, reason } : []));
    if (!closed.length) {
      if (!(await this.unconfirmed.readStartedAt(payables))) return { kind: 'payable' };
      // The first payment may arrive while the question is open, so check again.
      return (await this.unconfirmed.confirmPayingAgain(payables))
        ? this.check(payables)
        : { kind: 'stopped' };
    }
    // Several parts of a place can have the same name.
    const messages = new Set(
      closed.map(({ payable, reason }) => `${payable.name} ${reason.text}.`),
    );
    this.overlays.toast([...messages].join(' '), {
      kind: 'info',
      duration: 8000,
      closeButton: true,
    });
    return { kind: 'closed', payables: closed.map(({ payable }) => payable) };
  }
}
