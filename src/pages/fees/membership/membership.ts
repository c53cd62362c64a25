import { Component } from '@angular/core';
import { FeesPlaceholder } from '../../../widgets/fees-placeholder/fees-placeholder.ts';

/** What memberships cost. */
@Component({
  selector: 'club-membership',
  imports: [FeesPlaceholder],
  template: '<club-fees-placeholder heading="Membership" page="Membership" />',
})
export class Membership {}
