import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FeesToCome } from '../../../widgets/fees-to-come/fees-to-come.ts';

/** What courts cost. */
@Component({
  selector: 'club-court-fees',
  imports: [FeesToCome],
  template: '<club-fees-to-come heading="Court" page="Court" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Court {}
