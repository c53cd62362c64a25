import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PhoneBackButton } from '../../phone/back-button.ts';
import { closeTopOverlay } from './close-overlays.ts';
import { Stacks } from './stacks.ts';

/** The phone's back button closes the top overlay, then goes back, and finally leaves the app. */
@Injectable({ providedIn: 'root' })
export class BackButton {
  private readonly stacks = inject(Stacks);
  private readonly button = inject(PhoneBackButton);
  private readonly destroyRef = inject(DestroyRef);

  listen(): void {
    this.button.pressed
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.goBack());
  }

  private async goBack(): Promise<void> {
    if (closeTopOverlay() || (await this.stacks.goBack())) return;
    await this.button.leave();
  }
}
