import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { Icon } from '../icon/icon.ts';
import type { IconName } from '../icon/icons.ts';

export interface SheetAction<Name extends string = string> {
  readonly name: Name;
  readonly text: string;
  readonly icon: IconName;
}

/** What can be done with something that was tapped. A tap beside it closes it. */
@Component({
  selector: 'club-action-sheet',
  imports: [Icon],
  host: { '(click)': 'close()' },
  template: `
    <dialog #sheet [attr.aria-label]="heading()">
      <h2>{{ heading() }}</h2>
      @for (action of actions(); track action.name) {
        <button
          type="button"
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActionSheet<Name extends string> {
  readonly heading = input.required<string>();
  readonly actions = input.required<readonly SheetAction<Name>[]>();
  readonly chosen = output<Name>();

  private readonly sheet = viewChild.required<ElementRef<HTMLDialogElement>>('sheet');

  open(): void {
    this.sheet().nativeElement.showModal();
  }

  /** Any tap does: on an action, which has heard of it before, and beside the sheet. */
  protected close(): void {
    this.sheet().nativeElement.close();
  }
}
