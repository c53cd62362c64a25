import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { Icon } from '../icon/icon.ts';

/** The ways to reach the club about a place; they stand in its summary. */
@Component({
  selector: 'club-place-contact',
  imports: [Icon],
  template: `
    @if (canAsk()) {
      <button type="button" class="chip deed" (click)="ask.emit()">
        <club-icon name="mail" /> Ask the coach
      </button>
    }
    <button type="button" class="chip deed" (click)="tell.emit()">
      <club-icon name="chat" /> Notify the club
    </button>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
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
