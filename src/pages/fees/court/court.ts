import { Component } from '@angular/core';
import { FeesPlaceholder } from '../../../widgets/fees-placeholder/fees-placeholder.ts';

/** What courts cost. */
@Component({
  selector: 'club-court-fees',
  imports: [FeesPlaceholder],
  template: '<club-fees-placeholder heading="Court" page="Court" />',
})
export class Court {}
