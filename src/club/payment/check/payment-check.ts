import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import type { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { alreadyPaidReason, duesOf, type NotPayableReason, type Payable } from './payable.ts';
import { UnconfirmedPayments } from './unconfirmed-payments.ts';

/**
 * The look before money is taken: since the page was opened, somebody may have paid on another
 * phone, and the club may have noted it.
 */
@Injectable({ providedIn: 'root' })
export class PaymentCheck {
  private readonly unconfirmed = inject(UnconfirmedPayments);
  private readonly overlays = inject(Overlays);
  private readonly records = inject(FreshRecords);

  /**
   * Whether all of them are still to be paid. If not, the member has been told, and begins anew: what
   * is left can cost something else by itself.
   */
  async areStillPayable<Stored extends object>(
    payables: readonly Payable[],
    navigation: Pick<Navigation, 'reset'>,
    why?: NotPayableReason<Stored>,
  ): Promise<boolean> {
    const closed = await this.findNotPayable(payables, why);
    if (closed?.length) await navigation.reset();
    return closed?.length === 0;
  }

  /**
   * Those for which no money is to be taken any more; the member has been told. No value without an
   * answer of the club, or when the member doesn't want to pay again what a card may have paid. Only
   * an empty list lets the payment go on.
   */
  async findNotPayable<P extends Payable, Stored extends object>(
    payables: readonly P[],
    why: NotPayableReason<Stored> = alreadyPaidReason,
  ): Promise<readonly P[] | undefined> {
    const paths = payables.map(({ path }) => path);
    const records = await this.overlays.withLoader('Please wait', () =>
      this.records.read<Stored>(paths),
    );
    if (!records) return undefined;
    const looked = payables.map((payable, index) => {
      const record = records[index] ?? undefined;
      const reasonOf = (payable.notPayableReason as NotPayableReason<Stored> | undefined) ?? why;
      return { payable, reason: reasonOf(duesOf(record ?? null, payable), record, payable) };
    });
    const closed = looked.filter(({ reason }) => reason !== undefined);
    if (!closed.length) {
      if (!this.unconfirmed.startedAt(payables)) return [];
      // The payment may arrive while the member thinks about it.
      return (await this.unconfirmed.confirmPayingAgain(payables))
        ? this.findNotPayable(payables, why)
        : undefined;
    }
    const told = closed.map(({ payable, reason }) => `${payable.name} ${reason}.`);
    this.overlays.toast(told.join(' '), { kind: 'info', duration: 8000, closeButton: true });
    return closed.map(({ payable }) => payable);
  }
}
