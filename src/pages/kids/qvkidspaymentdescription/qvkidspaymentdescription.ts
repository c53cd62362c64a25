/*
 * Shows fixed prices that are written into the template, and leads on to the card list. Nothing is
 * loaded or calculated here, so a change of price means a change of the template.
 */
import { Component, inject, input } from '@angular/core';
import type { Household, HouseholdChild } from '../../../club/member/household.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** The usual prices of the kids' app. Clubs can have this page in their menu. */
@Component({
  selector: 'club-qvkidspaymentdescription',
  imports: [PageHeader],
  template: `
    <club-page-header heading="Payment Details" />
    <main>
      <h2>Payment Summary</h2>
      <dl class="card sum">
        <dt>
          One-time
          <div class="muted">(First month & other one-time applicable fees)</div>
        </dt>
        <dd>
          <b>32</b>
          <div class="muted">(admin fees: 22)</div>
        </dd>
        <dt>
          Monthly
          <div class="muted">(Every month unless cancelled)</div>
        </dt>
        <dd><b>25</b></dd>
      </dl>
      <p class="muted">Terms of use</p>
    </main>
    <div class="footer">
      <button type="button" class="button" (click)="continue()">Continue</button>
    </div>
  `,
})
export class QvkidspaymentdescriptionPage {
  /**
   * Both inputs are optional, so the page also opens without a child or a parent. `continue` then
   * passes undefined on.
   */
  readonly childDetails = input<HouseholdChild>();
  /**
   * Holds a whole `Household`, not just a key, and 'CardlistPage' receives it under this same
   * name.
   */
  readonly parentMemberKey = input<Household>();

  private readonly navigation = inject(Navigation);

  protected continue(): void {
    void this.navigation.push('CardlistPage', {
      childDetails: this.childDetails(),
      parentMemberKey: this.parentMemberKey(),
    });
  }
}
