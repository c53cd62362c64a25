import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FeesToCome } from '../../../widgets/fees-to-come/fees-to-come.ts';

/** What sessions cost. */
@Component({
  selector: 'club-session-fees',
  imports: [FeesToCome],
  template: '<club-fees-to-come heading="Session Fees" page="SessionFees" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionFees {}
