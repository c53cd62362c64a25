import { booleanAttribute, Component, input, output } from '@angular/core';
import { Icon } from '../icon/icon.ts';

/**
 * A button to write to the coach, for the end of a card: `<club-ask-coach (ask)="askCoach()" />`.
 */
@Component({
  selector: 'club-ask-coach',
  imports: [Icon],
  template: `
    <button type="button" class="chip action" [disabled]="disabled()" (click)="ask.emit()">
      <club-icon name="mail" /> Ask the coach
    </button>
  `,
  styles: `
    :host {
      display: block;
      width: fit-content;
      margin-top: 12px;
    }

    button {
      width: 100%;
    }
  `,
})
export class AskCoach {
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly ask = output();
}
