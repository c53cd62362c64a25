/*
 * Shows the coach cards between a header and the shortcut bar, and hands the coach that the user
 * chooses to the CoachDetails page as its coachInformation parameter.
 */
import { Component, inject } from '@angular/core';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { CoachCards } from '../../../widgets/coach-cards/coach-cards.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';

/** The club's active coaches. */
@Component({
  selector: 'club-coach-list',
  imports: [CoachCards, PageHeader, ShortcutBar],
  template: `
    <club-page-header heading="Coaches" bell="live" />
    <main>
      <club-coach-cards
        (chosen)="navigation.pushOverTabs('CoachDetails', { coachInformation: $event })"
      />
    </main>
    <club-shortcut-bar page="CoachList" />
  `,
})
export class CoachList {
  /**
   * Protected instead of private, because the template calls it.
   */
  protected readonly navigation = inject(Navigation);
}
