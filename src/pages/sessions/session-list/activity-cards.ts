import { Component, input, output } from '@angular/core';
import type { LiveRead } from '../../../services/cloud/live-read.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { Picture } from '../../../widgets/picture/picture.ts';

/** An activity or a category, with the number of its sessions. */
export interface ActivityCount {
  readonly key: string;
  readonly name: string;
  readonly sessionCount: number;
  readonly picture?: string;
}

@Component({
  selector: 'club-activity-cards',
  imports: [Icon, ListStatus, Picture],
  template: `
    <div class="list">
      @for (offer of cards(); track offer.key) {
        <button type="button" class="card row" (click)="chosen.emit(offer.key)">
          @if (offer.picture; as picture) {
            <club-picture [of]="picture" />
          }
          <span class="who">
            <b>{{ offer.name }}</b>
            {{ offer.sessionCount }} sessions available
          </span>
          <club-icon name="forward" />
        </button>
      }
    </div>
    <club-list-status [of]="of()" [rows]="cards()" heading="No Sessions Available" />
  `,
  styles: `
    .row {
      flex-wrap: nowrap;
    }

    club-picture {
      flex: none;
      width: 72px;
      border-radius: 10px;
      aspect-ratio: 9 / 7;
    }
  `,
})
export class ActivityCards {
  /** The read of the counts, for the status below the list. */
  readonly of = input.required<LiveRead<unknown>>();
  /** Undefined until the counts have loaded. */
  readonly cards = input.required<readonly ActivityCount[] | undefined>();
  /** The key of the tapped activity or category. */
  readonly chosen = output<string>();
}
