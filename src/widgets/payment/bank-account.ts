/*
 * Lays out pairs of name and text as a description list, in the order they come in, and puts the
 * projected content into the same card. It keeps no state and formats nothing itself.
 */
import { Component, input } from '@angular/core';
import type { bankDetailLines } from '../../club/payment/method/bank-details.ts';

/** The club's bank account. The content goes below it. */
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
      <ng-content />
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
    @container (width < 16.5rem) {
      dl {
        grid-template-columns: 1fr;
        gap: 0;
      }

      dd + dt {
        margin-top: 8px;
      }
    }
  `,
})
export class BankAccount {
  /**
   * Names must be unique, because the template tracks the lines by name. An empty array still
   * leaves the heading and the content. The type follows what `bankDetailLines` returns.
   */
  readonly lines = input.required<ReturnType<typeof bankDetailLines>>();
}
