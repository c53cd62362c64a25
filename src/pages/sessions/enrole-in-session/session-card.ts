import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { ListedSession } from '../../../club/session/listed-session.ts';
import {
  dayText,
  daysText,
  payByText,
  richComments,
  timesText,
} from '../../../club/session/session-texts.ts';
import { Portrait } from '../../../widgets/portrait/portrait.ts';

/** When the session is, who coaches it, and what the club says about it. */
@Component({
  selector: 'club-session-card',
  imports: [Portrait],
  template: `
    <section class="card">
      <div class="course">
        <club-portrait [name]="session().CoachName" [picture]="session().CoachProfileUrl" />
        <div>
          <b>{{ session().SessionName }}</b>
          {{ days() }}<br />
          {{ times() }}<br />
          {{ dates() }}
          <div>{{ session().CoachName }}</div>
          {{ group() }}<br />{{ session().ClubName }}
        </div>
      </div>
      @if (comments(); as comments) {
        <div class="comments" [innerHTML]="comments"></div>
      }
      @if (payBy(); as payBy) {
        <p>
          Pay by:<b>{{ payBy }}</b>
        </p>
      }
    </section>
  `,
  styles: ``,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SessionCard {
  readonly session = input.required<ListedSession>();

  protected readonly days = computed(() => daysText(this.session()));
  protected readonly times = computed(() => timesText(this.session()));
  protected readonly dates = computed(() =>
    [this.session().StartDate, this.session().EndDate].map(dayText).filter(Boolean).join(' → '),
  );
  protected readonly group = computed(() => {
    const { sessionActivityCategoryName, SessionActivitySubcategoryName } = this.session();
    return [sessionActivityCategoryName, SessionActivitySubcategoryName]
      .filter(Boolean)
      .join(' / ');
  });
  protected readonly comments = computed(() => richComments(this.session()));
  protected readonly payBy = computed(() => payByText(this.session()));
}
