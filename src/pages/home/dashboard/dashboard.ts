import { ChangeDetectionStrategy, Component } from '@angular/core';
import { HomeRecords } from './home-records.ts';
import { SectionOrder } from './section-order.ts';
import { SessionsSection } from './sections/sessions/sessions-section.ts';

/** The home screen: what the family takes part in, then what the club has to tell. */
@Component({
  selector: 'club-dashboard',
  imports: [SessionsSection],
  providers: [HomeRecords, SectionOrder],
  templateUrl: './dashboard.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class dashboard {}
