import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FeesToCome } from '../../../widgets/fees-to-come/fees-to-come.ts';

/** What memberships cost. */
@Component({
  selector: 'club-membership',
  imports: [FeesToCome],
  template: '<club-fees-to-come heading="Membership" page="Membership" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Membership {}
