import { Component } from '@angular/core';
import { FeesPlaceholder } from '../../../widgets/fees-placeholder/fees-placeholder.ts';

/** What sessions cost. */
@Component({
  selector: 'club-session-fees',
  imports: [FeesPlaceholder],
  template: '<club-fees-placeholder heading="Session Fees" page="SessionFees" />',
})
export class SessionFees {}
