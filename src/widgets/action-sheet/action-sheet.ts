import {
  booleanAttribute,
  Component,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { showDialog } from '../../phone/show-dialog.ts';
import { ignoreDoubleTap } from '../../services/taps/double-tap.ts';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

export interface SheetAction<Name extends string = string> {
  readonly name: Name;
  /**
   * For the action that only closes the sheet: if another one cancels something, say what stays.
   * "Cancel" could mean either, "Keep booking" can't.
   */
  readonly text: string;
  readonly icon: IconName;
}

/**
 * Shows the actions for something that the member has tapped. Choosing an action closes it, unless
 * `staysOpen` is set. A tap outside always closes it.
 */
@Component({
  selector: 'club-action-sheet',
  imports: [Icon],
  host: { '(click)': 'closeOn($event)' },
  template: `
    <dialog #sheet [attr.aria-label]="heading()">
      <h2>
        {{ heading() }}
        @if (staysOpen()) {
          <button type="button" class="icon-button" aria-label="Close" (click)="sheet.close()">
            <club-icon name="close" />
          </button>
        }
      </h2>
      @for (action of actions(); track action.name) {
        <button
          type="button"
          class="action"
          [class.due]="action.icon === 'bin'"
          (click)="chosen.emit(action.name)"
        >
          <club-icon [name]="action.icon" />
          {{ action.text }}
        </button>
      }
    </dialog>
  `,
  styleUrl: './action-sheet.css',
})
export class ActionSheet<Name extends string> {
  readonly heading = input.required<string>();
  readonly actions = input.required<readonly SheetAction<Name>[]>();
  readonly staysOpen = input(false, { transform: booleanAttribute });
  readonly chosen = output<Name>();

  private readonly sheet = viewChild.required<ElementRef<HTMLDialogElement>>('sheet');

  open(): void {
    showDialog(this.sheet().nativeElement);
    ignoreDoubleTap();
  }

  /** Runs after the tapped action. For a tap outside, the target is the `<dialog>` itself. */
  protected closeOn({ target }: Event): void {
    const sheet = this.sheet().nativeElement;
    if (!this.staysOpen() || target === sheet) sheet.close();
  }
}
