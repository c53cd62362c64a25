import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { Icon } from '../icon/icon.ts';

/** The ways to reach the club about a place; they stand in its summary. */
@Component({
  selector: 'club-place-contact',
  imports: [Icon],
  template: `
    <button
      type="button"
      class="icon-button round"
      aria-label="Ask the coach"
      [disabled]="!canAsk()"
      (click)="ask.emit()"
    >
      <club-icon name="mail" />
    </button>
    <button
      type="button"
      class="icon-button round"
      aria-label="Notify the club"
      (click)="tell.emit()"
    >
      <club-icon name="chat" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceContact {
  /** Who the question goes to is known a moment after the place. */
  readonly canAsk = input.required<boolean>();
  readonly ask = output();
  readonly tell = output();
}
