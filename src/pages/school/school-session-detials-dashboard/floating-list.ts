import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { injectPageShown } from '../../../services/navigation/page-visits.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** A button at the page's lower end that opens a list of others: its content. */
@Component({
  selector: 'club-floating-list',
  imports: [Icon],
  template: `
    <div>
      @if (isOpen()) {
        <ng-content />
      }
      <button type="button" aria-label="Contact" [attr.aria-expanded]="isOpen()" (click)="toggle()">
        <club-icon [name]="isOpen() ? 'close' : 'chat'" />
      </button>
    </div>
  `,
  styleUrl: './floating-list.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FloatingList {
  /** Open for who sees the page for the first time, and out of the way when they come back. */
  protected readonly isOpen = signal(true);

  constructor() {
    injectPageShown()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.toggle());
  }

  protected toggle(): void {
    this.isOpen.update((isOpen) => !isOpen);
  }
}
