/*
 * Shows a notice across the whole screen, with a button that makes `ClubConnection` try again. It
 * holds no state and never hides itself, so its parent must remove it once the club is reached.
 */
import { Component, inject } from '@angular/core';
import { Icon } from '../../widgets/icon/icon.ts';
import { ClubConnection } from './club-connection.ts';

/** Covers the screen while the first page can't open, because the club can't be reached. */
@Component({
  selector: 'club-unreachable',
  imports: [Icon],
  template: `
    <div class="notice">
      <club-icon name="offline" />
      <b>We can't reach the club</b>
      <p>Please check your connection. The app will open by itself once it's connected.</p>
      <button type="button" class="button" (click)="connection.tryAgain()">Try again</button>
    </div>
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: grid;
      place-content: center;
      background: var(--ground);
    }

    .notice {
      max-width: 24rem;
    }

    p {
      margin-bottom: 22px;
    }
  `,
  host: { role: 'alert' },
})
export class Unreachable {
  /**
   * Not private, because the template calls `tryAgain` on it and Angular's templates can't use
   * private members.
   */
  protected readonly connection = inject(ClubConnection);
}
