/*
 * Offers buttons that open other pages and pass them data about the place. The coach's button
 * appears once `question` is defined, and the template hands that value to the handler, which
 * therefore needs no check of its own. The club's button is there from the start, because it only
 * needs the required `place`.
 */
import { Component, inject, input } from '@angular/core';
import type { SessionQuestion } from '../../club/mail/session-question.ts';
import type { BookedPlace } from '../../club/place/booked-place.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { AskCoach } from '../ask-coach/ask-coach.ts';
import { Icon } from '../icon/icon.ts';

/** Buttons to contact the club about a booked place. They go into `<club-place-summary>`. */
@Component({
  selector: 'club-place-contact',
  imports: [AskCoach, Icon],
  template: `
    @if (question(); as question) {
      <club-ask-coach (ask)="askCoach(question)" />
    }
    <button type="button" class="chip action" (click)="notifyClub()">
      <club-icon name="chat" /> Message the club
    </button>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }

    club-ask-coach {
      width: auto;
      margin: 0;
    }
  `,
})
export class PlaceContact {
  readonly place = input.required<BookedPlace>();
  /** Undefined until its recipient has loaded. */
  readonly question = input.required<SessionQuestion | undefined>();

  private readonly navigation = inject(Navigation);

  protected askCoach(question: SessionQuestion): void {
    // `void` marks the result of `push` as ignored: nothing here waits for the navigation.
    void this.navigation.push('SessionQuery', { SessionDetailsObj: question });
  }

  protected notifyClub(): void {
    // Reads `place` at the tap, so the page gets the current input.
    void this.navigation.push('Notify', {
      SelectedSession: this.place(),
      Page: 'NotifySessionDetails',
    });
  }
}
