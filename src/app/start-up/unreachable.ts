import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { EmptyList } from '../../widgets/empty-list/empty-list.ts';
import { ClubConnection } from './club-connection.ts';

/** Shown in place of the pages while the club can't be reached. */
@Component({
  selector: 'club-unreachable',
  imports: [EmptyList],
  template: `
    <club-empty-list icon="offline" heading="The club can't be reached">
      <p>Please check your connection. The app goes on by itself when the club answers.</p>
      <button type="button" class="button" (click)="connection.tryAgain()">Try again</button>
    </club-empty-list>
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      display: grid;
      place-content: center;
      background: var(--ground);
    }

    club-empty-list {
      max-width: 24rem;
    }

    p {
      margin-bottom: 22px;
    }
  `,
  host: { role: 'alert' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Unreachable {
  protected readonly connection = inject(ClubConnection);
}
