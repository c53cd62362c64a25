import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { of, switchMap } from 'rxjs';
import { ClubBankDetails } from '../../club/payment/method/bank-details.ts';
import type { ActivityKeys } from '../../club/payment/method/payment-setup.ts';
import { retryOnRevisit } from '../../services/cloud/retry-on-revisit.ts';

/** The club's bank account for an activity. */
@Component({
  selector: 'club-bank-account',
  template: `
    <section class="card">
      <h2>Bank Details</h2>
      <dl>
        @for (line of lines(); track line.name) {
          <dt>{{ line.name }}</dt>
          <dd>{{ line.text }}</dd>
        }
      </dl>
    </section>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: auto 1fr;
      gap: 8px 16px;
      margin: 0;
    }

    dt {
      color: var(--ink-soft);
    }

    dd {
      margin: 0;
      font-variant-numeric: tabular-nums;
      user-select: text;
      overflow-wrap: anywhere;
    }

    /* Puts each value below its name if the text is large and the phone small. */
    @container (width < 15rem) {
      dl {
        grid-template-columns: 1fr;
        gap: 0;
      }

      dd + dt {
        margin-top: 8px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BankAccount {
  /** The activity to pay for. Without it, no account shows. */
  readonly activity = input.required<ActivityKeys | undefined>();

  private readonly clubs = inject(ClubBankDetails);
  private readonly account = toSignal(
    toObservable(this.activity).pipe(
      switchMap((activity) =>
        activity ? this.clubs.of(activity).pipe(retryOnRevisit()) : of(undefined),
      ),
    ),
  );
  protected readonly lines = computed(() => {
    const account = this.account() ?? {};
    return [
      { name: 'Account Name', text: account.AccountName },
      { name: 'Sort Code', text: account.SortCode },
      { name: 'Account Number', text: account.AccountNumber },
      { name: 'Bank', text: account.BankName },
      { name: 'Instruction', text: account.InstructionForMembers },
    ].filter(({ text }) => text);
  });
}
