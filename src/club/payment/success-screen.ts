import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { lastValueFrom, timer } from 'rxjs';
import { Navigation } from '../../services/navigation/navigation.ts';

/** Shows a success message on the page for a moment, then reloads the start page. */
class SuccessScreen<Paid> {
  private readonly navigation = inject(Navigation);
  private readonly page = inject(DestroyRef);
  private readonly shown = signal<Paid | undefined>(undefined);
  /** What was paid. The success message shows it. */
  readonly paid = this.shown.asReadonly();

  /** If the member leaves the page early, the start page reloads at once. */
  async show(paid: Paid, milliseconds: number): Promise<void> {
    this.shown.set(paid);
    await lastValueFrom(timer(milliseconds).pipe(takeUntilDestroyed(this.page)), {
      defaultValue: undefined,
    });
    await this.navigation.reset({ evenIfLeft: true });
  }
}

/** Call this in a service that the page provides, because leaving the page ends the wait. */
export function injectSuccessScreen<Paid>(): SuccessScreen<Paid> {
  return new SuccessScreen<Paid>();
}
