import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { lastValueFrom, timer } from 'rxjs';
import { Navigation } from '../../services/navigation/navigation.ts';

/** The moment between a payment that went through and the fresh start. */
class Thanks<Paid> {
  private readonly navigation = inject(Navigation);
  private readonly page = inject(DestroyRef);
  private readonly shown = signal<Paid | undefined>(undefined);
  /** What was paid, for the page to show. */
  readonly paid = this.shown.asReadonly();

  /** Whoever leaves the page meanwhile begins anew at once. */
  async show(paid: Paid, milliseconds: number): Promise<void> {
    this.shown.set(paid);
    await lastValueFrom(timer(milliseconds).pipe(takeUntilDestroyed(this.page)), {
      defaultValue: undefined,
    });
    await this.navigation.reset();
  }
}

/** For a service that a page provides. */
export function injectSuccessScreen<Paid>(): Thanks<Paid> {
  return new Thanks<Paid>();
}
