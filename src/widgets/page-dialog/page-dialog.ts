import {
  afterNextRender,
  Component,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { restoreFocusOnDestroy } from '../../services/navigation/page-focus.ts';
import { ignoreDoubleTap } from '../../services/taps/double-tap.ts';
import { Icon } from '../icon/icon.ts';

/**
 * A dialog above a single page. Its content is the buttons. Toasts stay visible above it, and new
 * pages cover it. The page must make its other content inert.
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
})
export class PageDialog {
  readonly picture = input<string>();
  readonly heading = input.required<string>();
  readonly text = input<string>();
  /** Whether any tap closes the dialog, even on one of its buttons. */
  readonly closesOnTap = input(true);
  readonly closed = output();

  private readonly dialog = viewChild.required<ElementRef<HTMLElement>>('dialog');

  constructor() {
    restoreFocusOnDestroy();
    afterNextRender(() => this.dialog().nativeElement.focus());
    inject(DestroyRef).onDestroy(ignoreDoubleTap);
  }

  /** Ignores the Escape key if another page covers this one. */
  protected closeInSight(): void {
    if (this.dialog().nativeElement.offsetParent) this.closed.emit();
  }
}
