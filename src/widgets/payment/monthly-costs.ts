import { Component, inject, input } from '@angular/core';
import type { Amount as RecordedAmount } from '../../club/money/money.ts';
import { InAppBrowser } from '../../phone/in-app-browser.ts';
import { Amount } from '../amount/amount.ts';

/**
 * The first payment and the monthly payments of a subscription. The content says what the first one
 * includes:
 *
 *     <club-monthly-costs [oneTime]="34" [monthly]="24" [terms]="address">
 *       (extra fees: 10)
 *     </club-monthly-costs>
 */
@Component({
  selector: 'club-monthly-costs',
  imports: [Amount],
  template: `
    <section class="card">
      <dl class="sum">
        <dt>
          One-time
          <div class="muted">(First month & other one-time applicable fees)</div>
        </dt>
        <dd>
          <b><club-amount [of]="oneTime()" /></b>
          <div class="muted"><ng-content /></div>
        </dd>
        <dt>
          Monthly
          <div class="muted">(Every month unless cancelled)</div>
        </dt>
        <dd>
          <b><club-amount [of]="monthly()" /></b>
        </dd>
      </dl>
    </section>
    @if (terms(); as address) {
      <button type="button" class="link" (click)="browser.open(address, 'Terms of use')">
        Terms of use
      </button>
    }
  `,
})
export class MonthlyCosts {
  readonly oneTime = input.required<RecordedAmount>();
  readonly monthly = input.required<RecordedAmount>();
  /** Address of the club's terms. */
  readonly terms = input<string>();

  protected readonly browser = inject(InAppBrowser);
}
