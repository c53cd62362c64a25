import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { restoreFocusOnDestroy } from '../../services/navigation/page-focus.ts';
import { Icon } from '../icon/icon.ts';

/**
 * A question over one page, with its buttons as content. Toasts stay in sight above it, and a page
 * that opens covers it. The page makes everything else on it inert.
 */
@Component({
  selector: 'club-page-dialog',
  imports: [Icon],
  template: `
    <dialog
      #dialog
      open
      aria-modal="true"
      tabindex="-1"
      [attr.aria-label]="heading()"
      [attr.aria-description]="text()"
      (click)="closesOnTap() && closed.emit()"
      (document:keydown.escape)="closeInSight()"
      (close)="closed.emit()"
    >
      <div class="panel">
        @if (closesOnTap()) {
          <button type="button" class="icon-button" aria-label="Close">
            <club-icon name="close" />
          </button>
        }
        @if (picture(); as picture) {
          <img [src]="picture" alt="" />
        }
        <h2>{{ heading() }}</h2>
        @if (text(); as text) {
          <p>{{ text }}</p>
        }
        <ng-content />
      </div>
    </dialog>
  `,
  styleUrl: './page-dialog.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PageDialog {
  readonly picture = input<string>();
  readonly heading = input.required<string>();
  readonly text = input<string>();
  /** Whether any tap closes it, after what a tapped button does. */
  readonly closesOnTap = input(true);
  readonly closed = output();

  private readonly dialog = viewChild.required<ElementRef<HTMLElement>>('dialog');

  constructor() {
    restoreFocusOnDestroy();
    afterNextRender(() => this.dialog().nativeElement.focus());
  }

  /** The keys may be elsewhere: past the last button, or on a page that covers this one. */
  protected closeInSight(): void {
    if (this.dialog().nativeElement.offsetParent) this.closed.emit();
  }
}
